// A walk over places that are joined by ways: it must come through every one of them, and through none twice.
//
// A click on a place beside the walker goes there, and one on a place where the walk has been goes back to it. Where
// the walk has to end is given: then a place flickers that can be entered, but not left any more, and so does all that
// is left out once the walk has been to its end.
#pragma once

#include "game/puzzles/piece_puzzle.h"

namespace game {

struct TraceRows {
  std::string name;
  std::string board = "spr_" + name + "_board";
  std::string piece = "spr_" + name + "_piece_";
  std::vector<Point> places;              // on the board
  std::vector<std::pair<int, int>> ways;  // between places, counted from 1
  std::vector<int> solved;                // a whole walk; it says where to begin
  std::string waiting, seen;              // drawings of a place before and after
  std::string walker;
  std::string goal = "";  // drawing of the place where it has to end; none: wherever it likes
  std::string last = "";  // of the only one that is left, if that looks different
  Point size{64, 64};
};

class TracePuzzle : public PiecePuzzle {
 public:
  TracePuzzle(Game& game, TraceRows rows);
  void sketch(const std::string& place, Point at) const override;

 private:
  bool possible(const State& state) const override;
  bool solved() const override;
  void arrange(double seconds) override;
  void bind() override;
  Names shining() const override { return pieces(rows_.places.size()); }

  int wayBetween(int one, int other) const;  // -1 when there is none
  std::string way(int number) const { return prefix + "way_" + std::to_string(number + 1); }
  bool isDeadEnd(int place) const;
  void click(int place);

  const TraceRows rows_;
};

}  // namespace game
