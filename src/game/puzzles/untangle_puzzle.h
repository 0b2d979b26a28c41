// Pins that hold threads between them, and can be dragged anywhere on the board, until no two threads cross.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct UntangleRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  std::vector<std::pair<int, int>> threads;  // between pins, counted from 1
  std::vector<int> start, solved;            // across and down, pin by pin
  std::string drawing = "sign_pin";
  std::string bound = "", freed = "";  // drawings of what is held in the middle, as long as threads cross, and then
  Point size{640, 370};                // the pins stay within it
};

class UntanglePuzzle : public PiecePuzzle {
 public:
  UntanglePuzzle(Game& game, UntangleRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return pieces(now.size() / 2); }

  std::string thread(int number) const { return prefix + "thread_" + std::to_string(number + 1); }
  std::string held() const { return prefix + "held"; }
  bool crossed(int thread, const std::vector<Point>& pins) const;
  void draw();  // the threads, between the pins as they stand on the board now
  void drop(int pin);

  const UntangleRows rows_;
};

}  // namespace game
