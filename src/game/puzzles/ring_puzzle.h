// Signs on two rings, one inside the other. The inner ring turns, and a click moves a sign across to the other ring
// when nothing stands there. Each sign has a hollow of its own on the inner ring, and that has to look up in the end.
// A sign shines as long as it lies in its hollow.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct RingRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  Names signs;              // their drawings, clockwise from the top, as they belong on the inner ring
  std::vector<int> outer;   // the sign on each place of the outer ring at the start, counted from 1
  std::string forth, back;  // what turns the inner ring
  double radius = 100;      // of the inner ring
  double size = 56;         // of a sign
};

class RingPuzzle : public PiecePuzzle {
 public:
  RingPuzzle(Game& game, RingRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  // The inner ring, the outer one, both with 0 for an empty place, and by how many places the inner one is turned.
  bool possible(const State& state) const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return pieces(rows_.signs.size()); }

  int count() const { return static_cast<int>(rows_.signs.size()); }
  double angle(int place) const;  // of a place, when its ring isn't turned
  Point at(double radius, double angle) const;
  std::string ring() const { return prefix + "ring"; }
  void rotate(int way);
  int placeOf(int sign) const;
  int across(int sign) const;  // the place on the other ring, beside its own
  void cross(int sign);

  const RingRows rows_;
  std::vector<Point> polar_;  // of each sign, as it stands: how far out, and at which angle
};

}  // namespace game
