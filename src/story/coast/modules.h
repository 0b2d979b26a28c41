// The places of the second chapter (the coast and the castle), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::vector<ItemSceneRows> coastItems(Game& game);  // that open

// The story takes an item away although there is still a use for it, and gives it back later.
Effect lends(Game& game, const std::string& item);
Effect givesBack(Game& game, const std::string& item);

std::unique_ptr<Module> rm_docks(Game& game);
std::unique_ptr<Module> rm_lighthouse(Game& game);
std::unique_ptr<Module> ho_memories(Game& game);
std::unique_ptr<Module> mg_toswamps(Game& game);
std::unique_ptr<Module> rm_swamps(Game& game);
std::unique_ptr<Module> ho_products(Game& game);
std::unique_ptr<Module> rm_nearcastle(Game& game);
std::unique_ptr<Module> mg_castlelock(Game& game);
std::unique_ptr<Module> rm_castle(Game& game);
std::unique_ptr<Module> mg_figures(Game& game);
std::unique_ptr<Module> ho_intomp(Game& game);

}  // namespace game
