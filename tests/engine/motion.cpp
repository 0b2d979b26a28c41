#include "engine/motion.h"

#include <stdexcept>

#include "engine/bare_engine.h"

namespace engine {
namespace {

const Keys kFade{{0, Even, 1}, {1, Even, 0}};

struct MotionTest : BareEngine {
  MotionTest() {
    square("a").clips["open"] = {1, 25};
    square("b", Stage::kRooms, {300, 0}).clips["open"] = {1, 25};
    stage.create(Kind::Video, "video", Stage::kRooms);
  }
};

TEST_F(MotionTest, NothingEndsInsideTheCallThatStartsIt) {
  motion.animate("a", Channel::X, {{0, Even, 5}}, note("track"));
  motion.start("a", 0, note("timer"));
  motion.fly("a", "b", 0, 1, note("flight"));
  motion.fly("nobody", "b", 5, 1, note("lost flight"));
  motion.play("nobody", "open", note("nobody's sequence"));
  motion.play("a", "shut", note("missing sequence"));
  // A keyframe track of a missing object never calls back.
  motion.animate("nobody", Channel::X, {{0, Even, 5}}, note("nobody's track"));
  EXPECT_EQ(happened, "");

  engine.tick(0.01);
  EXPECT_EQ(happened, "track timer flight lost flight nobody's sequence missing sequence");
  engine.tick(1);
  EXPECT_EQ(happened, "track timer flight lost flight nobody's sequence missing sequence");
}

TEST_F(MotionTest, AllTracksMoveBeforeTheFirstEndActionRuns) {
  // The shorter one was started later; both end within one tick, at their exact last values.
  motion.animate("a", Channel::Opacity, kFade, [this] { note("a sees " + std::to_string(int(stage["b"].x)))(); });
  motion.animate("b", Channel::X, {{0, Even, 0}, {0.5, Both, 7}}, note("b"));
  engine.tick(0.4);
  engine.tick(5);
  EXPECT_EQ(happened, "a sees 7 b");
  EXPECT_EQ(stage["a"].opacity, 0);
}

TEST_F(MotionTest, WhatIsReplacedStoppedOrDeletedNeverEnds) {
  struct Case {
    const char* what;
    std::function<void()> change;
  };
  const Case cases[] = {
      {"replaced", [&] { motion.animate("b", Channel::Opacity, kFade); }},
      {"stopped", [&] { motion.stop("b", Channel::Opacity); }},
      {"stopped with all others", [&] { motion.stop("b"); }},
      {"deleted", [&] { stage.remove("b"); }},
      {"deleted with its room", [&] { stage.remove("room"); }},
      {"recreated", [&] { square("b"); }},
  };
  for (const bool insideAnEndAction : {false, true})
    for (const Case& c : cases) {
      happened.clear();
      stage.create(Kind::Group, "room", Stage::kRooms);
      square("b", "room");
      motion.animate("a", Channel::Opacity, kFade, insideAnEndAction ? c.change : Action{});
      motion.animate("b", Channel::Opacity, kFade, note("ended"));
      engine.tick(0.5);
      if (!insideAnEndAction) c.change();
      engine.tick(0.5);
      engine.tick(0.1);
      EXPECT_EQ(happened, "") << c.what << (insideAnEndAction ? " by another end action" : "");
    }
}

TEST_F(MotionTest, AnObjectDeletedByAPointerHandlerTakesItsRunsAlong) {
  // The thing under the resting pointer goes, and with it the one that is still moving.
  input.move({0, 0});
  stage["a"].onLeave = [this] { stage.remove("b"); };
  motion.animate("b", Channel::Opacity, kFade, note("ended"));
  stage["a"].input = false;
  engine.tick(0.1);
  engine.tick(5);
  EXPECT_FALSE(stage.exists("b"));
  EXPECT_EQ(happened, "");
}

TEST_F(MotionTest, AnInactiveOrDetachedBranchStandsStillAndGoesOnLater) {
  stage.create(Kind::Group, "room", Stage::kRooms);
  struct Case {
    const char* what;
    std::function<void()> halt, goOn;
  };
  const Case cases[] = {
      {"inactive", [&] { stage["room"].active = false; }, [&] { stage["room"].active = true; }},
      {"detached", [&] { stage.detach("room"); }, [&] { stage.attach("room", Stage::kRooms); }},
      {"paused", [&] { engine.pauseLevel(true); }, [&] { engine.pauseLevel(false); }},
  };
  const std::pair<const char*, std::function<void(Action)>> runs[] = {
      {"track", [&](Action end) { motion.animate("b", Channel::Opacity, kFade, end); }},
      {"sequence", [&](Action end) { motion.play("b", "open", end); }},
      {"video", [&](Action end) { motion.play("video", "", end); }},
      {"timer", [&](Action end) { motion.start("b", 1, end); }},
      {"flight", [&](Action end) { motion.fly("b", "a", 1, 1, end); }},
  };
  stage.attach("video", "room");
  stage.attach("b", "room");
  for (const Case& c : cases)
    for (const auto& [what, start] : runs) {
      happened.clear();
      start(note("ended"));
      engine.tick(0.6);
      c.halt();
      engine.tick(5);
      EXPECT_EQ(happened, "") << what << ", " << c.what;
      c.goOn();
      engine.tick(0.3);
      EXPECT_EQ(happened, "") << what << ", " << c.what;
      engine.tick(0.2);
      EXPECT_EQ(happened, "ended") << what << ", " << c.what;

      c.halt();
      start(note("again"));
      engine.tick(5);
      EXPECT_EQ(happened, "ended") << what << " started while " << c.what;
      c.goOn();
      engine.tick(1);
      EXPECT_EQ(happened, "ended again") << what << " started while " << c.what;
    }
  // What merely can't be seen runs on.
  stage["room"].visible = false;
  motion.start("b", 1, note("unseen"));
  engine.tick(1);
  EXPECT_EQ(happened, "ended again unseen");
}

TEST_F(MotionTest, AnEndActionCanPauseWhatEndsInTheSameTick) {
  motion.start("a", 1, [&] { motion.pause("b", Channel::Timer, true); });
  motion.start("b", 1, note("ended"));
  engine.tick(1);
  engine.tick(5);
  EXPECT_EQ(happened, "");
  motion.pause("b", Channel::Timer, false);
  engine.tick(0.1);
  engine.tick(5);
  EXPECT_EQ(happened, "ended");
}

TEST_F(MotionTest, WhatCannotPlayHoldsNobodyUp) {
  motion.play("a", "shut", note("ended"));
  motion.play("a", "shut", note("ended"));
  engine.tick(0.01);
  EXPECT_EQ(happened, "ended");  // the second replaced the first
  EXPECT_EQ(engine.log.lines().size(), 1u);

  // Stopped in time, it does not end either.
  motion.play("a", "shut", note("stopped"));
  motion.stop("a", Channel::Sequence);
  // Nor does it wait for its branch.
  stage.detach("a");
  motion.play("a", "shut", note("detached"));
  // What is deleted in the middle of it ends as well.
  square("c").clips["open"] = {1, 25};
  motion.play("c", "open", note("gone"));
  engine.tick(0.5);
  stage.remove("c");
  // A loop that can't play leaves everything else to its own end.
  motion.play("b", "open", note("open"));
  motion.playLoop("nobody", "shut");
  engine.tick(0.01);
  engine.tick(1);
  EXPECT_EQ(happened, "ended detached gone open");
}

TEST_F(MotionTest, ASequenceStaysAtItsLastFrame) {
  motion.play("a", "open");
  EXPECT_TRUE(stage["a"].playing);
  engine.tick(0.5);
  EXPECT_EQ(stage["a"].frame, 12);
  engine.tick(0.5);
  EXPECT_EQ(stage["a"].frame, kLastFrame);
  EXPECT_EQ(stage["a"].sequence, "open");
  EXPECT_FALSE(stage["a"].playing);
}

TEST_F(MotionTest, AFlightEndsWhateverHappensToThoseInvolved) {
  motion.fly("a", "b", 1, 0.5, note("landed"));
  engine.tick(0.5);
  stage["b"].x = 200;
  engine.tick(0.1);
  stage.remove("b");
  engine.tick(0.4);
  EXPECT_EQ(happened, "landed");
  EXPECT_EQ(stage["a"].x, 200);
  EXPECT_EQ(stage["a"].scaleX, 0.5);

  motion.fly("a", "b", 1, 1, note("lost"));
  engine.tick(0.5);
  stage.remove("a");
  EXPECT_FALSE(motion.still());
  engine.tick(0.01);
  EXPECT_EQ(happened, "landed lost");
  EXPECT_TRUE(motion.still());
}

TEST_F(MotionTest, AKeyShapesTheSegmentThatEndsAtIt) {
  // From 0 at the first second to 1 at the second one, then a step to 5.
  const std::tuple<Ease, double, double> cases[] = {
      {Even, 0.5, 0},        {Even, 1.25, 0.25}, {SpeedUp, 1.25, 0.0625}, {SlowDown, 1.25, 0.4375},
      {Both, 1.25, 0.15625}, {Even, 2, 5},       {Even, 2.5, 5},
  };
  for (const auto& [ease, time, value] : cases) {
    motion.animate("a", Channel::X, {{1, SpeedUp, 0}, {2, ease, 1}, {2, Even, 5}, {3, Even, 5}});
    engine.tick(time);
    EXPECT_DOUBLE_EQ(stage["a"].x, value) << ease << " at " << time;
  }
}

TEST_F(MotionTest, ATimerIsGoneBeforeItsActionRunsSoThatItCanBeStartedAgain) {
  int rounds = 0;
  const Action again = [&] {
    EXPECT_EQ(motion.left("a"), 0);
    if (++rounds < 3) motion.start("a", 1, [&] { stage["a"].onPress(); });
  };
  stage["a"].onPress = again;
  motion.start("a", 1, again);
  for (int i = 0; i < 5; ++i) engine.tick(1);
  EXPECT_EQ(rounds, 3);
}

TEST_F(MotionTest, ATrackStartedByAnEndActionDoesNotFlashItsOldValue) {
  stage["b"].opacity = 1;
  motion.start("a", 1, [this] { motion.animate("b", Channel::Opacity, {{0, Even, 0}, {1, Even, 1}}); });
  engine.tick(1);
  EXPECT_EQ(stage["b"].opacity, 0);
}

TEST_F(MotionTest, AFailingActionIsReportedAndPlayGoesOn) {
  const Subscription listener = engine.bus.on(message::kScriptError, [this](const Value& fields) {
    note(fields.at("error"))();
    throw std::runtime_error("in the report");
  });
  motion.start("a", 1, [] { throw std::runtime_error("broken"); });
  motion.start("b", 1, note("b"));
  engine.tick(1);
  EXPECT_EQ(happened, "broken b");
  EXPECT_EQ(engine.log.lines().size(), 2u);
}

}  // namespace
}  // namespace engine
