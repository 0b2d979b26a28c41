// Wheels that are put on pegs until the one that drives turns the one that is to be driven. Two wheels mesh where
// their rims touch, and can't stand closer. There is a drawing for each radius.
#pragma once

#include "game/puzzles/fit_puzzle.h"

namespace game {

struct GearRows {
  FitRows fit;  // the places are the pegs; how large its pieces are follows from the wheels
  struct Wheel {
    Point at;
    double radius;             // to the middle of the teeth
    std::string drawing = "";  // on the wheel
  };
  std::vector<double> radii;  // of the loose wheels
  Wheel drives, driven;       // these two stand where they are
};

class GearPuzzle : public FitPuzzle {
 public:
  GearPuzzle(Game& game, GearRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool solved() const override;
  void arrange(double seconds) override;
  bool fits(int piece, int place, const State& others) const override;

  std::vector<GearRows::Wheel> wheels(const State& state) const;  // the driving one first, the driven one last
  std::vector<int> turning() const;                               // 1 or -1, after the way that it turns; 0: it stands
  std::string object(int wheel) const;

  const GearRows gears_;
};

}  // namespace game
