// The secret room, where all mini-games and hidden-object scenes can be played again, and the secret game: a hunt
// against the clock for things that change their shape.
//
// Both are levels with a progress of their own, so nothing that happens here reaches the two stories.
#pragma once

#include "game/core/level.h"

namespace game {

void StartSecretRoom(Game& game, const std::string& parameter);
void StartSecretGame(Game& game, const std::string& parameter);

}  // namespace game
