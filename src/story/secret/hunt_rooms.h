// The four rooms of the secret game, crowded with things. What is to be found lies among them.
#pragma once

#include "game/core/module.h"

namespace game {

class Hunt;

std::vector<ModuleMaker> huntRooms(const std::shared_ptr<Hunt>& hunt);

}  // namespace game
