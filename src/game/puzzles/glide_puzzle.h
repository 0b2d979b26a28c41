// Something that goes on in the direction in which it was pushed, until a rock or the edge stops it. It has to come
// to rest at its goal.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct GlideRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  Names map;  // '@': it starts here, 'X': its goal; the letters of drawings stop it, others don't
  std::map<char, std::string> drawings;
  std::map<char, std::string> startled = {};  // drawings of what hides while it comes to rest beside them
  std::string glides, goal;                   // drawings
  double cell = 56;
};

class GlidePuzzle : public PiecePuzzle {
 public:
  GlidePuzzle(Game& game, GlideRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return {piece(1), prefix + "goal"}; }

  Point middle(int column, int row) const { return onMap(rows_.map, rows_.cell, column, row); }
  std::string rock(int column, int row) const {
    return prefix + "rock_" + std::to_string(row) + "_" + std::to_string(column);
  }
  bool open(int column, int row) const;
  State pushed(int way) const;  // where it comes to rest
  std::string arrow(int way) const { return prefix + "arrow_" + std::to_string(way + 1); }
  void pointWays();  // an arrow for each way that it can go

  const GlideRows rows_;
};

}  // namespace game
