// The places of the second chapter (the coast and the castle), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::unique_ptr<Module> ho_intomp(Game& game);
std::unique_ptr<Module> ho_memories(Game& game);
std::unique_ptr<Module> ho_products(Game& game);
std::unique_ptr<Module> mg_castlelock(Game& game);
std::unique_ptr<Module> mg_figures(Game& game);
std::unique_ptr<Module> mg_toswamps(Game& game);

}  // namespace game
