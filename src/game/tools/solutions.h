// The moves that solve the hardest puzzles, for pictures of each on the way.
//
// They are made by the pointer, like those of a player.
#pragma once

#include <map>

#include "game/core/words.h"

namespace game {

class Game;

struct Solution {
  std::string name;
  // Pieces to click, by the rest of their names; "3>ruu" drags one a cell to the right and two up.
  std::string moves;
  std::string piece = "spr_" + name + "_piece_";  // what their names begin with
  double cell = 0;
};

const std::vector<Solution>& hardest();

// False when the piece can't be reached now.
bool makeMove(Game& game, const Solution& solution, const std::string& move);

class Solutions {
 public:
  explicit Solutions(Game& game) : game_(game) {}

  bool playNext();  // false when nothing here has a move to make now
  void beginAnew() { played_.clear(); }

 private:
  Game& game_;
  std::map<std::string, std::size_t> played_;  // moves, by their puzzle
};

}  // namespace game
