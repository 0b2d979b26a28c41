#include "game/spare/movements.h"

#include <numbers>

#include "game/services/locks.h"
#include "game/spare/unique_objects.h"
#include "playing/playing.h"

namespace game {
namespace {

struct SpareMovements : testing::Test {
  SaveFolder saves;
  Playing play{[](Game&, const std::string&) {}, saves.path};
  Game& game = play.game();

  void wait(double seconds) { play.engine.tick(seconds + 1e-6); }
};

TEST_F(SpareMovements, APathIsWalkedLegByLeg) {
  const Object& walker = game.stage.create(Kind::Sprite, "walker", Stage::kRooms);
  std::string heard;
  ObjPath(game, "walker", {{0, 0}, {300, 0}, {300, -150}}, 300,
          {.ang_t = 0.1,
           .func_step = [&](std::size_t leg) { heard += std::to_string(leg); },
           .func_end = [&] { heard += "!"; }});
  wait(0.5);
  EXPECT_NEAR(walker.x, 150, 0.1);
  wait(0.5);
  EXPECT_EQ(heard, "12");
  wait(0.1);
  EXPECT_NEAR(walker.angle, std::numbers::pi / 2, 1e-9);
  wait(0.4);
  EXPECT_EQ(Point({walker.x, walker.y}), Point({300, -150}));
  EXPECT_EQ(heard, "12!");
}

TEST_F(SpareMovements, WhatIsIdleGoesOnAfterItHasPlayed) {
  game.stage.create(Kind::Animation, "bird", Stage::kRooms).clips = {{"click", {0.5}}, {"idle", {1}}};
  PlayFromStatic(game, "bird", "click", "idle");
  EXPECT_TRUE(game.locks->any());
  wait(0.5);
  EXPECT_FALSE(game.locks->any());
  EXPECT_EQ(game.stage["bird"].sequence, "idle");
}

TEST_F(SpareMovements, PulsesOverlap) {
  const auto pulses = Liquid(game, {.time = 1, .count = 4, .percentOverlay = 0.8, .oneWay = true});
  ASSERT_EQ(pulses.size(), 4U);
  for (std::size_t i = 0; i < 4; ++i) {
    const double start = 0.125 * static_cast<double>(i);
    ASSERT_EQ(pulses[i].size(), 3U);
    EXPECT_NEAR(pulses[i][1].time, 0.01 + start, 1e-9);
    EXPECT_NEAR(pulses[i][2].time, start + 0.625, 1e-9);
    EXPECT_EQ(pulses[i][2].a, 1);
  }
  const Keys there = Liquid(game, {.time = 2, .percentOverlay = 1}).at(0);
  ASSERT_EQ(there.size(), 4U);
  EXPECT_EQ(there[2].time, 1);
  EXPECT_EQ(there[3].a, 0);
}

TEST_F(SpareMovements, PartsOfAnAnimationGetGroupsToHangThingsOn) {
  game.stage.create(Kind::Animation, "anm_door", Stage::kRooms);
  Object& hand = game.stage.create(Kind::Sprite, "spr_hand", "anm_door");
  hand.picture = "door/parts/hand";
  hand.x = 70;
  ReTag(game, "anm_door");
  EXPECT_EQ(game.stage.parent("spr_hand"), "obj_hand");
  EXPECT_EQ(game.stage.parent("obj_hand"), "anm_door");
  EXPECT_EQ(game.stage["obj_hand"].tag, "hand");
  EXPECT_EQ(hand.x, 0);
}

TEST_F(SpareMovements, AnObjectStaysWithItsPurposeWhileItIsLocked) {
  ObjectPool pool(game, "tiles");
  pool.obj_new("blue", Kind::Sprite);
  UniqueObjects lights(pool);
  const std::string lit = lights.unique_get("blue", "lamp", true);
  EXPECT_EQ(lights.unique_get("blue", "lamp", false), lit);
  EXPECT_NE(lights.unique_get("blue", "lamp", true), lit);
}

}  // namespace
}  // namespace game
