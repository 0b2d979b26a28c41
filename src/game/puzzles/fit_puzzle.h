// Loose pieces that are dragged to where they belong, until every place is covered: shards of a sphere, stones of a
// book, boards over a gap.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct FitRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  std::vector<Point> places;  // on the board

  struct Piece {
    Point home;  // where it lies while it is loose
    std::string drawing;
    Point size{84, 84};
    std::vector<Point> covers = {{}};  // the places below it, against its middle
    int only = 0;                      // the one place that takes it; 0: wherever there is room
    std::string laid = "";             // its drawing once it lies there, if that differs
  };
  std::vector<Piece> pieces;
  std::vector<int> solved;        // the place below the first point of each piece, counted from 1; 0: it isn't needed
  std::string ground = "socket";  // of each place; empty where the shapes of the pieces say enough
  Point placeSize{84, 84};
  std::string picture = "";  // a drawing that the pieces have broken out of
  Point pictureSize = {};
  bool hinted = false;  // see PiecePuzzle::complete(); only where each piece has a place of its own
  bool welds = false;   // sparks fly where a piece goes in, and all of them glow, the more the hotter
  Names alsoSeen = {};  // what the pieces are called where the puzzle lies; loose ones lie askew there
};

class FitPuzzle : public PiecePuzzle {
 public:
  FitPuzzle(Game& game, FitRows rows);
  void sketch(const std::string& place, Point at) const override;

 protected:
  bool solved() const override;
  void arrange(double seconds) override;
  virtual bool fits(int piece, int place, const State& others) const;

  const FitRows rows_;

 private:
  bool possible(const State& state) const override;
  void bind() override;
  Names shining() const override { return pieces(now.size()); }
  Names loose() const override { return pieces(now.size()); }
  Names next() const override;

  std::string hollow(int number) const { return prefix + "place_" + std::to_string(number); }  // from 1
  int placeAt(Point spot, double reach) const;                                                 // 0 when there is none
  std::vector<int> covered(int piece, int place) const;
  void drop(int piece);
  void settle();
};

}  // namespace game
