// The main game: what stands around the picture, its rooms, and what the heroine is after.
#pragma once

#include <string>

namespace game {

class Game;

void StartMainGame(Game& game, const std::string& parameter);

}  // namespace game
