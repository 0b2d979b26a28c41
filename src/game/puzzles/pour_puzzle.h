// Flasks with layers of several kinds. What is on top can be poured onto its own kind or into an empty flask, as
// much of it as has room, until every flask holds one kind only.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct PourRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  Names flasks;  // their layers from below, a digit for each kind, from 1
  Names solved;
  int layers = 4;                       // that a flask holds
  std::vector<engine::Colour> colours;  // of each kind
  Names bubbles = {};                   // drawings of what rises in each of them
  std::string drawing = "tall_flask";
  Point size{84, 250};
  double gap = 26;
};

class PourPuzzle : public PiecePuzzle {
 public:
  PourPuzzle(Game& game, PourRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  void letGo() override;
  Names shining() const override { return pieces(rows_.flasks.size()); }

  std::string layer(int flask, int number) const;
  std::string stream() const { return prefix + "stream"; }
  int full(int flask) const;            // how many layers it holds
  double surface(double layers) const;  // where so many of them reach, from the middle of a flask
  Point home(int flask) const;
  void click(int flask);
  void pour(int from, int to, engine::Colour water);

  const PourRows rows_;
  int lifted_ = -1;
};

}  // namespace game
