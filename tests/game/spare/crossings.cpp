#include "game/spare/crossings.h"

#include <gtest/gtest.h>

namespace game {
namespace {

void expectAt(const std::optional<Point>& found, const std::optional<Point>& expected) {
  ASSERT_EQ(found.has_value(), expected.has_value());
  if (!found) return;
  EXPECT_NEAR(found->x, expected->x, 1e-6);
  EXPECT_NEAR(found->y, expected->y, 1e-6);
}

TEST(Crossings, APointHasItsNearestOnALine) {
  expectAt(NormalFromDotToLine({5, 0}, {{0, 5}, {10, 5}}, true), Point{5, 5});
  expectAt(NormalFromDotToLine({20, 0}, {{0, 5}, {10, 5}}, true), {});
  expectAt(NormalFromDotToLine({20, 0}, {{0, 5}, {10, 5}}, false), Point{20, 5});
}

TEST(Crossings, ALineMeetsACircleOfRadius50At100100) {
  const struct {
    Segment line;
    std::optional<Point> first, second;
  } cases[]{
      {{{0, 130}, {200, 130}}, Point{60, 130}, Point{140, 130}},
      {{{200, 130}, {0, 130}}, Point{140, 130}, Point{60, 130}},
      {{{0, 100}, {200, 100}}, Point{50, 100}, Point{150, 100}},
      {{{0, 130}, {110, 130}}, Point{60, 130}, Point{140, 130}},  // ends inside
      {{{0, 130}, {90, 130}}, {}, {}},                            // ends before it is closest
      {{{0, 160}, {200, 160}}, {}, {}},
      {{{90, 100}, {110, 100}}, {}, {}},  // lies inside
  };
  for (const auto& [line, first, second] : cases) {
    SCOPED_TRACE(std::to_string(line.from.x) + " to " + std::to_string(line.to.x));
    const auto met = LineWithCircle(line, {100, 100}, 50);
    expectAt(met ? std::optional(met->first) : std::nullopt, first);
    expectAt(met ? std::optional(met->second) : std::nullopt, second);
  }
}

TEST(Crossings, ALineMeetsTheBorderOfAField) {
  const std::vector<Point> field{{-100, -100}, {1486, -100}, {1486, 868}, {-100, 868}};
  expectAt(LineWithPolygon({{500, 400}, {500, -5000}}, field, false), Point{500, -100});
  expectAt(LineWithPolygon({{500, 400}, {500, 500}}, field, true), {});
  const Segment through{{500, 5000}, {500, -5000}};
  expectAt(LineWithPolygon(through, field, false), Point{500, -100});
  expectAt(LineWithPolygon(through, field, true), Point{500, 868});
}

}  // namespace
}  // namespace game
