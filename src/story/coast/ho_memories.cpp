// The centaur's memories, four pictures of his life. He tells a riddle for each of them, and whoever has found its
// three things sees the next one.
#include "game/core/game.h"
#include "game/interface/panels/task_panel.h"
#include "game/services/sounds.h"
#include "game/steps/hidden_object_scene.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/place_objects.h"
#include "story/coast/modules.h"

namespace game {

namespace {

constexpr std::size_t kInPage = 3;

struct Page {
  std::string icon;
  std::vector<OddPlace> odd;
  std::vector<Surface> surfaces;
};

const Names kInTheAir{"flying_crow", "kite", "bat", "flying_dragon"};

const std::vector<Page> kPages{
    {"castle",
     {{"crown", "horse_figure", {{0.08, -0.5}, 0.45, -0.2}}, {"trumpet", "statue", {{0.25, -0.32}, 0.5}}},
     {hooks({-90, 80}, {-20, 70}, 70, kInTheAir), hooks({130, 40}, {180, 40}, 70, kInTheAir),
      hooks({790, 60}, {840, 60}, 70, kInTheAir), hooks({1000, 110}, {1080, 90}, 70, kInTheAir),
      shelf({-171, 404}, {390, 404}, 84,
            {"crown", "goblet", "candle", "scales", "casket", "seal", "book", "ring", "vase", "banner"}),
      shelf({634, 404}, {1195, 404}, 84,
            {"trumpet", "lantern", "book", "mirror", "fan", "statue", "scroll", "dagger", "candlesticks", "urn"}),
      heap({-171, 545}, {500, 545}, 80, 104,
           {"door", "barrel", "table", "chain", "saber", "portrait", "armchair", "rolled_carpet", "chair",
            "broken_column"}),
      heap({570, 545}, {1195, 545}, 80, 104,
           {"shield", "barrel", "table", "casket", "dagger", "scroll", "ring", "lion", "banner", "stool",
            "horse_figure", "saddle"})}},
    {"tree",
     {{"acorn", "nest", {{0, -0.12}, 0.42}}, {"mushroom", "frog", {{0, -0.5}, 0.55}}},
     {hooks({-150, 170}, {420, 190}, 70,
            {"cone", "leaves", "birdhouse", "fern_basket", "bee", "dreamcatcher", "lantern", "straw_hat"}, 50),
      hooks({560, 112}, {1150, 90}, 80,
            {"acorn", "birdhouse", "lantern", "bee", "rope", "basket", "leaves", "butterfly", "bird", "wind_chime",
             "cone"}),
      shelf({-140, 440}, {400, 420}, 86,
            {"mushroom", "clover", "plant", "leaves", "bucket", "axe", "snail", "squirrel", "nest", "hen"}),
      heap(
          {-171, 545}, {420, 545}, 80, 104,
          {"stones", "bush", "root", "roots", "plant", "basket", "rock", "cone", "frog", "cabbage", "lilies", "stump"}),
      heap({640, 470}, {1195, 470}, 150, 104,
           {"ladybird", "bush", "plant", "roots", "apple", "lavender", "strip", "maple", "rock", "pear", "egg",
            "hungry_squirrel", "straw_hat"})}},
    {"house",
     {{"bear", "armchair", {{0, -0.1}, 0.7}}, {"violin", "chair", {{0.05, -0.05}, 0.62, 0.2}}},
     {hooks({730, 120}, {1150, 120}, 84,
            {"umbrella", "hat", "boot", "basket", "shawl", "bag", "coat", "scarf", "belt", "straw_hat"}),
      shelf({-130, 200}, {240, 200}, 78, {"cup", "teapot", "tin", "clock", "jar", "vase", "jam"}),
      shelf({-130, 305}, {240, 305}, 78, {"book", "cup", "bell", "iron", "candle", "honey", "pie", "milk_can"}),
      shelf({-130, 420}, {240, 420}, 82, {"candle", "tin", "card", "sweet", "spectacles", "photograph", "snow_globe"}),
      shelf({350, 290}, {674, 290}, 80,
            {"clock", "candle", "portrait", "bell", "globe", "picture_frame", "candlesticks"}),
      shelf({740, 430}, {1160, 430}, 86,
            {"violin", "scissors", "yarn", "spool", "cup", "brush", "book", "cake", "table_lamp"}),
      heap({-171, 560}, {1195, 560}, 66, 104,
           {"cabinet", "bear", "basket", "yarn", "boot", "box", "suitcase", "pillow", "armchair", "drum",
            "rocking_horse", "wooden_duck", "chair", "sled", "rolled_carpet"})}},
    {"lighthouse",
     {{"starfish", "straw_hat", {{0.1, -0.05}, 0.42}}, {"anchor", "ship", {{0, 0.25}, 0.4}}},
     {hooks({-70, 60}, {0, 50}, 70, kInTheAir), hooks({280, 110}, {340, 110}, 70, kInTheAir),
      hooks({560, 40}, {610, 40}, 70, kInTheAir),
      hooks({-171, 300}, {360, 330}, 80,
            {"starfish", "net", "lantern", "fish", "long_net", "seaweed", "glass_float", "lifebuoy", "straw_hat"}),
      shelf({700, 440}, {1195, 400}, 84,
            {"bottle", "oil", "spectacles", "map", "lantern", "compass", "bucket", "buoy", "lobster_pot"}),
      heap({-171, 530}, {1195, 530}, 90, 104,
           {"chest", "anchor", "barrel", "crate", "bottle", "bucket", "wheel", "stones", "sponge", "paddles", "crab",
            "shell", "fish", "basket", "lobster_pot", "driftwood", "coral", "sea_urchin", "lifebuoy"})}}};

std::string numbered(const char* word, std::size_t page) { return word + std::to_string(page + 1); }

// Opened with a click.
Reveal hidden(const std::string& thing, const std::string& sequence, const std::string& sound, const std::string& cover,
              const std::string& opened) {
  return {.name = thing,
          .animation = "anm_memories_" + thing,
          .sequence = sequence,
          .sound = "aud_ho_lighthouse_" + sound,
          .cover = cover,
          .opened = opened};
}

class Memories : public HiddenObjectScene {
 public:
  explicit Memories(Game& game) : HiddenObjectScene(game, scene(*this)) {}

