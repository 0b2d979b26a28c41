#include "game/toolkit/anim.h"

#include <numbers>

#include "game/toolkit/pool.h"
#include "playing/playing.h"

namespace game {
namespace {

constexpr double kPi = std::numbers::pi;

struct Movements : testing::Test {
  SaveFolder saves;
  Playing play{[](Game&, const std::string&) {}, saves.path};
  Game& game = play.game();
  Anim& anim = *game.anim;

  Object& make(const std::string& name, double x = 0, double y = 0) {
    Object& object = game.stage.create(Kind::Sprite, name, Stage::kRooms);
    object.x = x;
    object.y = y;
    return object;
  }
  void wait(double seconds) { play.engine.tick(seconds + 1e-6); }
};

TEST_F(Movements, TakeTheirTimeFromWhereTheObjectStands) {
  using Set = std::function<void(Object&)>;
  using Get = std::function<double(const Object&)>;
  const Get opacity = [](const Object&o) { return o.opacity; }, angle = [](const Object&o) { return o.angle; };
  const Get x = [](const Object&o) { return o.x; }, scale = [](const Object&o) { return o.scaleX * o.scaleY; };
  const auto lit = [](double value) -> Set { return [value](Object& o) { o.opacity = value; }; };
  const auto turned = [](double value) -> Set { return [value](Object& o) { o.angle = value; }; };
  const auto scaled = [](double w, double h) -> Set { return [w, h](Object& o) { o.scaleX = w, o.scaleY = h; }; };
  const Set none = [](Object&) {};
  const struct {
    const char* what;
    Set before;
    std::function<double(const std::string&)> move;
    double seconds;
    Get value;
    double after;
  } cases[]{
      {"lights up", lit(0.4), [&](auto& o) { return anim.Light(o, true); }, 0.18, opacity, 1},
      {"goes out", lit(0.4), [&](auto& o) { return anim.Light(o, false); }, 0.12, opacity, 0},
      {"dim light", lit(0.2), [&](auto& o) { return anim.Light(o, true, 0.5, 0.2); }, 0.12, opacity, 0.5},
      {"mirrors", scaled(1, 1), [&](auto& o) { return anim.ScaleX(o, -1); }, 2, scale, -1},
      {"grows evenly", scaled(0.5, 2), [&](auto& o) { return anim.Scale(o, 1); }, 0.5, scale, 1},
      {"turns back", turned(0.1), [&](auto& o) { return anim.AngNorm(o, 2 * kPi - 0.2); }, 0.0852, angle,
       2 * kPi - 0.2},
      {"turns half", turned(0), [&](auto& o) { return anim.AngNorm(o, kPi); }, 0.496, angle, kPi},
      {"turns in time", turned(0), [&](auto& o) { return anim.AngNorm(o, -kPi / 2, {.t = 1}); }, 1, angle, 3 * kPi / 2},
      {"flies", none, [&](auto& o) { return anim.Fly(o, {.pos_x = 300, .pos_y = 0}); }, 0.3162, x, 300},
      {"flies evenly", none, [&](auto& o) { return anim.Fly(o, {.pos_x = 500, .speed = 2000, .speed_pow = 1}); }, 0.25,
       x, 500},
  };
  for (const auto& [what, before, move, seconds, value, after] : cases) {
    SCOPED_TRACE(what);
    Object& object = make(what);
    before(object);
    EXPECT_NEAR(move(what), seconds, 1e-3);
    wait(seconds * 0.9);
    EXPECT_GT(std::abs(value(object) - after), 1e-3);
    wait(seconds * 0.1 + 1e-3);
    EXPECT_NEAR(value(object), after, 1e-9);
  }
}

TEST_F(Movements, AFlightPastItsTargetComesBack) {
  const Object& piece = make("piece");
  std::string heard;
  EXPECT_NEAR(anim.Fly("piece", {.pos_x = 100,
                                 .pos_y = 0,
                                 .pause = 0.2,
                                 .overfly = 0.15,
                                 .overfly_speed = 225,
                                 .overfly_func = [&] { heard += "turns "; },
                                 .func_end = [&] { heard += "ends"; }}),
              0.1958, 1e-3);
  play.engine.tick(0.2);
  EXPECT_EQ(piece.x, 0);
  wait(0.197);
  EXPECT_NEAR(piece.x, 115, 1e-9);
  EXPECT_EQ(heard, "turns ");
  wait(0.2 + 0.259);
  EXPECT_EQ(piece.x, 100);
  EXPECT_EQ(heard, "turns ends");
}

TEST_F(Movements, PiecesFallOffTheBoardAndBackIntoTheirPlaces) {
  Object& piece = make("piece", 500, 400);
  piece.scaleX = -1;
  int fallen = 0, all = 0;
  const how::Fall fall{.v_x = 0, .v_y = -40, .func_end = [&] { ++fallen; }};
  anim.ObjsDrop({"piece", "gone"}, {.t_step_wait = 0.2, .func_end = [&] { ++all; }}, fall);
  const std::pair<double, double> path[]{{0.2, 400}, {0.05, 396}, {0.05, 396}, {0.05, 400}, {0.05, 408}};
  for (const auto& [seconds, y] : path) {
    play.engine.tick(seconds);
    EXPECT_NEAR(piece.y, y, 1e-6);
  }
  EXPECT_EQ(all, 0);
  play.settle();
  EXPECT_GT(piece.y, 1000);
  EXPECT_NEAR(piece.scaleX, -1.1, 1e-9);
  EXPECT_EQ(fallen, 1);
  EXPECT_EQ(all, 1);

  piece.y = 400;
  piece.scaleX = 1;
  piece.angle = 2;
  anim.ObjsDropWave({"piece"}, {}, {.reverse = true});
  play.engine.tick(0);
  EXPECT_LT(piece.y, -200) << "it comes from above";
  play.settle();
  EXPECT_EQ(Point({piece.x, piece.y}), Point({500, 400}));
  EXPECT_EQ(piece.scaleX, 1);
  EXPECT_EQ(piece.angle, 2);
}

TEST_F(Movements, AWaveReachesTheNearFirstAndEndsWithTheLast) {
  const Object &near = make("near", 512, 484), &far = make("far", 512, 884);
  game.stage["near"].opacity = game.stage["far"].opacity = 0;
  int ended = 0;
  anim.ObjsLightWave({"far", "gone", "near"}, true, {.func_end = [&] { ++ended; }});
  wait(0.1);
  wait(0.3);
  EXPECT_EQ(near.opacity, 1);
  EXPECT_EQ(far.opacity, 0);
  wait(0.1);
  EXPECT_EQ(ended, 0);
  wait(0.3);
  EXPECT_EQ(far.opacity, 1);
  EXPECT_EQ(ended, 1);
  anim.ObjsLightWave({}, true, {.func_end = [&] { ++ended; }});
  EXPECT_EQ(ended, 1);
  wait(0);
  EXPECT_EQ(ended, 2);
}

TEST_F(Movements, ACurlClosesIn) {
  const Keys curl = anim.Spiral({0, 0}, {100, 0});
  ASSERT_EQ(curl.size(), 21U);
  EXPECT_NEAR(curl[10].a, 150, 1e-9);
  EXPECT_NEAR(curl[10].b, 0, 1e-9);
  EXPECT_NEAR(curl[20].a, 100, 1e-9);
}

TEST_F(Movements, TouchingAThingLocksTheGameUntilItHasMoved) {
  make("bird").clips = {{"click", {0.5}}, {"idle", {1}}};
  anim.Need("bird", "click", "need_garins");
  EXPECT_TRUE(game.locks->any());
  wait(0.5);
  EXPECT_FALSE(game.locks->any());
  anim.Need("bird", "no such sequence");
  play.settle();
}

TEST_F(Movements, APoolHandsOutWhatCameBackLast) {
  auto pool = std::make_unique<ObjectPool>(game, "tiles");
  engine::Properties blue;
  blue.look = "slot";
  pool->obj_new("blue", Kind::Sprite, std::string(Stage::kRooms), blue);
  pool->obj_prepare("blue", 3);
  const Names three = pool->objs_get("blue", 3);
  EXPECT_EQ(three, Names({"pool_tiles_blue_3", "pool_tiles_blue_2", "pool_tiles_blue_1"}));
  EXPECT_EQ(game.stage[three[0]].look, "slot");
  pool->obj_put(three[1]);
  EXPECT_FALSE(game.stage.live(game.stage[three[1]]));
  EXPECT_EQ(pool->objs_get("blue", 2), Names({"pool_tiles_blue_4", "pool_tiles_blue_2"}));

  // One that was given back early, and is in use again, stays there when its time is over.
  const std::string spark = pool->obj_get("blue", 1);
  pool->obj_put(spark);
  EXPECT_EQ(pool->obj_get("blue"), spark);
  wait(1);
  EXPECT_TRUE(game.stage.live(game.stage[spark]));

  pool->obj_put(spark, 1);
  pool.reset();
  EXPECT_FALSE(game.stage.exists(spark));
  ObjectPool next(game, "tiles");
  next.obj_new("blue", Kind::Sprite, std::string(Stage::kRooms));
  EXPECT_EQ(next.obj_get("blue"), "pool_tiles_blue_1");
  wait(1);
}

TEST_F(Movements, SparksShowInsideWhatWasFoundAndAreUsedAgain) {
  make("lamp", 300, 200);
  const auto before = game.stage.count();
  anim.FxFind("lamp");
  const Names top = game.stage.children(Interface::kTop);
  ASSERT_EQ(top.size(), 1U);
  EXPECT_EQ(game.stage[top[0]].mask, "lamp");
  EXPECT_EQ(game.stage[top[0]].x, 300);
  wait(5);
  EXPECT_TRUE(game.stage.children(Interface::kTop).empty());
  anim.FxFind("lamp");
  EXPECT_EQ(game.stage.children(Interface::kTop), top);
  wait(5);
  EXPECT_EQ(game.stage.count(), before + 2) << "the pool and its one particle system";
}

}  // namespace
}  // namespace game
