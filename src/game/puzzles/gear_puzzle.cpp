#include "game/puzzles/gear_puzzle.h"

#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/toolkit/geometry.h"

namespace game {

namespace {

constexpr double kTooth = 6;  // that wheels reach into each other
constexpr double kSecondsForRadius = 0.05;

Point sizeOf(double radius) { return {2 * radius + kTooth, 2 * radius + kTooth}; }

FitRows withSizes(FitRows fit, const std::vector<double>& radii) {
  for (std::size_t i = 0; i < radii.size(); ++i) fit.pieces[i].size = sizeOf(radii[i]);
  return fit;
}

}  // namespace

GearPuzzle::GearPuzzle(Game& game, GearRows rows)
    : FitPuzzle(game, withSizes(rows.fit, rows.radii)), gears_(std::move(rows)) {}

std::string GearPuzzle::object(int wheel) const {
  if (wheel == 0) return prefix + "drives";
  return wheel > std::ssize(now) ? prefix + "driven" : piece(wheel);
}

void GearPuzzle::sketch(const std::string& place, Point at) const {
  FitPuzzle::sketch(place, at);
  for (const int wheel : {0, static_cast<int>(now.size()) + 1}) {
    const GearRows::Wheel& fixed = wheel == 0 ? gears_.drives : gears_.driven;
    sketchPiece(object(wheel), "", fixed.at, sizeOf(fixed.radius));
    if (fixed.drawing.empty()) continue;
    sketchPiece(object(wheel) + "_top", fixed.drawing, {}, {1.5 * fixed.radius, 1.5 * fixed.radius});
    game.stage.attach(object(wheel) + "_top", object(wheel));
  }
  const std::vector<GearRows::Wheel> all = wheels(now);
  for (std::size_t i = 0; i < all.size(); ++i)
    game.stage[object(static_cast<int>(i))].picture =
        "things/wheel_of_" + std::to_string(static_cast<int>(all[i].radius));
}

std::vector<GearRows::Wheel> GearPuzzle::wheels(const State& state) const {
  std::vector<GearRows::Wheel> wheels{gears_.drives};
  for (std::size_t i = 0; i < state.size(); ++i)
    wheels.push_back(
        {state[i] == 0 ? Point{1e6 * static_cast<double>(i + 1)} : rows_.places[state[i] - 1], gears_.radii[i]});
  wheels.push_back(gears_.driven);
  return wheels;
}

bool GearPuzzle::fits(int piece, int place, const State& others) const {
  State next = others;
  next[piece] = place;
  const std::vector<GearRows::Wheel> wheels = this->wheels(next);
  const GearRows::Wheel& put = wheels[piece + 1];
  for (const GearRows::Wheel& other : wheels)
    if (&other != &put && Len(put.at, other.at) < put.radius + other.radius - kTooth) return false;
  return true;
}

std::vector<int> GearPuzzle::turning() const {
  const std::vector<GearRows::Wheel> wheels = this->wheels(now);
  std::vector<int> ways(wheels.size());
  ways[0] = 1;
  for (std::vector<std::size_t> turned{0}; !turned.empty();) {
    const std::size_t from = turned.back();
    turned.pop_back();
    for (std::size_t to = 0; to < wheels.size(); ++to) {
      const double gap = Len(wheels[from].at, wheels[to].at) - wheels[from].radius - wheels[to].radius;
      if (to == from || std::abs(gap) >= kTooth) continue;
      if (ways[to] == ways[from]) return std::vector<int>(wheels.size());  // they block each other
      if (ways[to] != 0) continue;
      ways[to] = -ways[from];
      turned.push_back(to);
    }
  }
  return ways;
}

bool GearPuzzle::solved() const { return turning().back() != 0; }

void GearPuzzle::arrange(double seconds) {
  FitPuzzle::arrange(seconds);
  const std::vector<int> ways = turning();
  const std::vector<GearRows::Wheel> wheels = this->wheels(now);
  for (int wheel = 0; wheel < std::ssize(ways); ++wheel) {
    const std::string name = object(wheel);
    game.motion.stop(name, Channel::Angle);
    const double from = game.stage[name].angle, round = ways[wheel] * 2 * std::numbers::pi;
    if (round != 0)
      game.motion.loop(name, Channel::Angle,
                       {{0, Even, from}, {wheels[wheel].radius * kSecondsForRadius, Even, from + round}});
  }
}

}  // namespace game
