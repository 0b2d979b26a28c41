#include "game/puzzles/trace_puzzle.h"

#include <algorithm>

#include "game/core/game.h"

namespace game {

namespace {
constexpr engine::Colour kUnseen{0.5, 0.42, 0.34}, kWalked{0.85, 0.35, 0.2};
}

TracePuzzle::TracePuzzle(Game& game, TraceRows rows)
    : PiecePuzzle(game, rows, {rows.solved.front()}, rows.solved), rows_(std::move(rows)) {}

void TracePuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, aroundAll(rows_.places, rows_.size));
  for (int i = 0; i < std::ssize(rows_.ways); ++i)
    span(sketchFlat(way(i), kUnseen, {}, {0, 8}), rows_.places[rows_.ways[i].first - 1],
         rows_.places[rows_.ways[i].second - 1]);
  for (int i = 0; i < std::ssize(rows_.places); ++i)
    sketchPiece(piece(i + 1), rows_.waiting, rows_.places[i], rows_.size);
  sketchPiece(prefix + "walker", rows_.walker, {}, rows_.size).depth = 5;
}

int TracePuzzle::wayBetween(int one, int other) const {
  const auto joins = [=](const std::pair<int, int>& way) {
    return way == std::pair(one, other) || way == std::pair(other, one);
  };
  const auto way = std::ranges::find_if(rows_.ways, joins);
  return way == rows_.ways.end() ? -1 : static_cast<int>(way - rows_.ways.begin());
}

bool TracePuzzle::possible(const State& state) const {
  if (state.empty() || state.front() != start.front()) return false;
  for (std::size_t i = 1; i < state.size(); ++i)
    if (wayBetween(state[i - 1], state[i]) < 0 ||
        std::find(state.begin(), state.begin() + i, state[i]) != state.begin() + i)
      return false;
  return true;
}

bool TracePuzzle::solved() const {
  return now.size() == rows_.places.size() && (rows_.goal.empty() || now.back() == solution.back());
}

void TracePuzzle::arrange(double seconds) {
  for (int i = 1; i <= std::ssize(rows_.places); ++i) {
    const bool seen = std::ranges::count(now, i) > 0, goal = i == solution.back() && !rows_.goal.empty(),
               last = now.size() + 1 == rows_.places.size() && !rows_.last.empty();
    game.stage[piece(i)].picture = "things/" + (goal   ? rows_.goal
                                                : seen ? rows_.seen
                                                : last ? rows_.last
                                                       : rows_.waiting);
    game.motion.stop(piece(i), Channel::Opacity);
    game.stage[piece(i)].opacity = 1;
    if (!seen && !goal && isDeadEnd(i))
      game.motion.loop(piece(i), Channel::Opacity,
                       {{0, Even, 1}, {0.12, Even, 0.55}, {0.2, Even, 0.9}, {0.45, Even, 0.4}, {0.7, Even, 1}});
  }
  for (int i = 0; i < std::ssize(rows_.ways); ++i) game.stage[way(i)].tint = kUnseen;
  for (std::size_t i = 1; i < now.size(); ++i) game.stage[way(wayBetween(now[i - 1], now[i]))].tint = kWalked;
  fly(prefix + "walker", rows_.places[now.back() - 1], seconds);
}

bool TracePuzzle::isDeadEnd(int place) const {
  if (rows_.goal.empty()) return false;
  if (std::ranges::count(now, solution.back()) > 0) return true;  // the end was reached too early
  const auto open = [&](const std::pair<int, int>& way) {
    const int other = way.first == place ? way.second : way.second == place ? way.first : 0;
    return other != 0 && (other == now.back() || std::ranges::count(now, other) == 0);
  };
  return std::ranges::count_if(rows_.ways, open) < 2;
}

void TracePuzzle::bind() {
  for (int i = 1; i <= std::ssize(rows_.places); ++i)
    press(
        piece(i), [this, i] { click(i); },
        [this, i] { return std::ranges::count(now, i) > 0 || wayBetween(now.back(), i) >= 0; });
}

void TracePuzzle::click(int place) {
  if (place == now.back()) return;
  State next = now;
  const auto before = std::ranges::find(next, place);
  if (before != next.end()) next.erase(before + 1, next.end());
  else next.push_back(place);
  move(next, 0.2);
}

}  // namespace game
