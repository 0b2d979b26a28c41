// Tiles that turn by a quarter with each click, and lead something from its sources to all of its goals: water in
// channels, or light between mirrors.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct FlowRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";

  // Sides are N, E, S and W. What comes in on one of the sides that are joined goes out on the others. A source sends
  // it out on single sides, and a goal is content as soon as it comes in.
  struct Tile {
    std::string drawing;  // empty: there is nothing to be seen
    Names joins;          // "NE", "ES"
    enum Role { Leads, Source, Goal } role = Leads;
    bool turns = false;
    std::string reached = "";  // drawing of a goal as long as it is content, if that differs
  };
  std::map<char, Tile> tiles;  // by the letters of the map; no other letter leads anything
  Names map;
  Names turns;  // at the start, a digit for each letter: by how many quarters, clockwise
  Names solved;

  double cell = 72;
  double width = 14;  // of the stream
  engine::Colour colour{0.35, 0.7, 0.95};
};

class FlowPuzzle : public PiecePuzzle {
 public:
  FlowPuzzle(Game& game, FlowRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  double lasts() const override { return flows_; }
  Names shining() const override;

  int columns() const { return static_cast<int>(rows_.map.front().size()); }
  const FlowRows::Tile& tile(int cell) const;
  Point middle(int cell) const { return onMap(rows_.map, rows_.cell, cell % columns(), cell / columns()); }
  int beside(int cell, int side) const;  // -1 beyond the edge
  std::string stream(int cell, int side) const;
  // What is reached, as cells and sides of them, and after how many steps.
  using Flow = std::map<std::pair<int, int>, int>;
  Flow flow() const;
  static bool reaches(const Flow& flow, int cell);
  void please(int cell, bool content);  // a goal, once the stream is seen to reach it

  const FlowRows rows_;
  double flows_ = 0;  // until the stream has reached the last goal, once the tiles lie there
};

}  // namespace game
