// The places of the third chapter (the lake, the forest and the mill), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

}  // namespace game
