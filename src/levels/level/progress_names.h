// Every event of the main game, in the order in which a player can meet them.
//
// The order counts: a saved game is brought back in it, and the first event that still waits is what a hint and
// the map name next. An event that is missing here is never saved.
#pragma once

#include "shared/words.h"

namespace game {

Names mainGameEvents();

}  // namespace game
