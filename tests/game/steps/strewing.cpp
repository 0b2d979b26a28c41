#include "game/steps/objects/strewing.h"

#include <gtest/gtest.h>

namespace game {
namespace {

Rect around(const Strewing::Spot& spot, double share = 1) {
  const double side = share * spot.size;
  return {spot.middle.x - side / 2, spot.middle.y - side / 2, side, side};
}

double shared(const Rect& one, const Rect& other) {
  const double wide = std::min(one.left + one.width, other.left + other.width) - std::max(one.left, other.left);
  const double high = std::min(one.top + one.height, other.top + other.height) - std::max(one.top, other.top);
  return std::max(wide, 0.0) * std::max(high, 0.0);
}

TEST(Strewing, WhatIsWantedCanBeSeenAndReached) {
  const std::vector<Surface> place{hooks({0, 50}, {1000, 50}, 80, {"bat", "rope"}),
                                   heap({0, 300}, {1000, 300}, 300, 90)};
  const Rect seen{100, 0, 800, 640}, door{400, 300, 200, 200};
  const Names wanted{"bat", "cup", "key", "cup", "fish", "cup", "harp", "gem"};
  Strewing strewing("cellar", place, {seen}, {door}), again("cellar", place, {seen}, {door});

  std::vector<Rect> taken{door}, faces{door};
  for (const std::string& drawing : wanted) {
    const Strewing::Spot spot = strewing.take(drawing);
    EXPECT_EQ(spot.middle, again.take(drawing).middle) << "a place always looks the same";
    EXPECT_EQ(spot.middle.y < 200, drawing == "bat") << drawing << " hangs where such things hang";
    EXPECT_GT(shared(around(spot), seen), 0.9 * spot.size * spot.size) << drawing;
    for (const Rect& other : taken) EXPECT_EQ(shared(around(spot), other), 0) << drawing;
    taken.push_back(around(spot));
    faces.push_back(around(spot, 0.3));
  }
  EXPECT_FALSE(strewing.isFull());

  const auto others = strewing.fill({"tin", "boot", "crate"}, wanted);
  EXPECT_GT(others.size(), 30u);
  std::map<std::string, int> onHooks;
  for (const Strewing::Other& other : others) {
    EXPECT_EQ(std::ranges::count(wanted, other.drawing), 0) << other.drawing << " would be taken for what is wanted";
    if (other.middle.y < 200) EXPECT_LE(++onHooks[other.drawing], 2) << other.drawing;
    for (const Rect& face : faces)
      EXPECT_TRUE(!other.before || shared(around(other, 0.8), face) == 0) << other.drawing << " hides too much";
  }
}

}  // namespace
}  // namespace game
