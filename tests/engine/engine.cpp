#include "engine/engine.h"

#include "engine/bare_engine.h"

namespace engine {
namespace {

// A level with a door that leads to the next one, and all that may still be under way at the switch.
struct LevelTest : BareEngine {
  LevelTest() {
    engine.onStart = [this](const Start& start) {
      note("start" + start.level)();
      square("door").onPress = [this] { engine.switchLevel({"2", ""}); };
      stage["door"].draggable = true;
      motion.start("door", 1, [this, level = start.level] { note("timer" + level)(); });
    };
    engine.start();
  }
};

TEST_F(LevelTest, ASwitchWaitsForTheRunningHandlerAndEndsAllThatRan) {
  const std::pair<const char*, std::function<void()>> from[] = {
      {"a press", [&] { input.press(Point{}); }},
      {"a drag",
       [&] {
         stage["door"].onDragStart = std::exchange(stage["door"].onPress, {});
         input.press({0, 0});
       }},
      {"a drop",
       [&] {
         stage["door"].onDrop = std::exchange(stage["door"].onPress, {});
         input.press({0, 0});
         input.release({90, 0});
       }},
      {"an end action",
       [&] {
         motion.start("door", 1, [this] { stage["door"].onPress(); });
         square("other");
         motion.start("other", 1, note("other"));
         engine.tick(1);
       }},
  };
  for (const auto& [what, leave] : from) {
    happened.clear();
    const Handler door = stage["door"].onPress;
    stage["door"].onPress = [this, door] {
      engine.pauseLevel(true);
      door();
      stage["door"].x = 1;
      note("left")();
    };
    leave();
    EXPECT_EQ(happened, "left start2") << what;
    EXPECT_EQ(stage["door"].x, 0) << what;
    EXPECT_EQ(input.dragged(), "") << what;
    EXPECT_FALSE(stage.exists("other")) << what;
    engine.tick(1);
    EXPECT_EQ(happened, "left start2 timer2") << what << ": the new level is not paused";
  }
}

TEST_F(LevelTest, WindowsLieOutsideTheLevelsPause) {
  square("window", Stage::kInterface);
  motion.start("window", 1, note("window"));
  engine.pauseLevel(true);
  engine.tick(1);
  EXPECT_EQ(happened, "start window");
  EXPECT_EQ(stage.under({0, 0})->name, "window");
  stage.remove("window");
  EXPECT_EQ(stage.under({0, 0}), nullptr);
}

TEST_F(LevelTest, ANewWidthOfTheFieldIsToldOnceButNotToALevelMadeForIt) {
  const Subscription wide = engine.bus.on(message::kScreenUpdate, [&](const Value&) { note("width")(); });
  engine.display.wideScreen = false;
  engine.tick(0);
  engine.tick(0);
  EXPECT_EQ(happened, "start width");
  engine.display.wideScreen = true;
  engine.switchLevel({"2", ""});
  engine.tick(0);
  EXPECT_EQ(happened, "start width start2");
}

TEST_F(LevelTest, NothingIsPressedBesideTheField) {
  square("parked", Stage::kRooms, {-200, 100});
  for (const auto& [wide, at, reached] :
       {std::tuple{true, Point{-160, 100}, true}, {true, Point{-180, 100}, false}, {false, Point{-160, 100}, false}}) {
    engine.display.wideScreen = wide;
    engine.tick(0);
    EXPECT_EQ(stage.under(at) != nullptr, reached) << at.x;
  }
}

TEST_F(LevelTest, AMessageReachesEverybodyInOrderBeforeItHasAnyConsequence) {
  Subscription second, late;
  Bus& bus = engine.bus;
  const Subscription first = bus.on("go", [&](const Value&) {
    note("first")();
    engine.switchLevel({"2", ""});
    second = {};
    late = bus.on("go", [&](const Value&) { note("late")(); });
    bus.send("inner");
  });
  second = bus.on("go", [&](const Value&) { note("second")(); });
  const Subscription third = bus.on("go", [&](const Value&) { note("third")(); });
  const Subscription inner = bus.on("inner", [&](const Value&) { note("inner")(); });
  happened.clear();
  bus.send("go");
  EXPECT_EQ(happened, "first inner third start2");
}

}  // namespace
}  // namespace engine
