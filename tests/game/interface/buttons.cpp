// The buttons around the picture, and the frame of a zone, as a player uses them.
#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/info_button.h"
#include "game/interface/buttons/map_button.h"
#include "game/interface/buttons/reset_button.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/panels/zone_frame.h"
#include "playing/playing.h"

namespace game {
namespace {

void house(Game& game, const std::string&) {
  for (const char* widget : {"frame_subroom", "inventory", "button_info", "button_reset", "effects", "button_guide",
                             "button_menu", "button_map", "dialog_hint"})
    game.ui.WidgetAdd(std::string("int_") + widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall",
                                  .exits = {"grm_hall_yard"},
                                  .zones = {{.name = "chest", .steps = {click("lid")}}}}),
                            room({.name = "yard", .exits = {"grm_yard_hall"}})},
                .progress_names = {"opn_hall", "clk_lid", "opn_yard"}};
  LevelLoad(game);
}

struct Buttons : testing::Test {
  SaveFolder saves;
  Playing play{house, saves.path};
  Game& game = play.game();
};

TEST_F(Buttons, SayWhatWasPressed) {
  std::string said;
  std::vector<engine::Subscription> listening;
  const auto listen = [&](std::string_view message, const char* button) {
    listening.push_back(game.bus.on(message, [&said, button](const Value&) { said += button; }));
  };
  listen(message::kGuide, "Guide");
  listen(message::kMenu, "Menu");
  listen(message::kMap, "Map");
  listen(message::kRules, "Info");
  listen(message::kReset, "Reset");
  for (const char* button : {"guide", "menu", "map"}) play.click("obj_int_button_" + std::string(button));
  EXPECT_EQ(said, "GuideMenuMap");

  EXPECT_NE(play.hand.click("obj_int_button_reset"), "") << "no puzzle is open";
  game.ui.info->Show("rivod");
  game.ui.reset->Show();
  play.hand.wait(0.2);
  EXPECT_EQ(play.hand.click("obj_int_button_reset"), "") << "while it slides in";
  play.settle();
  play.click("obj_int_button_info");
  EXPECT_EQ(said, "GuideMenuMapResetInfo");
  EXPECT_EQ(game.ui.info->ShowForGame, "rivod");
  game.ui.info->Hide();
  play.settle();
  game.ui.info->WidgetSetVisible(true);
  EXPECT_FALSE(play["int_button_info"].visible);

  game.ui.mapButton->Lock();
  game.ui.mapButton->WidgetSetInput(true);  // as after every conversation
  EXPECT_NE(play.hand.click("obj_int_button_map"), "");
}

TEST_F(Buttons, AreAllInReachOnBothScreens) {
  game.ui.info->Show("rivod");
  game.ui.reset->Show();
  play.settle();
  for (const bool wide : {true, false}) {
    game.ui.info->Hide();
    play.settle();
    game.ui.info->Show("rivod");
    play.hand.wait(0.1);
    play.engine.display.wideScreen = wide;  // while it slides in
    play.settle();
    for (const char* button : {"guide", "menu", "map", "info", "reset"})
      EXPECT_TRUE(play.hand.reach("obj_int_button_" + std::string(button))) << button << (wide ? ", wide" : ", narrow");
  }
}

TEST_F(Buttons, AZoneClosesByWhateverLiesAroundIt) {
  int clicks = 0;
  const auto closes = game.bus.on(message::kLeave, [&](const Value&) {
    ++clicks;
    game.navigation->CloseSubRoom();
  });
  const Point inside{250, 150}, beside{150, 350}, above{512, 60}, below{512, 640};
  for (const Point at : {beside, above, below}) {
    play.click("gzz_hall_chest");
    play.hand.clickAt(inside);
    EXPECT_TRUE(game.navigation->IsInSubRoom());
    play.hand.clickAt(at);
    play.hand.clickAt(at);  // while it is closing
    EXPECT_FALSE(game.navigation->IsInSubRoom());
    play.settle();
  }
  play.click("gzz_hall_chest");
  play.click("obj_int_frame_subroom_button");
  EXPECT_EQ(clicks, 4);
  EXPECT_FALSE(play["int_frame_subroom"].visible);
}

TEST_F(Buttons, TheTeleportDialogGoesWhenItIsNotWanted) {
  const auto open = [&] { return play["int_dialog_hint"].input; };
  const auto show = [&] {
    game.ui.teleport->Show("rm_yard");
    play.settle();
  };
  show();
  play.hand.clickAt({512, 240});
  EXPECT_TRUE(open()) << "the press was on the dialog";
  play.hand.clickAt({100, 300});
  play.settle();
  EXPECT_FALSE(open());
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_hall");

  show();
  play.click("obj_int_dialog_hint_teleport");
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_yard");
  EXPECT_FALSE(open());

  show();
  game.navigation->GotoRoom("rm_hall");
  EXPECT_FALSE(open());

  show();
  game.navigation->GotoSubRoom("zz_chest");  // on a phone, what lies beside the dialog answers
  EXPECT_FALSE(open()) << "a close-up would be taken along";
}

TEST_F(Buttons, SparklesLastThreeSecondsFromTheLastHint) {
  const std::string sparks = "pfx_int_effects_ho_hint_spr_ho_cup";
  play.engine.stage.create(Kind::Sprite, "spr_ho_cup").input = true;
  const auto hint = [&](double x) {
    const Value target = {{"pos_x", x}, {"pos_y", 200}, {"obj_name", "spr_ho_cup"}};
    game.bus.send(message::kPointAt, {{"hint", Value::array({target})}});
  };
  hint(300);
  play.hand.wait(2);
  hint(400);
  EXPECT_EQ(play[sparks].x, 300);
  play.hand.wait(2);
  EXPECT_TRUE(play.engine.stage.exists(sparks));
  play.hand.wait(1.1);
  EXPECT_FALSE(play.engine.stage.exists(sparks));

  hint(300);
  play["spr_ho_cup"].input = false;  // it has been found
  play.hand.wait(0.2);
  EXPECT_FALSE(play.engine.stage.exists(sparks));
}

}  // namespace
}  // namespace game
