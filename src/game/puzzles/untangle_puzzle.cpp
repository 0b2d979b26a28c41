#include "game/puzzles/untangle_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr engine::Colour kFree{0.95, 0.76, 0.3}, kCrossed{0.62, 0.16, 0.2};
}

UntanglePuzzle::UntanglePuzzle(Game& game, UntangleRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

void UntanglePuzzle::sketch(const std::string& place, Point at) const {
  constexpr Point pin{46, 46};
  sketchGround(place, at, {around(Point{}, {rows_.size.x + pin.x, rows_.size.y + pin.y})});
  if (!rows_.bound.empty()) sketchPiece(held(), rows_.bound, {}, {110, 130}).depth = 0.5;
  for (int i = 0; i < std::ssize(rows_.threads); ++i) sketchFlat(thread(i), kCrossed, {}, {0, 5});
  for (const std::string& pinned : pieces(start.size() / 2)) sketchPiece(pinned, rows_.drawing, {}, pin);
}

bool UntanglePuzzle::possible(const State& state) const {
  if (state.size() != start.size()) return false;
  for (std::size_t i = 0; i < state.size(); ++i)
    if (std::abs(state[i]) > (i % 2 == 0 ? rows_.size.x : rows_.size.y) / 2) return false;
  return true;
}

bool UntanglePuzzle::crossed(int thread, const std::vector<Point>& pins) const {
  const auto line = [&](const std::pair<int, int>& ends) {
    return Segment{pins[ends.first - 1], pins[ends.second - 1]};
  };
  const std::pair<int, int>& one = rows_.threads[thread];
  const auto holds = [&](int pin) { return one.first == pin || one.second == pin; };
  return std::ranges::any_of(rows_.threads, [&](const std::pair<int, int>& other) {
    const bool joined = holds(other.first) || holds(other.second);
    return !joined && LineWithLine(line(one), line(other), true);
  });
}

bool UntanglePuzzle::solved() const {
  std::vector<Point> pins;
  for (std::size_t i = 0; i < now.size(); i += 2) pins.push_back({1.0 * now[i], 1.0 * now[i + 1]});
  for (int i = 0; i < std::ssize(rows_.threads); ++i)
    if (crossed(i, pins)) return false;
  return true;
}

void UntanglePuzzle::arrange(double seconds) {
  for (int pin = 0; pin < std::ssize(now) / 2; ++pin)
    fly(piece(pin + 1), {static_cast<double>(now[2 * pin]), static_cast<double>(now[2 * pin + 1])}, seconds);
  draw();
}

void UntanglePuzzle::draw() {
  std::vector<Point> pins;
  bool moving = false;
  for (const std::string& pin : pieces(now.size() / 2)) {
    pins.push_back({game.stage[pin].x, game.stage[pin].y});
    moving = moving || game.motion.running(pin, Channel::Position);
  }
  bool free = true;
  for (int i = 0; i < std::ssize(rows_.threads); ++i) {
    span(game.stage[thread(i)], pins[rows_.threads[i].first - 1], pins[rows_.threads[i].second - 1]);
    const bool crossed = this->crossed(i, pins);
    game.stage[thread(i)].tint = crossed ? kCrossed : kFree;
    free = free && !crossed;
  }
  if (!rows_.bound.empty()) game.stage[held()].picture = "things/" + (free ? rows_.freed : rows_.bound);
  if (moving) game.timers->StartTimer(0, [this] { draw(); });
}

void UntanglePuzzle::bind() {
  for (int pin = 0; pin < std::ssize(now) / 2; ++pin)
    drag(
        piece(pin + 1), [this, pin] { drop(pin); }, [this] { draw(); });
}

void UntanglePuzzle::drop(int pin) {
  const Object& dropped = game.stage[piece(pin + 1)];
  const auto within = [](double at, double size) { return static_cast<int>(std::clamp(at, -size / 2, size / 2)); };
  State next = now;
  next[2 * pin] = within(dropped.x, rows_.size.x);
  next[2 * pin + 1] = within(dropped.y, rows_.size.y);
  move(next, 0.1);
}

}  // namespace game
