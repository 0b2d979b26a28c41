#include "story/secret/hunt_rooms.h"

#include <cmath>

#include "game/core/game.h"
#include "game/rules/hints.h"
#include "game/services/cursors.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/place_objects.h"
#include "story/secret/hunt.h"

namespace game {

namespace {

struct HuntRoomRows {
  std::string name, backdrop, ambience;
  Names exits;
  std::array<int, kQuests.size()> finds;  // of each quest
  Names clutter;
};

const std::array<HuntRoomRows, 4> kRooms{
    {{.name = "entrypointsgm",
      .backdrop = "gates",
      .ambience = "aud_avenue_env",
      .exits = {"museumhallsgm", "circussquaresgm"},
      .finds = {1, 2, 4, 3, 5, 0},
      .clutter = {"barrel",   "lantern",   "flowerpot", "bucket", "boot",   "birdhouse", "basket", "shovel",
                  "snail",    "horseshoe", "pumpkin",   "wheel",  "bell",   "bush",      "crate",  "key",
                  "mushroom", "can",       "umbrella",  "pear",   "hammer", "jug",       "kite",   "rope"}},
     {.name = "circussquaresgm",
      .backdrop = "street",
      .ambience = "aud_circussquare_env",
      .exits = {"entrypointsgm", "housephilipsgm"},
      .finds = {0, 3, 2, 5, 6, 0},
      .clutter = {"drum",     "trumpet", "mask",   "hat",     "kite",   "top",  "skate", "racket",
                  "sweet",    "die",     "star",   "whistle", "violin", "doll", "fan",   "pretzel",
                  "cherries", "lion",    "button", "glove",   "boot",   "bear", "lemon", "umbrella"}},
     {.name = "housephilipsgm",
      .backdrop = "room",
      .ambience = "aud_housephilip_env",
      .exits = {"circussquaresgm", "museumhallsgm"},
      .finds = {2, 1, 3, 4, 4, 1},
      .clutter = {"teapot",   "cup",   "book",   "candle", "pillow", "yarn",  "clock",  "spoon",
                  "jar",      "pan",   "mirror", "shawl",  "sock",   "spool", "iron",   "lamp",
                  "scissors", "brush", "honey",  "bread",  "comb",   "fork",  "cheese", "globe"}},
     {.name = "museumhallsgm",
      .backdrop = "hall",
      .ambience = "aud_museumhall_env",
      .exits = {"housephilipsgm", "entrypointsgm"},
      .finds = {1, 2, 3, 4, 5, 0},
      .clutter = {"helmet",  "shield",    "crown",  "skull",     "goblet", "amulet", "saber",  "hourglass",
                  "compass", "scroll",    "harp",   "gem",       "ship",   "shell",  "casket", "seal",
                  "globe",   "medallion", "dagger", "horseshoe", "anchor", "fang",   "sphere", "feather"}}}};

constexpr double kExits = 632, kLeastArea = 100;

class HuntRoom : public Module {
 public:
  HuntRoom(Game& game, const HuntRoomRows& rows, std::shared_ptr<Hunt> hunt)
      : Module(game, "rm_" + rows.name), rows_(rows), hunt_(std::move(hunt)) {}

  void MakeObjects() override {
    RoomRows room{.name = rows_.name, .backdrop = rows_.backdrop};
    for (const std::string& exit : rows_.exits) room.exits.push_back("grm_" + rows_.name + "_" + exit);
    makeObjects(game, room);
    HiddenObjectRows scene{.name = rows_.name, .clutter = rows_.clutter};
    Object& back = game.stage["back " + name];
    back.tint = scene.wall;
    back.label = " ";

    std::vector<std::pair<const Quest*, int>> finds;
    for (std::size_t quest = 0; quest < kQuests.size(); ++quest) {
      int number = 0;  // the rooms before have the first ones
      for (const HuntRoomRows* before = kRooms.data(); before != &rows_; ++before) number += before->finds[quest];
      for (int i = 0; i < rows_.finds[quest]; ++i) {
        finds.push_back({&kQuests[quest], ++number});
        scene.things.push_back(
            {findName(kQuests[quest], number), rows_.clutter[finds.size() * 5 % rows_.clutter.size()]});
      }
    }
    strew(game, scene, name);
    for (std::size_t i = 0; i < finds.size(); ++i)
      makeFind(*finds[i].first, finds[i].second, objectsOf(scene, scene.things[i]).front());
    clearExits(room.exits);
  }

  void PreOpen() override {
    game.sounds->SoundEnv(rows_.ambience);
    hunt_->enter();
  }

  void Open() override {
    hunt_->opened();
    if (&rows_ != kRooms.data()) return;
    for (const char* step : {"tutorial_opnsgm", "tutorial_countersgm", "tutorial_timersgm"}) game.tutorial->first(step);
  }

  void Back() override { hunt_->leave(); }

 private:
  // Out of something that only lies there: below one object, which goes as a whole, it is joined by what it really is.
  void makeFind(const Quest& quest, int number, const std::string& thing) {
    const std::string find = findName(quest, number), whole = "anm_" + find;
    const Object& lies = game.stage[thing];
    Object& group = game.stage.create(Kind::Group, whole, name);
    group.x = lies.x;
    group.y = lies.y;
    group.depth = lies.depth;
    group.input = true;
    Object& usual = game.stage.create(Kind::Sprite, "obj_" + find, whole);
    usual.copy(lies);
    usual.x = usual.y = usual.depth = 0;
    game.stage.remove(thing);

    Object& real = game.stage.create(Kind::Sprite, "spr_" + find, whole);
    real.picture = drawingOf(quest.name);
    real.width = real.height = std::max(usual.width, 92.0);
    real.opacity = 0;
    real.inputArea = Rect{-kLeastArea / 2, -kLeastArea / 2, kLeastArea, kLeastArea};
    real.onPress = [this, &quest, number] { hunt_->GetPartQuest(quest, number); };
    game.hints->hint["get_" + find] = {.type = "get", .room = name, .get_obj = real.name};
  }

  // The ways out stand below, where nothing is to be found, and nothing else may stand there.
  void clearExits(const Names& exits) {
    for (std::size_t i = 0; i < exits.size(); ++i) {
      Object& gate = game.stage[exits[i]];
      gate.x = 303 + 420.0 * static_cast<double>(i);
      gate.y = kExits;
      gate.depth = 5;
      for (const std::string& other : game.stage.children(name))
        if (other.starts_with("clutter ") &&
            std::hypot(game.stage[other].x - gate.x, game.stage[other].y - gate.y) < 70)
          game.stage.remove(other);
    }
  }

  const HuntRoomRows& rows_;
  const std::shared_ptr<Hunt> hunt_;
};

}  // namespace

std::vector<ModuleMaker> huntRooms(const std::shared_ptr<Hunt>& hunt) {
  std::vector<ModuleMaker> makers;
  for (const HuntRoomRows& rows : kRooms)
    makers.push_back([&rows, hunt](Game& game) { return std::make_unique<HuntRoom>(game, rows, hunt); });
  return makers;
}

}  // namespace game
