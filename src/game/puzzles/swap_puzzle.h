// Pieces on fixed places, of which two change places, until each place has a piece of the right kind. One is dragged
// on to the other, or both are clicked: a clicked piece hangs on the pointer, too.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct SwapRows {
  std::string name;
  std::string board = "spr_" + name + "_board";   // the object that the pieces lie on
  std::string piece = "spr_" + name + "_piece_";  // what their names begin with; the number follows
  std::vector<Point> places;                      // on the board
  std::vector<int> start;                         // the piece on each place, counted from 1
  std::vector<int> solved;
  std::vector<int> kinds;   // of each piece: those of one kind can stand in for each other
  std::string labels = "";  // what the texts on them begin with, if there are any; the number follows
  Names drawings = {};      // of each piece
  Point size{84, 84};
  std::string picture = "";  // a drawing that is cut into all of them
  Cut cut = Cut::Tile;
  bool hinted = false;  // see PiecePuzzle::complete()
  double reach = 1e9;   // how far apart two places may be whose pieces change
};

class SwapPuzzle : public PiecePuzzle {
 public:
  SwapPuzzle(Game& game, SwapRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override;
  Names loose() const override { return pieces(start.size()); }
  Names next() const override;

  std::size_t placeOf(int piece) const;
  std::size_t placeUnder(int piece) const;  // its own, when it lies over no other one
  void drop(int piece);
  void swap(std::size_t first, std::size_t second);

  const SwapRows rows_;
};

}  // namespace game
