// The places of the bonus chapter (ten rooms around a spring), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

}  // namespace game
