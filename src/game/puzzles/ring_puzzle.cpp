#include "game/puzzles/ring_puzzle.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "game/core/game.h"

namespace game {

namespace {

constexpr double kOuter = 1.62;  // against the radius of the inner ring
constexpr double kTurn = 2 * std::numbers::pi;

PiecePuzzle::State rings(std::vector<int> inner, const std::vector<int>& outer) {
  inner.insert(inner.end(), outer.begin(), outer.end());
  inner.push_back(0);
  return inner;
}

std::vector<int> inOrder(std::size_t count) {
  std::vector<int> signs(count);
  std::iota(signs.begin(), signs.end(), 1);
  return signs;
}

}  // namespace

RingPuzzle::RingPuzzle(Game& game, RingRows rows)
    : PiecePuzzle(game, rows, rings(std::vector<int>(rows.signs.size()), rows.outer),
                  rings(inOrder(rows.signs.size()), std::vector<int>(rows.signs.size()))),
      rows_(std::move(rows)) {}

int RingPuzzle::placeOf(int sign) const { return static_cast<int>(std::ranges::find(now, sign) - now.begin()); }

double RingPuzzle::angle(int place) const { return kTurn / 4 - place * kTurn / count(); }

Point RingPuzzle::at(double radius, double angle) const {
  return {radius * std::cos(angle), -radius * std::sin(angle)};
}

void RingPuzzle::sketch(const std::string& place, Point middle) const {
  const double outer = rows_.radius * kOuter, whole = 2 * outer + rows_.size;
  sketchGround(place, middle, {around(Point{}, {whole + 150, whole})});
  const auto disc = [this](const std::string& object, const std::string& drawing, double radius) -> Object& {
    Object& made = sketchPiece(object, drawing, {}, {2 * radius, 2 * radius});
    made.depth = 1;
    return made;
  };
  disc(prefix + "ground", "disc", outer + rows_.size / 2 + 4);
  Object& inner = disc(ring(), "disc", rows_.radius + rows_.size / 2 + 4);
  inner.depth = 1.5;
  for (int i = 0; i < count(); ++i) {
    // A hollow in its shape turns together with the ring.
    Object& mark = sketchPiece(prefix + "mark_" + std::to_string(i + 1), rows_.signs[i], at(rows_.radius, angle(i)),
                               {rows_.size * 1.1, rows_.size * 1.1});
    mark.tint = {0.2, 0.16, 0.18};
    game.stage.attach(mark.name, ring());
    const auto home = std::ranges::find(rows_.outer, i + 1) - rows_.outer.begin();
    sketchPiece(piece(i + 1), rows_.signs[i], at(outer, angle(static_cast<int>(home))), {rows_.size, rows_.size})
        .depth = 3;
  }
  const double beside = outer + rows_.size / 2 + 40;
  for (const auto& [button, side] : {std::pair{rows_.forth, -1.0}, std::pair{rows_.back, 1.0}})
    sketchPiece(button, "turn", {side * beside, 0}, {56, 56}).scaleX = side;
}

bool RingPuzzle::possible(const State& state) const {
  if (state.size() != start.size() || state.back() < 0 || state.back() >= count()) return false;
  return std::is_permutation(state.begin(), state.end() - 1, start.begin());
}

void RingPuzzle::arrange(double seconds) {
  const double turned = now.back() * kTurn / count();
  turn(ring(), turned, seconds);
  polar_.resize(rows_.signs.size());
  for (int sign = 1; sign <= count(); ++sign) {
    const int place = placeOf(sign);
    const bool inside = place < count();
    const Point to{inside ? rows_.radius : rows_.radius * kOuter, angle(place % count()) + (inside ? turned : 0)};
    Point from = seconds > 0 ? polar_[sign - 1] : to;
    from.y = to.y + std::remainder(from.y - to.y, kTurn);  // the shorter way round
    polar_[sign - 1] = to;
    // Around the middle, not straight across.
    Keys way;
    for (const double part : {0.0, 0.25, 0.5, 0.75, 1.0}) {
      const Point point = at(std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part));
      way.push_back({part * seconds, Even, point.x, point.y});
    }
    if (seconds > 0) game.motion.animate(piece(sign), Channel::Position, way);
    else fly(piece(sign), at(to.x, to.y), 0);
    turn(piece(sign), inside ? turned : 0, seconds);
    glow(piece(sign), place == sign - 1 ? 0.45 : 0, seconds + 0.2);
  }
}

void RingPuzzle::bind() {
  pressButton(rows_.forth, [this] { rotate(1); });
  pressButton(rows_.back, [this] { rotate(-1); });
  for (int sign = 1; sign <= count(); ++sign)
    press(
        piece(sign), [this, sign] { cross(sign); }, [this, sign] { return now[across(sign)] == 0; });
}

void RingPuzzle::rotate(int way) {
  State next = now;
  next.back() = (next.back() + way + count()) % count();
  move(next, 0.5);
}

int RingPuzzle::across(int sign) const {
  const int place = placeOf(sign), turned = now.back();
  return place < count() ? count() + (place - turned + count()) % count() : (place + turned) % count();
}

void RingPuzzle::cross(int sign) {
  State next = now;
  std::swap(next[placeOf(sign)], next[across(sign)]);
  move(next, 0.5);
}

}  // namespace game
