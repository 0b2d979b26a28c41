// What a player may take out of the game. It goes into the folder for documents, under its own name and never over
// something that is there already; a message says where it is.
#pragma once

#include <filesystem>

#include "game/core/words.h"

namespace game {

class Game;

void keepFile(Game& game, const std::filesystem::path& file);
void keepMusic(Game& game, const std::string& title, const std::string& sound);

// The picture fills the screen for a moment, and is kept as large as it is seen there.
void keepPicture(Game& game, const std::string& title, const std::function<void(Object& wall)>& paint);

}  // namespace game
