// The places of the second chapter (the coast and the castle), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

}  // namespace game
