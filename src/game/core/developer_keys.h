// Keys for developers: the function keys lead into the middle of the story. Players' builds have none of them.
#pragma once

#include "game/core/level_load.h"
#include "game/core/words.h"

namespace game {

void developerKey(Game& game, int code);

// The jump by which a level is entered, as the level's parameter says: the number of a key, or a step to begin at.
// Nothing when it is entered in the ordinary way.
std::optional<Jump> developerJump(const Game& game, const std::string& parameter);

}  // namespace game
