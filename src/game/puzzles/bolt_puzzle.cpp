#include "game/puzzles/bolt_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/services/locks.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr Point kBar{46, 96}, kBolt{130, 26}, kNotch{34, 34}, kLamp{50, 50};
constexpr double kGap = 16;     // between the tip of a bolt, the bars and the lamps
constexpr double kSpeed = 300;  // of a bolt
constexpr engine::Colour kGroove{0.2, 0.16, 0.17};

std::vector<int> heights(const BoltRows& rows) {
  std::vector<int> state;
  for (const Point& bar : rows.bars) state.push_back(static_cast<int>(bar.y));
  return state;
}

std::vector<int> with(std::vector<int> heights, std::size_t lamps, int lit) {
  heights.insert(heights.end(), lamps, lit);
  return heights;
}

}  // namespace

// For whoever skips it, the bars stay where they are.
BoltPuzzle::BoltPuzzle(Game& game, BoltRows rows)
    : PiecePuzzle(game, rows, with(heights(rows), rows.bolts.size(), 0), with(heights(rows), rows.bolts.size(), 1)),
      rows_(std::move(rows)) {}

Point BoltPuzzle::restOf(std::size_t bolt) const {
  return {rows_.bars.front().x - (kBar.x + kBolt.x) / 2 - kGap, static_cast<double>(rows_.bolts[bolt])};
}

void BoltPuzzle::sketch(const std::string& place, Point at) const {
  const double right = rows_.bars.back().x + (kBar.x + kLamp.x) / 2 + kGap;
  std::vector<Rect> areas;
  for (const Point& bar : rows_.bars)
    for (const double end : {rows_.highest, rows_.lowest}) areas.push_back(around({bar.x, end}, kBar));
  for (std::size_t i = 0; i < rows_.bolts.size(); ++i) {
    areas.push_back(around(restOf(i), kBolt));
    areas.push_back(around({right, restOf(i).y}, kLamp));
  }
  sketchGround(place, at, areas);
  for (std::size_t i = 0; i < rows_.bars.size(); ++i) {
    const std::string bar = piece(static_cast<int>(i) + 1);
    sketchPiece(bar, "notched_bar", rows_.bars[i], kBar);
    Object& notch = game.stage.create(Kind::Sprite, bar + "_notch", bar);
    notch.picture = "things/notch";
    notch.width = kNotch.x;
    notch.height = kNotch.y;
    notch.depth = 1;
  }
  for (std::size_t i = 0; i < rows_.bolts.size(); ++i) {
    const double from = restOf(i).x, middle = (from + right) / 2;
    sketchFlat(prefix + "groove_" + std::to_string(i + 1), kGroove, {middle, restOf(i).y}, {right - from, 5});
    sketchPiece(bolt(i), "bolt", restOf(i), kBolt).depth = 4;
    sketchPiece(lamp(i), "lock_lamp_out", {right, restOf(i).y}, kLamp);
  }
}

bool BoltPuzzle::possible(const State& state) const {
  const auto bars = static_cast<std::ptrdiff_t>(rows_.bars.size());
  return state.size() == start.size() &&
         std::all_of(state.begin(), state.begin() + bars,
                     [&](int y) { return y >= rows_.highest && y <= rows_.lowest; }) &&
         std::all_of(state.begin() + bars, state.end(), [](int lit) { return lit == 0 || lit == 1; });
}

bool BoltPuzzle::solved() const {
  return std::all_of(now.begin() + static_cast<std::ptrdiff_t>(rows_.bars.size()), now.end(),
                     [](int lit) { return lit == 1; });
}

void BoltPuzzle::arrange(double seconds) {
  for (std::size_t i = 0; i < rows_.bars.size(); ++i)
    fly(piece(static_cast<int>(i) + 1), {rows_.bars[i].x, static_cast<double>(now[i])}, seconds);
  for (std::size_t i = 0; i < rows_.bars.size(); ++i) lightNotch(i, now[i]);
  for (std::size_t i = 0; i < rows_.bolts.size(); ++i) lightLamp(i, now[rows_.bars.size() + i] != 0);
}

void BoltPuzzle::lightNotch(std::size_t bar, double y) const {
  const bool on = std::ranges::any_of(rows_.bolts, [&](int bolt) { return std::abs(y - bolt) < rows_.play; });
  game.stage[piece(static_cast<int>(bar) + 1) + "_notch"].picture = on ? "things/notch_in_line" : "things/notch";
}

void BoltPuzzle::lightLamp(std::size_t number, bool on) const {
  game.stage[lamp(number)].picture = on ? "things/lock_lamp_lit" : "things/lock_lamp_out";
}

Names BoltPuzzle::shining() const {
  Names lamps;
  for (std::size_t i = 0; i < rows_.bolts.size(); ++i) lamps.push_back(lamp(i));
  return lamps;
}

void BoltPuzzle::bind() {
  for (std::size_t i = 0; i < rows_.bars.size(); ++i) {
    const std::string bar = piece(static_cast<int>(i) + 1);
    const auto dropped = [this, i, bar] {
      slide(i);
      now[i] = static_cast<int>(std::lround(game.stage[bar].y));
      moved();
    };
    drag(bar, dropped, [this, i] { slide(i); });
  }
  for (std::size_t i = 0; i < rows_.bolts.size(); ++i) press(bolt(i), [this, i] { push(i); });
}

void BoltPuzzle::slide(std::size_t bar) {
  Object& sliding = game.stage[piece(static_cast<int>(bar) + 1)];
  sliding.x = rows_.bars[bar].x;
  sliding.y = std::clamp(sliding.y, rows_.highest, rows_.lowest);
  lightNotch(bar, sliding.y);
}

void BoltPuzzle::push(std::size_t number) {
  const Point rest = restOf(number);
  std::size_t free = 0;
  while (free < rows_.bars.size() && std::abs(now[free] - rest.y) < rows_.play) ++free;
  const bool passes = free == rows_.bars.size();
  const double far = passes ? rows_.bars.back().x - rows_.bars.front().x + kBar.x + 2 * kGap
                            : rows_.bars[free].x - rows_.bars.front().x + kGap;
  const double seconds = far / kSpeed;
  game.locks->Lock(true);
  sound("move");
  game.motion.animate(
      bolt(number), Channel::Position,
      {{0, Even, rest.x, rest.y}, {seconds, Even, rest.x + far, rest.y}, {2 * seconds, Even, rest.x, rest.y}},
      [this] { moved(); });
  game.timers->StartTimer(seconds, [this, number, passes] {
    if (!passes) return refuse();
    sound("true");
    now[rows_.bars.size() + number] = 1;
    lightLamp(number, true);
  });
}

}  // namespace game
