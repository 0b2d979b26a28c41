// A row of bars that slide up and down, each with a notch in it, and bolts that can be pushed through them from the
// side. A bolt goes all the way where every notch stands as high as it does, and lights its lamp at the other end. A
// groove runs across the board before each bolt, and a notch shines as long as it stands on one.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct BoltRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  std::vector<Point> bars;         // where each notch is at the start
  double highest = 0, lowest = 0;  // that a notch can stand
  std::vector<int> bolts;          // how high each lies
  double play = 7;                 // by how much a notch may be off
};

class BoltPuzzle : public PiecePuzzle {
 public:
  BoltPuzzle(Game& game, BoltRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  // How high each notch stands, and then 1 for each lamp that is lit.
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override;
  bool followsFinger() const override { return true; }

  std::string bolt(std::size_t number) const { return prefix + "bolt_" + std::to_string(number + 1); }
  std::string lamp(std::size_t number) const { return prefix + "lamp_" + std::to_string(number + 1); }
  Point restOf(std::size_t bolt) const;
  void slide(std::size_t bar);  // with the pointer, but only up and down
  void lightNotch(std::size_t bar, double y) const;
  void lightLamp(std::size_t lamp, bool on) const;
  void push(std::size_t bolt);

  const BoltRows rows_;
};

}  // namespace game
