// Widgets that no level of this story has, in one that has them all.
#include "game/core/level_load.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/task_panel.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/tutorial.h"
#include "game/spare/casket_button.h"
#include "game/spare/deploy_panel.h"
#include "game/spare/diary.h"
#include "game/spare/task_header.h"
#include "game/spare/vision_button.h"
#include "playing/playing.h"

namespace game {
namespace {

// A gem can be taken in it, and then be used there.
struct Casket : Module {
  explicit Casket(Game& made) : Module(made, "mg_casket") {}
  void Init() override {
    for (const char* object : {"spr_gem", "gfx_lid"}) game.stage.create(Kind::Sprite, object, name).input = true;
    game.hints->hint["get_gem"] = {.type = "get", .room = name, .get_obj = "spr_gem"};
    game.hints->hint["use_gem"] = {.type = "use", .room = name, .use_place = "gfx_lid", .inv_obj = "inv_gem"};
  }
};

void house(Game& game, const std::string&) {
  for (const char* widget :
       {"int_frame_subroom", "int_inventory", "int_taskpanel", "int_button_menu", "int_complex_inv", "int_button_hint"})
    game.ui.WidgetAdd(widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .zones = {{.name = "clock", .steps = {get("key")}}}}),
                            [](Game& made) { return std::make_unique<Casket>(made); }},
                .progress_names = {"opn_hall", "get_key", "get_gem", "use_gem"}};
  game.tutorial->Init({{.name = "tutorial_question"},
                       {.name = "tutorial_btndiary"},
                       {.name = "tutorial_diary", .after = {"tutorial_btndiary"}}});
  LevelLoad(game);
}

struct SpareWidgets : testing::Test {
  SaveFolder saves;
  Playing play{house, saves.path};
  Game& game = play.game();
};

TEST_F(SpareWidgets, ADiaryBearsANameAndAnItemLiesOpen) {
  game.ui.WidgetAdd("int_tutorial", 30);
  game.progress->SetEventDone("tutorial_question");
  Diary diary(game);
  diary.Init(20);
  play.click("obj_int_button_diary");
  EXPECT_TRUE(diary.isShown());
  play.hand.wait(3);
  ASSERT_TRUE(game.ui.tutorial->isOpen()) << "it tells what a diary is for";
  game.ui.tutorial->Back();
  play.settle();
  play.click("spr_int_diary_btn_close");
  EXPECT_FALSE(diary.isOpen());

  game.stage.create(Kind::Group, "deploy_inv_map").active = false;
  DeployPanel panel(game);
  panel.Init(21);
  panel.Show("inv_map");
  play.settle();
  EXPECT_EQ(game.stage.parent("deploy_inv_map"), "int_deploy_inv_impl");
  play.click("spr_int_deploy_inv_close");
  EXPECT_EQ(game.stage.parent("deploy_inv_map"), "");
}

TEST_F(SpareWidgets, AVisionHidesTheWaysUntilAHintEndsIt) {
  const std::string button = "obj_int_button_providence";
  VisionButton vision(game);
  vision.Init(10);
  vision.Show();
  play.settle();
  for (const bool seen : {true, false}) {
    play.click(button);
    EXPECT_EQ(play.hand.reach("gzz_hall_clock").has_value(), !seen);
    play.hand.wait(3);
    game.ui.hint->Reload(0);
    ASSERT_EQ(play.hand.click("obj_int_button_hint_button"), "");
    EXPECT_EQ(game.stage.exists("obj_hint_" + button), seen);
    EXPECT_EQ(game.stage.exists("obj_hint_gzz_hall_clock"), !seen);
    play.settle();
  }
  play.click(button);
  vision.Hide();
  play.settle();
  EXPECT_TRUE(play.hand.reach("gzz_hall_clock"));
}

TEST_F(SpareWidgets, TabsShareTheBottomWithTheListAndTheBar) {
  const double rest = play["int_inventory_impl"].y;
  TaskHeader header(game);
  header.Init(11);
  game.ui.tasks->Show("hall", {{"aaa", 2}});
  play.settle();
  for (const char* skin : {"int_taskheader_impl", "int_taskpanel_impl", "int_inventory_impl"})
    EXPECT_NEAR(play[skin].y, 700, 30) << skin;
  const auto barInFront = [&] { return play["int_inventory"].depth > play["int_taskpanel"].depth; };
  play.click("obj_int_taskheader_inventory");
  EXPECT_TRUE(barInFront() && play["int_inventory"].input);
  game.stage.create(Kind::Sprite, "spr_watch", Interface::kTop);
  game.ui.tasks->TaskComplete("aaa", "spr_watch");
  EXPECT_FALSE(barInFront() || play["int_inventory"].input);
  play.settle();
  EXPECT_EQ(game.stage.toField("spr_watch"), game.stage.toField("obj_int_taskpanel_task_1"));
  game.ui.tasks->Hide();
  play.settle();
  EXPECT_EQ(play["int_inventory_impl"].y, rest);
  EXPECT_TRUE(play["int_inventory"].input);
}

TEST_F(SpareWidgets, ACasketTellsWhatCanBeDoneInside) {
  Object& item = game.stage.create(Kind::Group, "inv_casket", Stage::kInterface);
  item.x = item.y = 300;
  item.depth = 30;
  CasketButton casket(game);
  casket.Init(0);
  EXPECT_EQ(casket.GetState(), CasketButton::State::Opened);
  game.progress->SetEventDone("get_gem");
  casket.Load();
  EXPECT_EQ(casket.GetState(), CasketButton::State::Passive) << "the gem isn't in the bar";
  game.stage.create(Kind::Sprite, "inv_gem");
  game.ui.inventory->InventoryItemAdd("inv_gem");
  casket.Load();
  EXPECT_EQ(casket.GetState(), CasketButton::State::Active);
  for (const char* room : {"mg_casket", "rm_hall"}) {
    play.click("obj_int_cube_button");
    EXPECT_EQ(game.rooms->GetCurrentRoom(), room);
  }
}

}  // namespace
}  // namespace game
