// How something comes into view while the player is looking.
#pragma once

#include <string>

namespace game {

class Game;

// One picture makes room for the next in this time, and what comes with it is seen as soon.
inline constexpr double kChanges = 0.25;
void appear(Game& game, const std::string& object);

}  // namespace game
