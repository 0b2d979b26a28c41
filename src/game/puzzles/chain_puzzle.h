// Chains that lie in narrow corridors. Whoever takes one by an end pulls it along, and the rest of it follows like a
// snake. One of them has to get to its place; the others are only in the way. An end shines as long as it can move.
// The corridors are part of the painting behind them.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct ChainRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  Names map;           // '#': a wall, '.': free, else the letter of the chain that lies there
  Names solved;        // where the first chain has to get
  std::string chains;  // their letters
  std::vector<engine::Colour> colours;
  double cell = 53;
};

class ChainPuzzle : public PiecePuzzle {
 public:
  ChainPuzzle(Game& game, ChainRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  // The cell of each link, chain by chain; cells are counted row by row.
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  bool followsFinger() const override { return true; }
  Names shining() const override { return pieces(static_cast<std::size_t>(lengths_.front())); }

  int columns() const { return static_cast<int>(rows_.map.front().size()); }
  Point middle(int cell) const { return onMap(rows_.map, rows_.cell, cell % columns(), cell / columns()); }
  // Between this link and the one before.
  std::string strand(int link, bool edge) const { return piece(link) + (edge ? "_edge" : "_strand"); }
  bool touch(int one, int other) const;
  bool isFree(int cell) const;
  void lightEnds();
  void pull(int first, int length, bool byLast);
  std::vector<int> way(int from, int to) const;  // through free cells, the last one first

  const ChainRows rows_;
  std::vector<int> lengths_;
};

}  // namespace game
