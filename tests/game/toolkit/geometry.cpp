#include "game/toolkit/geometry.h"

#include <gtest/gtest.h>

#include <numbers>

namespace game {
namespace {

constexpr double kPi = std::numbers::pi;

void expectAt(const std::optional<Point>& found, const std::optional<Point>& expected) {
  ASSERT_EQ(found.has_value(), expected.has_value());
  if (!found) return;
  EXPECT_NEAR(found->x, expected->x, 1e-6);
  EXPECT_NEAR(found->y, expected->y, 1e-6);
}

TEST(Geometry, DirectionsRunCounterClockwiseOnTheScreen) {
  const std::tuple<Point, double> cases[]{
      {{10, 0}, 2 * kPi}, {{0, -10}, kPi / 2}, {{-10, 0}, kPi}, {{0, 10}, 3 * kPi / 2}, {{10, 10}, 7 * kPi / 4}};
  for (const auto& [to, ang] : cases) EXPECT_NEAR(AngGip({0, 0}, to).ang, ang, 1e-9) << to.x << ", " << to.y;
  EXPECT_EQ(AngGip({3, 4}, {3, 4}).ang, 0);
}

TEST(Geometry, TurnsTakeTheShortWay) {
  EXPECT_NEAR(AngNorm(-kPi / 2), 3 * kPi / 2, 1e-9);
  EXPECT_NEAR(AngNorm(7), 7 - 2 * kPi, 1e-9);
  EXPECT_NEAR(AngCloser(0.1, 6.2), 0.1 + 2 * kPi, 1e-9);
  EXPECT_NEAR(AngCloser(6.2, 0.1), 6.2 - 2 * kPi, 1e-9);
  EXPECT_EQ(AngCloser(0, kPi), 0);
}

TEST(Geometry, LinesMeet) {
  const struct {
    Segment one, other;
    std::optional<Point> drawn, endless;
  } cases[]{
      {{{0, 0}, {10, 10}}, {{0, 10}, {10, 0}}, Point{5, 5}, Point{5, 5}},
      {{{0, 0}, {4, 4}}, {{6, 0}, {10, -4}}, {}, Point{3, 3}},
      {{{0, 0}, {0.3, 0.1}}, {{0.3, 0.1}, {0.3, 5}}, Point{0.3, 0.1}, Point{0.3, 0.1}},  // touching ends
      {{{1, 0}, {1, 9}}, {{2, 0}, {2, 9}}, {}, {}},
      {{{0, 0}, {0.1, 0.3}}, {{0, 1}, {0.2, 1.6}}, {}, {}},  // parallel, and not exactly so in numbers
      {{{1, 1}, {1, 1}}, {{0, 0}, {2, 2}}, {}, {}},
  };
  for (const auto& [one, other, drawn, endless] : cases) {
    SCOPED_TRACE(one.to.x);
    expectAt(LineWithLine(one, other, true), drawn);
    expectAt(LineWithLine(one, other, false), endless);
  }
}

}  // namespace
}  // namespace game
