// What goes wrong in the middle of a step must not keep the player from going on.
#include "game/steps/steps.h"

#include "engine/keys.h"
#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/controls.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/progress.h"
#include "game/steps/item_scenes.h"
#include "playing/playing.h"

namespace game {
namespace {

RoomRows cellar() {
  return {.name = "cellar",
          .exits = {"grm_cellar_attic"},
          .steps = {get("wrench"), get("kit").opensScene(), use("oil").touched("anm_cellar_door", "creak")},
          .zones = {{.name = "pump",
                     .steps = {use("wrench")
                                   .plays("anm_pump_nut", "turn")
                                   .plays("anm_pump_nut", "drop")
                                   .plays("anm_pump_water", "run")
                                   .touched("anm_pump_nut", "rattle"),
                               click("handle").plays("anm_pump_handle", "lift").logic({input("spr_pump_valve")}),
                               get("nut").plays("anm_pump_hand", "take"), get("hose"), get("valve")}},
                    {.name = "tap",
                     .steps = {click("tap").plays("anm_tap_tap", "drip").leadsTo("clk_drop"),
                               click("drop").plays("anm_tap_drop", "fall").plays("anm_tap_drop", "splash")}}}};
}

struct StepsTest : testing::Test {
  SaveFolder saves;
  Playing play{[](Game& game, const std::string&) {
                 for (const char* widget : {"int_frame_subroom", "int_complex_inv", "int_inventory"})
                   game.ui.WidgetAdd(widget, 9);
                 game.level = {.name = "test",
                               .type = "std",
                               .startRoom = "rm_cellar",
                               .items =
                                   [](Game& g) {
                                     const ItemSceneRows kit{.name = "kit", .steps = {get("screw")}};
                                     return std::make_unique<ItemScenes>(g, std::vector{kit});
                                   },
                               .modules = {room(cellar()), room({.name = "attic", .exits = {"grm_attic_cellar"}})},
                               .progress_names = {"opn_cellar", "get_wrench", "get_kit", "get_screw", "use_oil",
                                                  "use_wrench", "clk_handle", "get_nut", "get_hose", "get_valve",
                                                  "clk_tap", "clk_drop", "opn_attic"}};
                 LevelLoad(game);
               },
               saves.path};
  Game& game = play.game();
  bool done(const std::string& event) { return game.progress->IsEventDone(event); }
};

TEST_F(StepsTest, EndThoughTheirPlaceClosesOrTheirPictureGoesInTheMiddle) {
  const Action leave = [&] { game.navigation->CloseSubRoom(); };
  const struct {
    std::string event;
    std::function<std::string()> begin;
    Action during;
  } cases[]{
      {"use_wrench", [&] { return play.hand.drop("inv_wrench", "gfx_pump_wrench_zone"); }, leave},
      {"get_nut", [&] { return play.hand.click("spr_pump_nut"); }, leave},
      {"clk_handle", [&] { return play.hand.click("gfx_pump_clk_handle_zone"); },
       [&] { game.stage.remove("anm_pump_handle"); }},
  };
  play.click("spr_cellar_wrench");
  for (const auto& [event, begin, during] : cases) {
    SCOPED_TRACE(event);
    play.click("gzz_cellar_pump");
    EXPECT_EQ(begin(), "");
    play.hand.wait(0.3);
    EXPECT_TRUE(game.locks->any());
    during();
    play.settle();
    EXPECT_TRUE(done(event));
    if (event != "clk_handle") {
      EXPECT_TRUE(play.comesBack());
    }
  }
  EXPECT_FALSE(game.ui.inventory->holds("inv_wrench"));
}

TEST_F(StepsTest, LoseNoClickThatComesWhileTheyPlay) {
  play.click("spr_cellar_wrench");
  play.click("gzz_cellar_pump");
  std::vector<Point> clicks;
  for (const char* thing : {"spr_pump_valve", "inv_wrench", "gfx_pump_wrench_zone"})
    clicks.push_back(game.stage.toField(thing));
  Object& lid = game.stage.create(Kind::Sprite, "lid", Stage::kInterface);  // gone before the wrench's turn comes
  lid.fill({clicks.back().x - 5, clicks.back().y - 5, 10, 10});
  lid.depth = 1000;
  lid.input = true;
  EXPECT_EQ(play.hand.click("gfx_pump_clk_handle_zone"), "");
  play.hand.wait(0.3);
  for (const Point at : clicks)
    for (int twice = 0; twice < 2; ++twice) play.hand.clickAt(at);
  play.engine.input.key(engine::keys::kEscape);
  game.stage.remove("lid");
  EXPECT_FALSE(done("get_valve"));
  play.settle();
  for (const char* event : {"clk_handle", "get_valve", "use_wrench"}) EXPECT_TRUE(done(event)) << event;
  EXPECT_FALSE(game.navigation->IsInSubRoom());
}

TEST_F(StepsTest, DoOnceWhatIsClickedTwiceWhileTheyPlay) {
  for (const char* thing : {"spr_cellar_wrench", "spr_cellar_kit"}) play.click(thing);
  const Object& out = play["grm_cellar_attic"];
  play["grm_attic_cellar"].x = out.x;  // a second click there would lead back
  play["grm_attic_cellar"].y = out.y;
  const auto clickTwice = [&](const std::string& thing) {
    const Point at = play.hand.reach(thing).value();
    EXPECT_EQ(play.hand.click("gfx_cellar_oil_zone"), "");
    for (int click = 0; click < 2; ++click) play.hand.wait(0.15), play.hand.clickAt(at);
    EXPECT_TRUE(game.locks->isPlaying());
    play.settle();
  };
  clickTwice("inv_kit");
  EXPECT_TRUE(game.ui.viewer->IsOnScreen());
  game.ui.viewer->Hide();
  play.settle();
  clickTwice("inv_wrench");
  EXPECT_EQ(play.engine.input.dragged(), "inv_wrench");
  play.engine.input.sendHome();
  clickTwice("grm_cellar_attic");
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_attic");
}

TEST_F(StepsTest, LetGoWhoeverClicksBesideTheCloseUpWhileTheyPlay) {
  play.click("gzz_cellar_pump");
  EXPECT_EQ(play.hand.click("gfx_pump_clk_handle_zone"), "");
  play.hand.wait(0.3);
  play.hand.clickAt({-150, 300});
  play.settle();
  EXPECT_FALSE(game.navigation->IsInSubRoom());
}

TEST_F(StepsTest, LeaveInTheHandWhatIsTakenUpWhileTheirLastPictureStays) {
  play.click("spr_cellar_wrench");
  play.click("gzz_cellar_tap");
  const Point wrench = play.hand.reach("inv_wrench").value();
  EXPECT_EQ(play.hand.click("gfx_tap_clk_tap_zone"), "");
  for (int i = 0; i < 500 && !done("clk_drop"); ++i) play.hand.wait(0.02);
  play.hand.wait(0.2);
  EXPECT_TRUE(game.navigation->IsInSubRoom());
  play.hand.clickAt(wrench);
  play.settle();
  EXPECT_FALSE(game.navigation->IsInSubRoom());
  EXPECT_EQ(play.engine.input.dragged(), "inv_wrench");
}

TEST_F(StepsTest, AreSoonReadyAgainAfterATouchThatCameTooEarly) {
  play.click("gzz_cellar_pump");
  EXPECT_EQ(play.hand.click("gfx_pump_wrench_zone"), "");
  play.hand.wait(0.4);
  EXPECT_EQ(play.hand.click("spr_pump_hose"), "");
  play.settle();
  EXPECT_TRUE(done("get_hose"));
}

// Nothing waits until the button is let go.
TEST_F(StepsTest, LetAnItemBeDraggedAfterAClickThatCameEarly) {
  play.click("spr_cellar_wrench");
  play.click("gzz_cellar_tap");
  const Point wrench = play.hand.reach("inv_wrench").value();
  const Point exit = play.hand.reach("obj_int_frame_subroom_button").value();
  EXPECT_EQ(play.hand.click("gfx_tap_clk_tap_zone"), "");
  play.hand.wait(0.2);
  play.engine.input.press(exit);
  play.engine.input.release(exit);
  play.engine.input.press(wrench);
  play.hand.wait(6);
  EXPECT_FALSE(game.navigation->IsInSubRoom());
  EXPECT_EQ(play.engine.input.dragged(), "inv_wrench");
}

TEST_F(StepsTest, LetAPieceBeTakenUpWhileTheyPlay) {
  Object& piece = game.stage.create(Kind::Sprite, "piece", Stage::kInterface);
  piece.fill({0, 0, 50, 50});
  piece.depth = 1000;
  piece.input = piece.draggable = true;
  bool dropped = false;
  piece.onDrop = [&] { dropped = true; };
  play.click("gzz_cellar_pump");
  EXPECT_EQ(play.hand.click("gfx_pump_clk_handle_zone"), "");
  play.hand.wait(0.3);
  play.engine.input.press({25, 25});
  play.hand.wait(3);
  play.engine.input.move({300, 100});
  play.engine.input.release({300, 100});
  EXPECT_TRUE(dropped);
}

TEST_F(StepsTest, LeaveNoLockOverAWindowThatWasAskedForWhileTheyPlay) {
  Object& menu = game.stage.create(Kind::Sprite, "menu", Stage::kInterface);
  menu.fill({0, 0, 50, 50});
  menu.depth = 1000;
  menu.input = true;
  pressable(game, menu, [&] { play.engine.pauseLevel(true); });
  play.click("gzz_cellar_pump");
  EXPECT_EQ(play.hand.click("gfx_pump_clk_handle_zone"), "");
  play.hand.wait(0.3);
  for (const Point at : {Point{25, 25}, Point{500, 100}}) play.hand.clickAt(at);
  play.hand.wait(3);
  EXPECT_FALSE(play.engine.stage["level pause"].active);
  EXPECT_FALSE(game.locks->any());
}

TEST_F(StepsTest, CloseOnlyTheirOwnPlace) {
  play.click("gzz_cellar_tap");
  EXPECT_EQ(play.hand.click("gfx_tap_clk_tap_zone"), "");
  game.navigation->CloseSubRoom();
  game.navigation->GotoSubRoom("zz_pump");
  play.settle();
  EXPECT_TRUE(done("clk_drop"));
  EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_pump");
  EXPECT_FALSE(play["gzz_cellar_tap"].visible);
}

}  // namespace
}  // namespace game
