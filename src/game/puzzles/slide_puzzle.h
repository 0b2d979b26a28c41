// Pieces that move along ways to a free place next to them: tiles with a gap between them, figures on a star.
//
// A piece with one free place beside it goes there with a click. With more of them, these light up, and the second
// click says which. Some also lie the wrong way round, and a small button on their place turns them. A piece
// shines as long as it is where it belongs.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct SlideRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  std::vector<Point> places;              // on the board
  std::vector<std::pair<int, int>> ways;  // between places, counted from 1
  std::vector<int> start;                 // the piece on each place, counted from 1; 0: it is free
  std::vector<int> solved;
  std::vector<int> kinds;  // of each piece: those of one kind can stand in for each other
  Names drawings;          // of each kind
  Names grounds = {};      // of the places, by the kind that belongs there, the gap first
  Point size{84, 84};
  std::vector<int> turned = {};  // by how many quarters each piece is off at the start; none: they never turn
  std::string picture = "";      // a drawing that is cut into all of them, in place of their own
};

class SlidePuzzle : public PiecePuzzle {
 public:
  SlidePuzzle(Game& game, SlideRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  void letGo() override;
  Names shining() const override;
  Names loose() const override;

  Point pieceSize() const;
  bool isHome(int place) const;
  int placeOf(int piece) const;
  int places() const { return static_cast<int>(rows_.places.size()); }
  int turnOf(int piece) const { return now[places() + piece - 1]; }
  std::string turner(int place) const { return prefix + "turn_" + std::to_string(place + 1); }
  void rotate(int place);
  void showTurner(Object& under, const std::function<int()>& place);
  int kind(int piece) const { return piece == 0 ? 0 : rows_.kinds[static_cast<std::size_t>(piece) - 1]; }
  std::string spot(int place) const { return prefix + "place_" + std::to_string(place + 1); }
  std::vector<int> freeBeside(int place) const;
  void click(int piece);
  void slide(int from, int to);

  const SlideRows rows_;
  int selected_ = 0;
  int shown_ = 0;  // the place whose button is bright
};

}  // namespace game
