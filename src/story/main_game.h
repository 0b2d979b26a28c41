// The main game: what stands around the picture, its rooms, and what the heroine is after.
#pragma once

#include "game/core/level.h"

namespace game {

Level mainGame();

void StartMainGame(Game& game, const std::string& parameter);

}  // namespace game
