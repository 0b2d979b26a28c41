// Pieces that turn step by step, where a click may turn others as well: the rings of a lock, disks with arrows,
// cylinders with signs, or plates that only have two sides. On a cylinder the next sign peeps in from above.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct TurnRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";

  struct Piece {
    Point at;
    Point size{84, 84};
    Names faces;  // one drawing that turns, or one for each step
  };
  std::vector<Piece> pieces;  // the later in front
  int steps = 4;              // of a whole turn
  std::vector<int> start;     // 0: upright, then counter-clockwise
  std::vector<int> solved;

  struct Handle {
    std::vector<int> turns;   // by how many steps a click on it turns each piece
    std::string object = "";  // the piece of the same number, unless it is named
    Point at = {};
    std::string drawing = "sign_arrow";
    double angle = 0;
    bool tips = false;  // a lever
  };
  std::vector<Handle> handles;
  bool anyWayUp = false;  // all pieces turned alike will do as well
  bool hinted = false;    // see PiecePuzzle::complete(); only where each click turns one piece
};

class TurnPuzzle : public PiecePuzzle {
 public:
  TurnPuzzle(Game& game, TurnRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return pieces(now.size()); }
  Names next() const override;
  std::string handle(std::size_t number) const;
  double angle(int step) const;
  std::string sign(std::size_t piece, int number) const;
  bool isCylinder(std::size_t piece) const { return rows_.pieces[piece].faces.size() > 2; }
  void sketchSigns(std::size_t piece) const;
  int above(std::size_t piece, int face) const;  // by how many steps; what comes round behind is out of sight
  void roll(std::size_t piece, double seconds);

  const TurnRows rows_;
};

}  // namespace game
