// The menu: the first thing that a player sees, and the way from one game into another.
#pragma once

#include <map>
#include <string>

#include "game/core/level.h"

namespace game {

// With "game" somebody comes back from a game; else the program has just been started.
void StartMenu(Game& game, const std::string& parameter);

// The screens that a running game can visit too.
std::map<std::string, ModuleMaker> guestScreens();

}  // namespace game
