// Pictures of the screen that developers keep, each in a file of its own.
#pragma once

#include <filesystem>
#include <string>

namespace game {

class Game;

// A file that isn't there yet: for "get_key" it is get_key_1.png, then get_key_2.png; and 1.png when there is no name.
std::filesystem::path newPicture(const std::filesystem::path& folder, const std::string& name = "");

// Says where the picture is now, or that it can't be saved.
std::string savePicture(Game& game, const std::filesystem::path& file);

std::string shortName(const std::filesystem::path& picture);  // with its folder, to be read in a small window

}  // namespace game