  void MakeObjects() override {
    HiddenObjectRows frame = rows;
    frame.things.clear();
    frame.reveals.clear();
    makeObjects(game, frame);
    for (std::size_t i = 0; i < kPages.size(); ++i) {
      Object& page = game.stage.create(Kind::Group, numbered("obj_memories_page_", i), name);
      page.depth = -0.5;  // behind the way back
      page.flattened = true;
      Object& back = game.stage.create(Kind::Sprite, "back " + page.name, page.name);
      back.copy(game.stage["back " + name]);
      back.look = "remembered_" + kPages[i].icon;
      HiddenObjectRows part = frame;
      part.surfaces = kPages[i].surfaces;
      part.odd = kPages[i].odd;
      for (const HiddenThing& thing : rows.things)
        if (pageOf(thing.name) == i) part.things.push_back(thing);
      for (const Reveal& reveal : rows.reveals)
        if (!reveal.byItself && pageOf(reveal.name) == i) part.reveals.push_back(reveal);
      strew(game, part, page.name);
    }
    sketchPanel();
  }

  void Open() override {
    HiddenObjectScene::Open();
    speak();
  }
  void HoComplete() override { game.sounds->SoundVoice(); }
  void Close() override { game.sounds->SoundVoice(); }

 protected:
  void refresh() override {
    HiddenObjectScene::refresh();
    const std::size_t now = page();
    for (std::size_t i = 0; i < kPages.size(); ++i) {
      Object& picture = game.stage[numbered("obj_memories_page_", i)];
      picture.visible = i == now;
      picture.opacity = 1;
    }
    int found = 0;
    for (std::size_t i = 0; i < kInPage; ++i) found += isDone(rows.things[now * kInPage + i].name);
    game.stage["txt_memories_taskpanel"].text = numbered("tsk_memories_", now);
    game.stage["txt_memories_count"].text = std::to_string(found) + "/" + std::to_string(kInPage);
    game.stage["spr_memories_icon"].picture = "things/" + kPages[now].icon;
  }

