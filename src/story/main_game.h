// The main game: what stands around the picture, its rooms, and what the heroine is after.
#pragma once

#include "game/core/level.h"
#include "game/services/tutorial.h"

namespace game {

Level mainGame();

void StartMainGame(Game& game, const std::string& parameter);

// For `game.level`, once it has been told: the bonus chapter is played with the same display, map and collectibles.
void startLevel(Game& game, const std::string& parameter, std::vector<TutorialStep> lessons = {});

}  // namespace game
