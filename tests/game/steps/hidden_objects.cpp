// Hidden-object scenes, searched to the end: with a list of words, and with pictures.
#include "game/steps/hidden_object_scene.h"

#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/rooms.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/task_panel.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/town/modules.h"

namespace game {
namespace {

HiddenObjectRows pantry(bool pictures) {
  HiddenObjectRows rows{.name = pictures ? "cellar" : "pantry",
                        .room = "square",
                        .reward = "rope",
                        .things = {{"aaa", "cup"}, {"bbb", "book"}, {"ccc", "die"}},
                        .clutter = {"tin"}};
  const std::string moves = "anm_" + rows.name + "_";
  rows.reveals = {{"aaa", moves + "aaa", "click_aaa"}, {"bbb", moves + "bbb", "use_bbb", "", "key"}};
  rows.pictures = pictures;
  return rows;
}

struct Searched : HiddenObjectScene {
  using HiddenObjectScene::HiddenObjectScene;
  std::string told;
  void ItemFound(const std::string& what) override { told += what + " "; }
  void HoComplete() override {
    const ProgressStore& store = game.progress->store();
    const bool saved = store.events.at("win_" + rows.name).done == 1 && store.common.currentroom == "rm_square";
    told += saved ? "won! " : "too early! ";
  }
};

void square(Game& game, const std::string&) {
  for (const char* widget : {"inventory", "taskpanel", "itempanel", "effects", "dialog_ho"})
    game.ui.WidgetAdd(std::string("int_") + widget, widget == std::string("dialog_ho") ? 30 : 9);
  const auto scene = [](bool pictures) {
    return [pictures](Game& g) { return std::make_unique<Searched>(g, pantry(pictures)); };
  };
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_square",
      .modules = {room({.name = "square", .exits = {"gho_square_pantry", "gho_square_cellar", "gho_square_newsstand"}}),
                  scene(false), scene(true), ho_newsstand},
      .progress_names = {"opn_square", "opn_pantry", "win_pantry", "opn_cellar", "win_cellar", "opn_newsstand",
                         "win_newsstand", "tutorial_ho", "tutorial_hint"}};
  LevelLoad(game);
}

struct Line {
  std::string text;
  engine::Colour colour;
  bool operator==(const Line&) const = default;
};

Line line(Playing& play, int number) {
  const Object& text = play["txt_int_taskpanel_task_" + std::to_string(number)];
  return {play.engine.texts.shown(text), text.style.colour};
}

std::string told(Playing& play, const std::string& scene) {
  return static_cast<Searched*>(play.game().modules->Find(scene))->told;
}

// Both lists answer a hint on the bus; the objects that it would sparkle on.
Names hint(Playing& play, bool pictures) {
  Names objects;
  const auto heard = play.game().bus.on(message::kPointAt, [&](const Value& message) {
    for (const Value& target : message["hint"]) objects.push_back(target["obj_name"]);
  });
  const auto none = play.game().bus.on(message::kNothingToPointAt, [&](const Value&) { objects.push_back("none"); });
  if (pictures) play.game().ui.items->HoHintShow();
  else play.game().ui.tasks->HoHintShow();
  return objects;
}

TEST(HiddenObjectScene, FreesFindsAndWinsOnceAndComesBackFromASave) {
  SaveFolder saves;
  {
    Playing play(square, saves.path);
    play.click("gho_square_pantry");
    EXPECT_EQ(line(play, 1), (Line{"tsk_pantry_aaa", TaskPanel::kMarked}));
    EXPECT_FALSE(play.hand.reach("spr_pantry_aaa"));
    play.click("gfx_pantry_unmark_aaa_zone");
    EXPECT_EQ(line(play, 1).colour, TaskPanel::kOpen);

    const Point home{play["spr_pantry_bbb_part_1"].x, play["spr_pantry_bbb_part_1"].y};
    play.drop("spr_pantry_bbb_part_1", "spr_pantry_ccc");
    EXPECT_EQ((Point{play["spr_pantry_bbb_part_1"].x, play["spr_pantry_bbb_part_1"].y}), home);
    EXPECT_FALSE(play.hand.reach("spr_pantry_bbb"));
    play.drop("spr_pantry_bbb_part_1", "gfx_pantry_unmark_bbb_zone");
    play.click("spr_pantry_ccc");
    EXPECT_EQ(line(play, 3).colour, TaskPanel::kCompleted);
    play.game().bus.send(engine::message::kClosing);
  }
  {
    Playing play(square, saves.path);
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "ho_pantry");
    EXPECT_FALSE(play.engine.stage.exists("spr_pantry_ccc"));
    EXPECT_FALSE(play.engine.stage.exists("spr_pantry_bbb_part_1"));
    EXPECT_EQ(line(play, 2).colour, TaskPanel::kOpen);
    EXPECT_EQ(line(play, 3).colour, TaskPanel::kCompleted);

    // A find of nothing that is looked for closes nothing.
    play.game().hiddenObjects->HoTaskFind("pantry", "", "mmm");
    // The first dissolves while the last is found, and must not set the player free.
    ASSERT_EQ(play.hand.click("spr_pantry_aaa"), "");
    play.hand.wait(0.4);
    ASSERT_EQ(play.hand.click("spr_pantry_bbb"), "");
    EXPECT_EQ(told(play, "ho_pantry"), "mmm aaa won! bbb ");
    play.hand.wait(0.4);
    EXPECT_FALSE(play.hand.reach("grm_pantry_square"));
    EXPECT_FALSE(play["int_dialog_ho"].active);
    play.settle();
    EXPECT_TRUE(play["int_dialog_ho"].active);
    play.game().bus.send(engine::message::kClosing);
  }
  // The game ended before the player had taken the prize.
  Playing play(square, saves.path);
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_square");
  EXPECT_TRUE(play.hand.reach("inv_rope"));
  EXPECT_FALSE(play.engine.stage.exists("gho_square_pantry"));
}

