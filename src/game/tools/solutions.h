// The moves that solve the hardest puzzles, for pictures of each on the way.
//
// They are made by the pointer, like those of a player.
#pragma once

#include <map>
#include <string>

namespace game {

class Game;

class Solutions {
 public:
  explicit Solutions(Game& game) : game_(game) {}

  bool playNext();  // false when nothing here has a move to make now

 private:
  Game& game_;
  std::map<std::string, std::size_t> played_;  // moves, by the step that they lead to
};

}  // namespace game
