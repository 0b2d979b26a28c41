// Pieces on fixed places, of which two change places with two clicks, until each place has a piece of the
// right kind.
#pragma once

#include "game/steps/puzzle.h"

namespace game {

struct SwapRows {
  std::string name;
  std::string board;           // the object that the pieces lie on
  std::string piece;           // what their names begin with; the number follows
  std::vector<Point> places;   // on the board
  std::vector<int> start;      // the piece on each place, counted from 1
  std::vector<int> solved;
  std::vector<int> kinds;      // of each piece: those of one kind can stand in for each other
  Names labels;                // of each piece
  Point size{84, 84};
};

class SwapPuzzle : public Puzzle {
 public:
  SwapPuzzle(Game& game, SwapRows rows);

  void sketch(const std::string& place, Point at) const override;

 protected:
  bool restore(const Value& state) override;
  Value state() const override { return pieces_; }
  void show() override;
  void rest() override;
  void reset() override;
  void skip() override;

 private:
  std::string object(int piece) const { return rows_.piece + std::to_string(piece); }
  std::size_t placeOf(int piece) const;
  bool solved() const;

  void click(int piece);
  void select(int piece, bool on);
  // The pieces of two places change places; `then` comes when they have arrived.
  void swap(std::size_t first, std::size_t second, Action then);
  void arrange(const std::vector<int>& target, std::size_t place, Action then);
  void celebrate();

  const SwapRows rows_;
  std::vector<int> pieces_;  // by place
  int selected_ = 0;
};

}  // namespace game
