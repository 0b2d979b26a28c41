// Puzzles in play: their buttons, and the skip charge that each of them keeps.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Puzzles {
 public:
  explicit Puzzles(Game&) {}

  std::string current_mg;  // the puzzle in play

  // Both take the name without its prefix; without one, the room on screen is meant.
  bool MiniGameShow(const std::string& /*name*/ = "") { return false; }  // true for the first time
  bool MiniGameHide(const std::string& /*name*/ = "", bool /*winSound*/ = true) { return false; }
};

}  // namespace game