 private:
  static HiddenObjectRows scene(Memories& memories) {
    HiddenObjectRows rows{.name = "memories",
                          .room = "lighthouse",
                          .backdrop = "lighthouse",
                          .reward = "pencil",
                          .ambience = "aud_lighthouse_env",
                          .reveals = {hidden("ccc", "click_part1", "open_castle_door", "door", "door_open"),
                                      hidden("ddd", "click_part2", "stone", "stones", ""),
                                      hidden("iii", "click_part_3", "open_cabinet_door", "cabinet", "cabinet_open"),
                                      hidden("jjj", "click_part5", "open_chest", "chest", "chest_open")}};
    const Names drawings{"crown", "trumpet", "shield", "ladybird", "mushroom", "acorn",
                         "bear",  "violin",  "sock",   "pearl",    "anchor",   "starfish"};
    const auto opened = [](std::size_t page) { return page == 0 ? Names{} : Names{numbered("page_", page)}; };
    for (std::size_t i = 0; i < drawings.size(); ++i)
      rows.things.push_back({nthThing(i), drawings[i], 1, opened(i / kInPage)});
    for (Reveal& reveal : rows.reveals) reveal.after = opened(pageOf(reveal.name));
    for (std::size_t i = 1; i < kPages.size(); ++i)
      rows.reveals.push_back({.name = numbered("page_", i),
                              .sound = "aud_ho_lighthouse_change_picture",
                              .after = {rows.things[i * kInPage - 3].name, rows.things[i * kInPage - 2].name,
                                        rows.things[i * kInPage - 1].name},
                              .byItself = true,
                              .moves = [&memories, i](Action end) { memories.turn(i, std::move(end)); }});
    return rows;
  }

  static std::size_t pageOf(const std::string& thing) { return static_cast<std::size_t>(thing[0] - 'a') / kInPage; }

  std::size_t page() const {
    std::size_t now = 0;
    while (now + 1 < kPages.size() && isDone(numbered("page_", now + 1))) ++now;
    return now;
  }

  void sketchPanel() {
    Object& panel = game.stage.create(Kind::Group, "obj_memories_taskpanel", name);
    // As large as the list of any other scene.
    const bool phone = game.platform.config.onPhone(), narrow = phone && !game.platform.display.wideScreen;
    const double side = narrow ? 257 : 324;
    panel.x = 512;
    panel.y = phone ? 676 : 699;
    panel.scaleX = panel.scaleY = narrow ? 1.25 : phone ? 1.44 : 1;
    Object& icon = game.stage.create(Kind::Sprite, "spr_memories_icon", panel.name);
    icon.x = -side;
    icon.y = 22;
    icon.width = icon.height = 76;
    const auto text = [&](const std::string& id, double x, double widest) -> Object& {
      Object& line = game.stage.create(Kind::Text, id, panel.name);
      line.x = x;
      line.y = 21;
      line.style.size = 18;
      line.style.outline = 1.5;
      line.style.widest = widest;
      line.style.colour = TaskPanel::kOpen;
      return line;
    };
    text("txt_memories_taskpanel", 0, narrow ? 425 : 540);
    text("txt_memories_count", side, 80).literal = true;
  }

  void turn(std::size_t page, Action end) {
    const std::string next = numbered("obj_memories_page_", page);
    game.stage[next].visible = true;
    game.motion.animate(next, Channel::Opacity, {{0, Even, 0}, {1, SlowDown, 1}}, [this, end = std::move(end)] {
      end();
      speak();
    });
  }

  void speak() {
    game.sounds->SoundVoice();
    game.sounds->SoundVoice(numbered("aud_memories_centaur_", page()) + "_voc", 0, numbered("tsk_memories_", page()));
  }
};

}  // namespace

std::unique_ptr<Module> ho_memories(Game& game) { return std::make_unique<Memories>(game); }

}  // namespace game
