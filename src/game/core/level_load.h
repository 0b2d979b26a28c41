// Turns a declared level into a running one: builds its rooms, restores the saved game and enters it.
#pragma once

#include <optional>
#include <string>

namespace game {

class Game;

// A developer key's jump into the story: every event before `first` is done.
struct Jump {
  std::string first;  // empty: nothing is done yet
  std::string room = "";  // where that happens, unless one is named
};

// The player must have a profile; when its record can't be read, the level is not entered, and the
// answer is false: playing on would write an empty record over a damaged one.
bool LevelLoad(Game& game, const std::optional<Jump>& jump = {});

}  // namespace game