TEST(HiddenObjectScene, ShowsPicturesOfWhatIsLeft) {
  SaveFolder saves;
  engine::Config narrow;
  narrow.numbers["inventory_slots"] = 1;
  Playing play(square, saves.path, narrow);
  play.click("gho_square_cellar");
  EXPECT_TRUE(hint(play, false).empty()) << "that list is not open";
  play.click("spr_cellar_ccc");
  for (int tries = 0; tries < 8; ++tries) {
    const Names objects = hint(play, true);
    EXPECT_TRUE(objects == Names{"gfx_cellar_unmark_aaa_zone"} ||
                objects == (Names{"gfx_cellar_unmark_bbb_zone", "spr_cellar_bbb_part_1"}));
  }
  play.click("gfx_cellar_unmark_aaa_zone");
  play.drop("spr_cellar_bbb_part_1", "gfx_cellar_unmark_bbb_zone");
  play.click("obj_int_itempanel_btn_right");
  EXPECT_FALSE(play.hand.reach("itm_cellar_aaa"));
  EXPECT_TRUE(play.hand.reach("itm_cellar_bbb"));
  play.click("spr_cellar_bbb");
  EXPECT_TRUE(play.hand.reach("itm_cellar_aaa")) << "the strip closes up";
  EXPECT_EQ(hint(play, true), (Names{"itm_cellar_aaa", "spr_cellar_aaa"}));

  play.click("grm_cellar_square");
  EXPECT_TRUE(play["int_inventory"].input);
  play.click("gho_square_cellar");
  EXPECT_EQ(play.game().ui.items->things(), Names{"itm_cellar_aaa"});
  play.click("spr_cellar_aaa");
  EXPECT_EQ(told(play, "ho_cellar"), "spr_cellar_ccc spr_cellar_bbb won! spr_cellar_aaa ");
  play.click("obj_int_dialog_ho_button");
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_square");
  EXPECT_TRUE(play.hand.reach("inv_rope"));
}

TEST(Newsstand, CanBeSearchedOnANarrowScreen) {
  SaveFolder saves;
  Playing play(square, saves.path);
  play.engine.display.wideScreen = false;
  play.click("gho_square_newsstand");
  EXPECT_EQ(line(play, 8).text, "Gold coins (4)");
  int found = 0;
  for (const char* task : {"aaa", "bbb", "ccc", "ddd", "eee", "fff", "ggg", "hhh", "iii", "jjj", "kkk", "lll"})
    for (const std::string& object : play.engine.stage.children("ho_newsstand")) {
      if (object.rfind(std::string("spr_newsstand_") + task, 0) != 0) continue;
      ASSERT_EQ(play.hand.click(object), "");
      ++found;
    }
  EXPECT_EQ(found, 18);
  play.settle();
  play.click("obj_int_dialog_ho_button");
  EXPECT_TRUE(play.hand.reach("inv_newspaper"));
  for (const std::string& object : play.engine.stage.children("ho_newsstand"))
    if (const std::string picture = play[object].picture; !picture.empty()) {
      EXPECT_TRUE(std::filesystem::exists(play.engine.folders.assets / (picture + ".svg"))) << picture;
    }
}

}  // namespace
}  // namespace game
