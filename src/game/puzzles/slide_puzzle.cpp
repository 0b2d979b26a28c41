#include "game/puzzles/slide_puzzle.h"

#include <algorithm>

#include "game/core/game.h"

namespace game {

SlidePuzzle::SlidePuzzle(Game& game, SlideRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

void SlidePuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, around(rows_.places, rows_.size));
  for (std::size_t i = 0; i < rows_.ways.size(); ++i) {
    const auto& [from, to] = rows_.ways[i];
    Object& way = sketchFlat(prefix + "way_" + std::to_string(i + 1), {0.42, 0.3, 0.22}, {}, {0, 10});
    span(way, rows_.places[from - 1], rows_.places[to - 1]);
  }
  for (int i = 0; i < std::ssize(rows_.places); ++i) {
    const std::string ground = rows_.grounds.empty() ? "socket" : rows_.grounds[kind(rows_.solved[i])];
    sketchPiece(spot(i), ground, rows_.places[i], rows_.size);
  }
  const Point size{rows_.size.x * 0.82, rows_.size.y * 0.82};
  for (const int piece : rows_.start)
    if (piece != 0) sketchPiece(this->piece(piece), rows_.drawings[kind(piece) - 1], {}, size).depth = 4;
}

bool SlidePuzzle::possible(const State& state) const {
  return std::is_permutation(state.begin(), state.end(), start.begin(), start.end());
}

bool SlidePuzzle::solved() const {
  const auto alike = [this](int one, int other) { return kind(one) == kind(other); };
  return std::equal(now.begin(), now.end(), solution.begin(), alike);
}

void SlidePuzzle::arrange(double seconds) {
  for (int place = 0; place < std::ssize(now); ++place)
    if (now[place] != 0) fly(piece(now[place]), rows_.places[place], seconds);
}

void SlidePuzzle::bind() {
  for (const int piece : start)
    if (piece != 0) press(this->piece(piece), [this, piece] { click(piece); });
}

std::vector<int> SlidePuzzle::freeBeside(int place) const {
  std::vector<int> free;
  for (const auto& [from, to] : rows_.ways)
    for (const auto& [here, there] : {std::pair(from, to), std::pair(to, from)})
      if (here == place + 1 && now[there - 1] == 0) free.push_back(there - 1);
  return free;
}

void SlidePuzzle::click(int piece) {
  const bool again = selected_ == piece;
  letGo();
  if (again) return;
  const auto from = static_cast<int>(std::find(now.begin(), now.end(), piece) - now.begin());
  const std::vector<int> free = freeBeside(from);
  if (free.empty()) return refuse();
  if (free.size() == 1) return slide(from, free.front());
  selected_ = piece;
  sound("click");
  for (const int to : free) {
    const Action go = [this, from, to] { slide(from, to); };
    press(spot(to), go, 0.8);
  }
}

void SlidePuzzle::slide(int from, int to) {
  letGo();
  State next = now;
  std::swap(next[from], next[to]);
  move(next);
}

void SlidePuzzle::letGo() {
  if (std::exchange(selected_, 0) == 0) return;
  for (int place = 0; place < std::ssize(now); ++place) {
    game.stage[spot(place)].input = false;
    shine(spot(place), 0, 0.2);
  }
}

Names SlidePuzzle::shining() const {
  Names pieces;
  for (const int piece : now)
    if (piece != 0) pieces.push_back(this->piece(piece));
  return pieces;
}

}  // namespace game
