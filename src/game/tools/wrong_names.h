// Reads the whole story before anybody plays it, and tells each name that leads nowhere: a step that no list has, an
// object that nothing makes, a text that nobody has written, a drawing that is no file. And it tells which things of
// the bar, and which hollows of a place, a player can't tell apart, and which signs of a way on can't be seen.
//
// Names are plain words, so the compiler can't see that one is misspelt, and the game goes on as if it were not there.
#pragma once

#include "game/core/application.h"

namespace game {

// A line for each: where to look, what is wrong there, and what was meant, if there is something like it. The window
// knows the looks.
Names wrongNames(const std::filesystem::path& assets, const std::map<std::string, LevelDriver>& levels,
                 const Names& looks);

}  // namespace game
