#include "game/puzzles/chain_puzzle.h"

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <numbers>

#include "game/core/game.h"

namespace game {

namespace {

constexpr std::size_t kReach = 4;  // cells that a quick hand may leave out

bool besides(int one, int other, int columns) {
  return std::abs(one % columns - other % columns) + std::abs(one / columns - other / columns) == 1;
}

// The cells of a chain from one end to the other.
std::vector<int> cellsOf(const Names& map, char chain) {
  const int columns = static_cast<int>(map.front().size());
  std::vector<int> left, cells;
  for (int cell = 0; cell < columns * std::ssize(map); ++cell)
    if (map[cell / columns][cell % columns] == chain) left.push_back(cell);
  const auto neighbours = [&](int cell) {
    return std::ranges::count_if(left, [&](int other) { return besides(cell, other, columns); });
  };
  auto next = std::ranges::find_if(left, [&](int cell) { return neighbours(cell) < 2; });
  while (next != left.end()) {
    cells.push_back(*next);
    left.erase(next);
    next = std::ranges::find_if(left, [&](int cell) { return besides(cells.back(), cell, columns); });
  }
  return cells;
}

PiecePuzzle::State lay(const ChainRows& rows, bool won) {
  PiecePuzzle::State links;
  for (const char chain : rows.chains) {
    const std::vector<int> cells = cellsOf(won && chain == rows.chains.front() ? rows.solved : rows.map, chain);
    links.insert(links.end(), cells.begin(), cells.end());
  }
  return links;
}

}  // namespace

ChainPuzzle::ChainPuzzle(Game& game, ChainRows rows)
    : PiecePuzzle(game, rows, lay(rows, false), lay(rows, true)), rows_(std::move(rows)) {
  for (const char chain : rows_.chains) lengths_.push_back(static_cast<int>(cellsOf(rows_.map, chain).size()));
}

void ChainPuzzle::sketch(const std::string& place, Point at) const {
  const Point size{rows_.cell, rows_.cell};
  sketchGround(place, at, {around(middle(0), size)});
  int number = 0;
  for (std::size_t chain = 0; chain < lengths_.size(); ++chain)
    for (int link = 0; link < lengths_[chain]; ++link) {
      const bool end = link == 0 || link + 1 == lengths_[chain];
      Object& ring = sketchPiece(piece(++number), end ? "eyelet" : "bend_of_a_lace", {}, size);
      ring.tint = rows_.colours[chain];
      ring.depth = 5;
      if (end) game.stage[ring.name + "_focus"].picture = "things/shining_rim";
      if (link == 0) continue;
      // All edges lie below all strands, so that a bend is one piece.
      for (const bool edge : {true, false}) {
        const double thick = rows_.cell * (edge ? 0.79 : 0.68);
        Object& strand = sketchPiece(this->strand(number, edge), edge ? "edge_of_a_lace" : "strand_of_a_lace", {},
                                     {rows_.cell + thick, thick});
        strand.depth = edge ? 3 : 4;
        if (!edge) strand.tint = rows_.colours[chain];
      }
    }
}

bool ChainPuzzle::touch(int one, int other) const { return besides(one, other, columns()); }

bool ChainPuzzle::isFree(int cell) const {
  return rows_.map[cell / columns()][cell % columns()] != '#' && std::ranges::count(now, cell) == 0;
}

bool ChainPuzzle::possible(const State& state) const {
  if (state.size() != start.size()) return false;
  for (const int cell : state)
    if (cell < 0 || cell >= columns() * std::ssize(rows_.map) || rows_.map[cell / columns()][cell % columns()] == '#' ||
        std::ranges::count(state, cell) > 1)
      return false;
  int link = 0;
  for (const int length : lengths_) {
    for (int i = 1; i < length; ++i)
      if (!touch(state[link + i - 1], state[link + i])) return false;
    link += length;
  }
  return true;
}

bool ChainPuzzle::solved() const {
  return std::is_permutation(now.begin(), now.begin() + lengths_.front(), solution.begin());
}

void ChainPuzzle::arrange(double seconds) {
  for (int link = 0; link < std::ssize(now); ++link) {
    const Point to = middle(now[link]);
    fly(piece(link + 1), to, seconds);
    for (const std::string& strand : {this->strand(link + 1, true), this->strand(link + 1, false)}) {
      if (!game.stage.exists(strand)) continue;
      const Point before = middle(now[link - 1]);
      fly(strand, {(to.x + before.x) / 2, (to.y + before.y) / 2}, seconds);
      game.stage[strand].angle = to.x == before.x ? std::numbers::pi / 2 : 0;
    }
  }
  lightEnds();
}

void ChainPuzzle::lightEnds() {
  int first = 0;
  for (const int length : lengths_) {
    for (const int end : {first, first + length - 1}) {
      bool moves = false;
      for (int cell = 0; cell < columns() * std::ssize(rows_.map); ++cell)
        moves = moves || (touch(now[end], cell) && isFree(cell));
      glow(piece(end + 1), moves ? 1 : 0, 0.2);
    }
    first += length;
  }
}

void ChainPuzzle::bind() {
  int first = 0;
  for (const int length : lengths_) {
    for (const bool byLast : {false, true}) {
      const int end = byLast ? first + length - 1 : first;
      drag(
          piece(end + 1),
          [this] {
            arrange(0);
            moved();
          },
          [this, first, length, byLast] { pull(first, length, byLast); });
    }
    first += length;
  }
}

void ChainPuzzle::pull(int first, int length, bool byLast) {
  const Point at = game.stage.fromField(board, game.platform.input.pointer());
  const int held = byLast ? first + length - 1 : first;
  for (int cell = 0; cell < columns() * std::ssize(rows_.map); ++cell) {
    const Point there = middle(cell);
    if (std::max(std::abs(at.x - there.x), std::abs(at.y - there.y)) > rows_.cell / 2) continue;
    std::vector<int> steps = way(now[held], cell);
    for (; !steps.empty(); steps.pop_back()) {
      const auto begin = now.begin() + first, end = begin + length;
      if (byLast) std::rotate(begin, begin + 1, end);
      else std::rotate(begin, end - 1, end);
      now[held] = steps.back();
      sound("move");
    }
  }
  arrange(0);
  if (!solved()) return;
  const Handler drop = game.stage[piece(held + 1)].onDrop;  // the last link has arrived, whoever still holds it
  drop();
}

std::vector<int> ChainPuzzle::way(int from, int to) const {
  std::deque<std::vector<int>> ways{{from}};  // each stays in its place while others come
  for (std::size_t i = 0; i < ways.size(); ++i) {
    const std::vector<int>& here = ways[i];
    if (here.back() == to) return {here.rbegin(), here.rend() - 1};
    if (here.size() > kReach) continue;
    for (int cell = 0; cell < columns() * std::ssize(rows_.map); ++cell) {
      if (!touch(here.back(), cell) || !isFree(cell) || std::ranges::count(here, cell) > 0) continue;
      ways.push_back(here);
      ways.back().push_back(cell);
    }
  }
  return {};
}

}  // namespace game
