#include "game/puzzles/flow_puzzle.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <numbers>
#include <numeric>

#include "game/core/game.h"

namespace game {

namespace {

const std::string kSides = "NESW";
constexpr std::array<Point, 4> kTo{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
constexpr double kStep = 0.03;  // that the stream takes from one side to the next

int opposite(int side) { return (side + 2) % 4; }

PiecePuzzle::State digits(const Names& lines) {
  PiecePuzzle::State numbers;
  for (const char digit : std::accumulate(lines.begin(), lines.end(), std::string())) numbers.push_back(digit - '0');
  return numbers;
}

}  // namespace

FlowPuzzle::FlowPuzzle(Game& game, FlowRows rows)
    : PiecePuzzle(game, rows, digits(rows.turns), digits(rows.solved)), rows_(std::move(rows)) {}

const FlowRows::Tile& FlowPuzzle::tile(int cell) const {
  static const FlowRows::Tile kNothing;
  const auto found = rows_.tiles.find(rows_.map[cell / columns()][cell % columns()]);
  return found == rows_.tiles.end() ? kNothing : found->second;
}

int FlowPuzzle::beside(int cell, int side) const {
  const int column = cell % columns() + static_cast<int>(kTo[side].x),
            row = cell / columns() + static_cast<int>(kTo[side].y);
  if (column < 0 || column >= columns() || row < 0 || row >= std::ssize(rows_.map)) return -1;
  return row * columns() + column;
}

std::string FlowPuzzle::stream(int cell, int side) const {
  return prefix + "stream_" + std::to_string(cell + 1) + "_" + kSides[side];
}

void FlowPuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, {around(middle(0), {rows_.cell, rows_.cell})});
  for (int cell = 0; cell < std::ssize(now); ++cell) {
    if (!tile(cell).drawing.empty()) {
      Object& there = sketchPiece(piece(cell + 1), tile(cell).drawing, middle(cell), {rows_.cell, rows_.cell});
      if (tile(cell).role != FlowRows::Tile::Leads) there.depth = 4;  // the stream comes out of it, or ends in it
    }
    for (int side = 0; side < 4; ++side) {
      const Point from = middle(cell);
      const double far = rows_.cell / 4 - rows_.width / 4, length = rows_.cell / 2 + rows_.width / 2;
      const bool upright = side % 2 == 0;
      Object& stream =
          sketchFlat(this->stream(cell, side), rows_.colour, {from.x + kTo[side].x * far, from.y + kTo[side].y * far},
                     {upright ? rows_.width : length, upright ? length : rows_.width});
      stream.depth = 3;
      stream.visible = false;
    }
  }
}

FlowPuzzle::Flow FlowPuzzle::flow() const {
  Flow reached;
  std::deque<std::pair<int, int>> leaving;
  // The sides that a tile joins, as it is turned now.
  const auto sides = [this](int cell, const std::string& join) {
    std::vector<int> turned;
    for (const char side : join) turned.push_back((static_cast<int>(kSides.find(side)) + now[cell]) % 4);
    return turned;
  };
  for (int cell = 0; cell < std::ssize(now); ++cell)
    if (tile(cell).role == FlowRows::Tile::Source)
      for (const std::string& join : tile(cell).joins) leaving.push_back({cell, sides(cell, join).front()});
  for (const auto& source : leaving) reached[source] = 0;
  for (; !leaving.empty(); leaving.pop_front()) {
    const auto [cell, side] = leaving.front();
    const int next = beside(cell, side), entered = opposite(side), steps = reached[leaving.front()] + 1;
    if (next < 0) continue;
    for (const std::string& join : tile(next).joins) {
      const std::vector<int> joined = sides(next, join);
      if (tile(next).role == FlowRows::Tile::Source || std::ranges::count(joined, entered) == 0) continue;
      reached.try_emplace({next, entered}, steps);
      for (const int out : joined)
        if (out != entered && reached.try_emplace({next, out}, steps + 1).second) leaving.push_back({next, out});
    }
  }
  return reached;
}

bool FlowPuzzle::possible(const State& state) const {
  if (state.size() != start.size()) return false;
  for (int cell = 0; cell < std::ssize(state); ++cell)
    if (state[cell] < 0 || state[cell] > 3 || (!tile(cell).turns && state[cell] != start[cell])) return false;
  return true;
}

bool FlowPuzzle::reaches(const Flow& flow, int cell) {
  const auto side = flow.lower_bound({cell, 0});
  return side != flow.end() && side->first.first == cell;
}

bool FlowPuzzle::solved() const {
  const Flow reached = flow();
  for (int cell = 0; cell < std::ssize(now); ++cell)
    if (tile(cell).role == FlowRows::Tile::Goal && !reaches(reached, cell)) return false;
  return true;
}

void FlowPuzzle::arrange(double seconds) {
  for (int cell = 0; cell < std::ssize(now); ++cell) turn(piece(cell + 1), -now[cell] * std::numbers::pi / 2, seconds);
  const Flow reached = flow();
  int dry = std::numeric_limits<int>::max();  // the stream flows on from where it has come to
  for (const auto& [at, steps] : reached) {
    const Object& part = game.stage[stream(at.first, at.second)];
    if (!part.visible || part.opacity < 1) dry = std::min(dry, steps);
  }
  flows_ = 0;
  for (const auto& [at, steps] : reached)
    if (tile(at.first).role == FlowRows::Tile::Goal) flows_ = std::max(flows_, (steps - dry) * kStep);
  for (int cell = 0; cell < std::ssize(now); ++cell) {
    const bool content = reaches(reached, cell);
    for (int side = 0; side < 4; ++side) {
      const auto found = reached.find({cell, side});
      Object& stream = game.stage[this->stream(cell, side)];
      if (stream.visible == (found != reached.end())) continue;  // it may still be on its way
      // It dries at once, and comes when the tile has turned.
      stream.visible = !stream.visible;
      if (!stream.visible) {
        game.motion.stop(stream.name, Channel::Opacity);
        if (!content) please(cell, false);
        continue;
      }
      const double begins = seconds + (found->second - dry) * kStep;
      game.motion.animate(stream.name, Channel::Opacity, {{0, Even, 0}, {begins, Even, 0}, {begins + 0.1, Even, 1}},
                          [this, cell] { please(cell, true); });
    }
  }
}

void FlowPuzzle::please(int cell, bool content) {
  if (tile(cell).role != FlowRows::Tile::Goal) return;
  glow(piece(cell + 1), content ? 0.6 : 0, 0.3);
  if (const std::string& then = tile(cell).reached; !then.empty())
    game.stage[piece(cell + 1)].picture = "things/" + (content ? then : tile(cell).drawing);
}

void FlowPuzzle::bind() {
  for (int cell = 0; cell < std::ssize(now); ++cell)
    if (tile(cell).turns)
      press(piece(cell + 1), [this, cell] {
        State next = now;
        next[cell] = (next[cell] + 1) % 4;
        move(next, 0.2);
      });
}

Names FlowPuzzle::shining() const {
  Names goals;
  for (int cell = 0; cell < std::ssize(now); ++cell)
    if (tile(cell).role == FlowRows::Tile::Goal) goals.push_back(piece(cell + 1));
  return goals;
}

}  // namespace game
