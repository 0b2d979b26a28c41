// The bonus chapter, a level of its own: ten rooms around a sacred spring, from which one portal after the other leads
// to four regions. Three of them give a star for an act of kindness, and the last one the dead water.
#pragma once

#include "game/core/level.h"

namespace game {

Level spring();

void StartSpring(Game& game, const std::string& parameter);

}  // namespace game
