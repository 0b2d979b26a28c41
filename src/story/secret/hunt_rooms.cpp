#include "story/secret/hunt_rooms.h"

#include "game/core/game.h"
#include "game/rules/hints.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/place_objects.h"
#include "story/secret/hunt.h"

namespace game {

namespace {

struct HuntRoomRows {
  std::string name, backdrop, ambience;
  std::string left, right;                // the rooms beside it
  std::array<int, kQuests.size()> finds;  // of each quest
  std::vector<Surface> surfaces;
};

const std::array<HuntRoomRows, 4> kRooms{
    {{.name = "entrypointsgm",
      .backdrop = "market",
      .ambience = "aud_avenue_env",
      .left = "museumhallsgm",
      .right = "circussquaresgm",
      .finds = {1, 2, 4, 3, 5, 0},
      .surfaces = {hooks({-156, 232}, {254, 232}, 70, {"lantern", "rope", "umbrella", "birdhouse", "bell", "basket"}),
                   hooks({772, 232}, {1182, 232}, 70, {"horseshoe", "kite", "rope", "lantern", "boot", "basket"}),
                   shelf({-156, 374}, {254, 374}, 70, {"jug", "can", "pear", "honey", "flowerpot", "snail"}),
                   shelf({772, 374}, {1182, 374}, 70, {"jar", "bell", "key", "mushroom", "lemon", "hammer"}),
                   shelf({-170, 466}, {270, 466}, 84, {"pumpkin", "apple", "bread", "cheese", "scales", "carrot"}),
                   shelf({758, 466}, {1195, 466}, 84, {"flowerpot", "spool", "hat", "jug", "teapot", "boot"}),
                   heap({356, 352}, {668, 352}, 44, 80, {"crate", "pumpkin", "barrel", "basket", "bucket", "pear"}),
                   heap({-171, 572}, {1195, 572}, 66, 102,
                        {"barrel", "wheel", "bucket", "bush", "crate", "shovel", "mushroom", "pumpkin", "can", "snail",
                         "basket", "birdhouse"})}},
     {.name = "circussquaresgm",
      .backdrop = "big_top",
      .ambience = "aud_circussquare_env",
      .left = "entrypointsgm",
      .right = "housephilipsgm",
      .finds = {0, 3, 2, 5, 6, 0},
      .surfaces = {hooks({-171, 96}, {436, 124}, 78, {"mask", "kite", "fan", "umbrella", "lantern", "glove", "star"}),
                   hooks({588, 124}, {1195, 96}, 78, {"hat", "star", "kite", "mask", "racket", "trumpet", "fan"}),
                   shelf({300, 329}, {724, 329}, 76, {"top", "bear", "die", "whistle", "doll", "hat"}),
                   shelf({182, 414}, {842, 414}, 80,
                         {"drum", "violin", "lion", "sweet", "bell", "skate", "trumpet", "cup", "lemon"}),
                   shelf({62, 500}, {962, 500}, 82,
                         {"bear", "pretzel", "drum", "star", "cherries", "button", "boot", "die", "glove", "apple"}),
                   heap({-171, 572}, {1195, 572}, 66, 102,
                        {"drum", "boot", "lion", "umbrella", "violin", "skate", "bear", "racket", "wheel", "button",
                         "top", "sweet"})}},
     {.name = "housephilipsgm",
      .backdrop = "study",
      .ambience = "aud_housephilip_env",
      .left = "circussquaresgm",
      .right = "museumhallsgm",
      .finds = {2, 1, 3, 4, 4, 1},
      .surfaces = {shelf({332, 164}, {692, 164}, 78, {"book", "globe", "clock", "candle", "scroll"}),
                   shelf({332, 260}, {692, 260}, 78, {"jar", "book", "camera", "bell", "honey", "cup"}),
                   shelf({332, 356}, {692, 356}, 78, {"book", "mirror", "tin", "spectacles", "ship", "candle"}),
                   shelf({332, 452}, {692, 452}, 78, {"yarn", "teapot", "book", "spool", "hourglass"}),
                   shelf({100, 320}, {264, 320}, 72, {"plant", "flowerpot", "candle"}),
                   shelf({760, 320}, {924, 320}, 72, {"flowerpot", "plant", "cup"}),
                   shelf({-171, 438}, {290, 438}, 86, {"teapot", "cup", "bread", "spoon", "lamp", "cheese", "pan"}),
                   shelf({734, 438}, {1195, 438}, 86, {"mirror", "comb", "brush", "scissors", "iron", "lamp", "hat"}),
                   heap({-171, 572}, {1195, 572}, 66, 102,
                        {"pillow", "sock", "yarn", "shawl", "basket", "armchair", "box", "suitcase", "book", "bear",
                         "umbrella", "pan"})}},
     {.name = "museumhallsgm",
      .backdrop = "museum",
      .ambience = "aud_museumhall_env",
      .left = "housephilipsgm",
      .right = "entrypointsgm",
      .finds = {1, 2, 3, 4, 5, 0},
      .surfaces = {shelf({-160, 160}, {260, 160}, 84, {"helmet", "goblet", "globe", "ship", "skull", "harp"}),
                   shelf({764, 160}, {1184, 160}, 84, {"crown", "helmet", "owl", "hourglass", "casket", "globe"}),
                   shelf({-160, 270}, {260, 270}, 82, {"shell", "gem", "compass", "medallion", "fang", "pearl"}),
                   shelf({764, 270}, {1184, 270}, 82, {"amulet", "ring", "seal", "feather", "sphere", "coin"}),
                   shelf({-160, 370}, {260, 370}, 82, {"scroll", "dagger", "goblet", "mask", "lamp", "key"}),
                   shelf({764, 370}, {1184, 370}, 82, {"skull", "scroll", "compass", "bone", "starfish", "crown"}),
                   shelf({-160, 468}, {260, 468}, 82, {"saber", "casket", "sphere", "shield", "hourglass", "crystal"}),
                   shelf({764, 468}, {1184, 468}, 82, {"anchor", "goblet", "gem", "helmet", "scales", "amulet"}),
                   shelf({306, 404}, {374, 404}, 84, {"gem", "crown"}),
                   shelf({392, 340}, {460, 340}, 84, {"skull", "sphere"}),
                   shelf({478, 275}, {546, 275}, 84, {"crown", "casket"}),
                   shelf({564, 340}, {632, 340}, 84, {"shell", "goblet"}),
                   shelf({650, 404}, {718, 404}, 84, {"sphere", "amulet"}),
                   heap({-171, 572}, {1195, 572}, 66, 102,
                        {"shield", "anchor", "helmet", "casket", "globe", "harp", "saber", "horseshoe", "skull",
                         "barrel", "book", "scroll"})}}}};

constexpr Point kWayLeft{1024 - kWayBack.x, kWayBack.y};
constexpr double kLeastArea = 100;

class HuntRoom : public Module {
 public:
  HuntRoom(Game& game, const HuntRoomRows& rows, std::shared_ptr<Hunt> hunt)
      : Module(game, "rm_" + rows.name), rows_(rows), hunt_(std::move(hunt)) {}

