#include "game/puzzles/glide_puzzle.h"

#include <array>
#include <numbers>

#include "game/core/game.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr std::array<std::pair<int, int>, 4> kWays{{{1, 0}, {0, -1}, {-1, 0}, {0, 1}}};  // as angles run
constexpr double kSpeed = 420;

PiecePuzzle::State find(const Names& map, char letter) {
  for (int row = 0; row < std::ssize(map); ++row)
    if (const std::size_t column = map[row].find(letter); column != std::string::npos)
      return {static_cast<int>(column), row};
  return {0, 0};
}

}  // namespace

GlidePuzzle::GlidePuzzle(Game& game, GlideRows rows)
    : PiecePuzzle(game, rows, find(rows.map, '@'), find(rows.map, 'X')), rows_(std::move(rows)) {}

bool GlidePuzzle::open(int column, int row) const {
  if (row < 0 || row >= std::ssize(rows_.map) || column < 0 || column >= std::ssize(rows_.map.front())) return false;
  return !rows_.drawings.contains(rows_.map[row][column]);
}

GlidePuzzle::State GlidePuzzle::pushed(int way) const {
  State at = now;
  const auto& [across, down] = kWays[way];
  while (open(at[0] + across, at[1] + down)) at = {at[0] + across, at[1] + down};
  return at;
}

void GlidePuzzle::sketch(const std::string& place, Point at) const {
  const Point size{rows_.cell, rows_.cell};
  sketchGround(place, at, {around(middle(0, 0), size)});
  for (int row = 0; row < std::ssize(rows_.map); ++row)
    for (int column = 0; column < std::ssize(rows_.map[row]); ++column)
      if (const auto drawing = rows_.drawings.find(rows_.map[row][column]); drawing != rows_.drawings.end())
        sketchPiece(rock(column, row), drawing->second, middle(column, row), size);
  sketchPiece(prefix + "goal", rows_.goal, middle(solution[0], solution[1]), size);
  sketchPiece(piece(1), rows_.glides, middle(start[0], start[1]), size).depth = 4;
  for (int way = 0; way < 4; ++way) {
    Object& arrow = sketchPiece(this->arrow(way), "sign_arrow", {}, {size.x * 0.8, size.y * 0.8});
    arrow.depth = 5;
    arrow.angle = way * std::numbers::pi / 2;
    arrow.visible = false;
  }
}

bool GlidePuzzle::possible(const State& state) const { return state.size() == 2 && open(state[0], state[1]); }

void GlidePuzzle::arrange(double seconds) {
  for (int way = 0; way < 4; ++way) game.stage[arrow(way)].visible = game.stage[arrow(way)].input = false;
  fly(piece(1), middle(now[0], now[1]), seconds);
  if (!solved()) game.timers->StartTimer(seconds, [this] { pointWays(); });
}

void GlidePuzzle::pointWays() {
  for (int row = 0; row < std::ssize(rows_.map); ++row)
    for (int column = 0; column < std::ssize(rows_.map[row]); ++column) {
      const char letter = rows_.map[row][column];
      const auto hidden = rows_.startled.find(letter);
      if (hidden == rows_.startled.end()) continue;
      const bool near = std::abs(column - now[0]) + std::abs(row - now[1]) == 1;
      game.stage[rock(column, row)].picture = "things/" + (near ? hidden->second : rows_.drawings.at(letter));
    }
  for (int way = 0; way < 4; ++way) {
    Object& arrow = game.stage[this->arrow(way)];
    const Point at = middle(now[0] + kWays[way].first, now[1] + kWays[way].second);
    arrow.x = at.x;
    arrow.y = at.y;
    arrow.visible = arrow.input = pushed(way) != now;
  }
}

void GlidePuzzle::bind() {
  for (int way = 0; way < 4; ++way)
    press(arrow(way), [this, way] {
      const State next = pushed(way);
      move(next, Len(middle(now[0], now[1]), middle(next[0], next[1])) / kSpeed);
    });
}

}  // namespace game
