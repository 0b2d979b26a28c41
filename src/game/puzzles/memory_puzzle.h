// A row of cubes shows a sign each, for a moment. Then the buttons with these signs have to be pressed in the same
// order. Each level has more of both; a wrong button, a click on a cube and the reset deal the same level anew. A lamp
// for each level shows how far it is. The cubes close when the moon has gone by, or with the first answer.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct MemoryRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";  // the buttons
  std::string cube = "anm_" + name + "_cube_";
  Names signs;  // their drawings, as many as there are buttons at most

  struct Level {
    int buttons, cubes;
    double seconds;  // to look at them
  };
  std::vector<Level> levels;
};

class MemoryPuzzle : public PiecePuzzle {
 public:
  MemoryPuzzle(Game& game, MemoryRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  // The level, and one more than there are once all are done.
  bool possible(const State& state) const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return pieces(rows_.signs.size()); }
  void leave() override { cubes_.clear(); }  // whoever comes back sees something new
  void reset() override;

  const MemoryRows::Level& level() const;
  std::string cube(int number) const { return rows_.cube + std::to_string(number); }
  std::string lamp(std::size_t number) const { return prefix + "lamp_" + std::to_string(number + 1); }
  std::string moon() const { return prefix + "moon"; }
  std::string closing() const { return board + "_closes"; }  // runs as long as all signs are to be seen
  std::string sign(const std::string& object) const { return object + "_sign"; }
  Point buttonAt(int number) const;
  void deal();
  void showSigns(bool on);
  void turnCube(int number, bool open) const;
  void close();
  void answer(int button);

  const MemoryRows rows_;
  std::vector<int> buttons_, cubes_;  // the sign on each of them
  int answered_ = 0;
};

}  // namespace game