  void MakeObjects() override {
    const std::string way = "grm_" + rows_.name + "_";
    makeObjects(
        game, RoomRows{.name = rows_.name, .exits = {way + rows_.left, way + rows_.right}, .backdrop = rows_.backdrop});
    place(way + rows_.left, kWayLeft);
    place(way + rows_.right, kWayBack);
    HiddenObjectRows scene{.name = rows_.name,
                           .surfaces = rows_.surfaces,
                           .free = {{kWayLeft.x - 52, kWayLeft.y - 54, 104, 110}, kQuestPaper},
                           .disguised = true};
    Object& back = game.stage["back " + name];
    back.tint = scene.wall;
    back.label = " ";

    std::vector<std::pair<const Quest*, int>> finds;
    for (std::size_t quest = 0; quest < kQuests.size(); ++quest) {
      int number = 0;  // the rooms before have the first ones
      for (const HuntRoomRows* before = kRooms.data(); before != &rows_; ++before) number += before->finds[quest];
      for (int i = 0; i < rows_.finds[quest]; ++i) {
        const std::size_t before = finds.size(), round = before / rows_.surfaces.size();
        const Names& like = rows_.surfaces[before % rows_.surfaces.size()].things;
        finds.push_back({&kQuests[quest], ++number});
        scene.things.push_back({findName(kQuests[quest], number), like[round % like.size()]});
      }
    }
    strew(game, scene, name);
    for (std::size_t i = 0; i < finds.size(); ++i)
      makeFind(*finds[i].first, finds[i].second, objectsOf(scene, scene.things[i]).front());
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

  void place(const std::string& gate, Point at) {
    Object& way = game.stage[gate];
    way.x = at.x;
    way.y = at.y;
    way.depth = 5;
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
