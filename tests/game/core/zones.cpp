#include "game/core/zones.h"

#include "engine/keys.h"
#include "game/core/level_load.h"
#include "game/core/module.h"
#include "game/core/navigation.h"
#include "game/interface/panels/zone_frame.h"
#include "game/services/place_hooks.h"
#include "playing/playing.h"

namespace game {
namespace {

struct ZonesTest : testing::Test {
  SaveFolder saves;
  Playing play{[](Game& game, const std::string&) {
                 game.ui.WidgetAdd("int_frame_subroom", 8);
                 game.level = {.name = "test",
                               .type = "std",
                               .startRoom = "rm_hall",
                               .modules = {[](Game& g) { return std::make_unique<Module>(g, "rm_hall"); }}};
                 LevelLoad(game);
               },
               saves.path};
  Game& game = play.game();
  std::string calls;

  void SetUp() override {
    for (const std::string zone : {"zz_chest", "zz_box", "zz_lid"}) {
      Object& object = game.stage.create(Kind::Group, zone);
      object.width = 400;
      object.height = 300;
      const auto call = [&](const char* moment) {
        return [this, zone, moment] { calls += zone + " " + moment + ", "; };
      };
      game.zones->Define(zone, {call("PreOpen"), call("Open"), call("PreClose"), call("Close")});
    }
  }
  void open(const std::string& zone) { game.navigation->GotoSubRoom(zone); }
  void close() { game.navigation->CloseSubRoom(); }
  std::string called() { return std::exchange(calls, ""); }
  bool roomLives() { return play["rm_hall"].active && play["rm_hall"].input; }
};

TEST_F(ZonesTest, StackOverARoomThatStandsStill) {
  const std::string frame = game.ui.frame->name;
  const double depth = play[frame].depth;
  open("zz_chest");
  EXPECT_EQ(called(), "zz_chest PreOpen, ");
  EXPECT_TRUE(game.zones->opening());
  EXPECT_FALSE(roomLives());
  play.settle();
  EXPECT_EQ(called(), "zz_chest Open, ");
  EXPECT_EQ(play.engine.stage.toField("zz_chest"), (Point{512, 350}));

  open("zz_box");
  play.settle();
  EXPECT_EQ(called(), "zz_box PreOpen, zz_box Open, ");
  EXPECT_EQ(game.stage.parent(frame), game.stage.parent("zz_chest")) << "a nested zone lies over the frame";
  EXPECT_GT(play["zz_box"].depth, play[frame].depth);
  EXPECT_TRUE(play.hand.reach("obj_subroom_deep_input"));

  close();
  EXPECT_EQ(called(), "zz_box PreClose, ");
  EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_chest");
  EXPECT_TRUE(game.locks->any());
  close();
  EXPECT_EQ(called(), "") << "one at a time";
  play.settle();
  EXPECT_EQ(called(), "zz_box Close, ");
  EXPECT_FALSE(roomLives());
  EXPECT_FALSE(play.hand.reach("obj_subroom_deep_input"));

  close();
  EXPECT_FALSE(game.navigation->IsInSubRoom()) << "while it says goodbye, no zone is open";
  EXPECT_FALSE(roomLives());
  play.settle();
  EXPECT_EQ(called(), "zz_chest PreClose, zz_chest Close, ");
  EXPECT_TRUE(roomLives());

  open("zz_box");
  play.settle();
  EXPECT_EQ(game.stage.parent(frame), Stage::kInterface);
  EXPECT_EQ(play[frame].depth, depth);
}

TEST_F(ZonesTest, WhatLiesInTheSecondCanBeClickedOnceTheThirdHasClosed) {
  Object& button = game.stage.create(Kind::Sprite, "spr_button", "zz_box");
  button.width = button.height = 50;
  button.input = true;
  for (const char* zone : {"zz_chest", "zz_box", "zz_lid"}) open(zone), play.settle();
  EXPECT_FALSE(play.hand.reach("spr_button"));
  close();
  play.settle();
  EXPECT_TRUE(play.hand.reach("spr_button"));
}

TEST_F(ZonesTest, TakeAClickBeforeTheyHaveQuiteOpened) {
  int pressed = 0;
  Object& lid = game.stage.create(Kind::Sprite, "spr_lid", "zz_chest");
  lid.fill({-100, -100, 200, 200});
  lid.input = true;
  lid.onPress = [&] { ++pressed; };
  open("zz_chest");
  play.hand.wait(0.45);
  play.hand.clickAt({512, 350});
  EXPECT_EQ(pressed, 0);
  play.settle();
  EXPECT_EQ(pressed, 1);
  close();
  play.settle();

  // Where it is seen, and where it will be.
  lid.fill({120, 80, 60, 60});
  for (const bool seen : {true, false}) {
    open("zz_chest");
    play.hand.wait(0.3);
    play.hand.clickAt(seen ? game.stage.toField("spr_lid") : Point{662, 460});
    play.settle();
    EXPECT_EQ(pressed, seen ? 2 : 3);
    close();
    play.settle();
  }
}

TEST_F(ZonesTest, CloseAfterEscapeWhileTheyOpen) {
  open("zz_chest");
  play.hand.wait(0.2);
  play.engine.input.key(engine::keys::kEscape);
  play.settle();
  EXPECT_FALSE(game.navigation->IsInSubRoom());
}

TEST_F(ZonesTest, GiveWayToAClickBesideThem) {
  int reached = 0;
  Object& wall = game.stage.create(Kind::Sprite, "spr_wall", "rm_hall");
  wall.fill(kWholeField);
  wall.input = true;
  wall.onPress = [&] { ++reached; };
  const auto press = [&](Point at) {
    play.hand.clickAt(at);
    play.hand.wait(0.1);
  };
  play.engine.input.move({200, 200});
  open("zz_chest");
  play.settle();
  const Point exit = play.hand.reach("obj_int_frame_subroom_button").value();
  press(exit);
  press(exit);
  press({400, 300});
  EXPECT_EQ(reached, 0) << "it still lies there";
  press({900, 600});
  EXPECT_EQ(reached, 1);
  EXPECT_TRUE(game.zones->closing());
  play.settle();

  open("zz_chest");
  play.settle();
  for (int click = 0; click < 3; ++click) press({20, 600}), play.hand.wait(0.3);
  EXPECT_EQ(reached, 2) << "a double click is none, but whoever keeps clicking means what lies there";
}

// Whatever is asked for in the middle of a movement, the player can go on afterwards.
TEST_F(ZonesTest, LeaveNothingLockedBehind) {
  const struct {
    const char* what;
    std::function<void()> ask;
    std::string open;
  } cases[]{
      {"closed before it has opened", [&] { open("zz_chest"), play.hand.wait(0.2), close(); }, ""},
      {"closed at once", [&] { open("zz_chest"), close(); }, ""},
      {"another one opens as it closes", [&] { open("zz_chest"), play.settle(), close(), open("zz_box"); }, "zz_box"},
      {"opened again as it closes", [&] { open("zz_chest"), play.settle(), close(), open("zz_chest"); }, ""},
      {"two at once", [&] { open("zz_chest"), open("zz_box"); }, "zz_box"},
      {"opened twice", [&] { open("zz_chest"), open("zz_chest"); }, "zz_chest"},
      {"not there", [&] { open("zz_cellar"); }, ""},
  };
  for (const auto& [what, ask, then] : cases) {
    SCOPED_TRACE(what);
    ask();
    play.settle();
    EXPECT_EQ(game.navigation->GetCurrentSubRoom(), then);
    EXPECT_FALSE(game.zones->moving());
    while (game.navigation->IsInSubRoom()) close(), play.settle();
    EXPECT_TRUE(roomLives());
  }
}

}  // namespace
}  // namespace game
