// The places of the third chapter (the lake, the forest and the mill), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::unique_ptr<Module> ho_caveho(Game& game);
std::unique_ptr<Module> ho_demonho(Game& game);
std::unique_ptr<Module> ho_lumberroom(Game& game);

}  // namespace game
