// Puzzles in play: their buttons take the place of the hint button, and each keeps how far its skip button
// has recharged, so that leaving it does not begin the wait anew.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Puzzles {
 public:
  explicit Puzzles(Game& game) : game_(game) {}

  std::string current_mg;  // the puzzle in play, without its prefix

  // Both take the name without its prefix; without one, the room on screen is meant, or what is in play.
  // True when this is the first time.
  bool MiniGameShow(const std::string& name = "");
  // True when the puzzle is still to be won. Its win comes after this.
  bool MiniGameHide(const std::string& name = "", bool winSound = true);
  // A mini-game has the bar's place as well; a puzzle in a zone or in an item leaves it alone.
  bool fillsScreen() const;

 private:
  Game& game_;
};

}  // namespace game
