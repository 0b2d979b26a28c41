// Widgets that no level of this story has, in one that has them all.
#include "game/spare/spare_widgets.h"

#include "game/core/level_load.h"
#include "game/core/rooms.h"
#include "game/interface/panels/inventory.h"
#include "playing/playing.h"

namespace game {
namespace {

void house(Game& game, const std::string&) {
  for (const char* widget : {"int_inventory", "int_taskpanel", "int_button_menu", "int_complex_inv"})
    game.ui.WidgetAdd(widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall"}), [](Game& made) { return std::make_unique<Module>(made, "mg_casket"); }},
                .progress_names = {"opn_hall"}};
  LevelLoad(game);
}

TEST(SpareWidgets, AnswerThePlayer) {
  SaveFolder saves;
  Playing play{house, saves.path};
  Game& game = play.game();
  const auto click = [&](const std::string& object) {
    play.click(object);
    play.settle();
  };

  Diary diary(game);
  diary.Init(20);
  click("obj_int_button_diary");
  EXPECT_TRUE(diary.isShown());
  click("spr_int_diary_btn_close");
  EXPECT_FALSE(diary.isOpen());

  VisionButton vision(game);
  vision.Init(10);
  game.stage.create(Kind::Group, "obj_hall_gates", "rm_hall");
  vision.Show();
  play.settle();
  click("obj_int_button_providence");
  EXPECT_FALSE(play["obj_hall_gates"].visible);
  click("obj_int_button_providence");
  EXPECT_TRUE(play["obj_hall_gates"].visible);

  TaskHeader header(game);
  header.Init(11);
  header.Show();
  play.settle();
  click("obj_int_taskheader_inventory");
  EXPECT_GT(play["int_inventory"].depth, play["int_taskpanel"].depth);
  EXPECT_TRUE(play["int_inventory"].input);
  header.Hide();
  play.settle();
  EXPECT_EQ(play["int_inventory"].depth, play["int_taskpanel"].depth);

  game.stage.create(Kind::Group, "deploy_inv_map").active = false;
  DeployPanel panel(game);
  panel.Init(21);
  panel.Show("inv_map");
  play.settle();
  EXPECT_EQ(game.stage.parent("deploy_inv_map"), "int_deploy_inv_impl");
  click("spr_int_deploy_inv_close");
  EXPECT_EQ(game.stage.parent("deploy_inv_map"), "");

  Object& item = game.stage.create(Kind::Group, "inv_casket", Stage::kInterface);
  item.x = item.y = 300;
  item.depth = 30;
  CasketButton casket(game);
  casket.Init(0);
  for (const char* room : {"mg_casket", "rm_hall"}) {
    click("obj_int_cube_button");
    EXPECT_EQ(game.rooms->GetCurrentRoom(), room);
  }
}

}  // namespace
}  // namespace game
