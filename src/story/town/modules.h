// The places of the town, one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::vector<ItemSceneRows> townItems(Game& game);  // that open

std::unique_ptr<Module> rm_entrypoint(Game& game);
std::unique_ptr<Module> mg_rivod(Game& game);
std::unique_ptr<Module> rm_square(Game& game);
std::unique_ptr<Module> ho_members(Game& game);
std::unique_ptr<Module> ho_newsstand(Game& game);
std::unique_ptr<Module> ho_patrol(Game& game);
std::unique_ptr<Module> ho_plants(Game& game);
std::unique_ptr<Module> rm_edorahouse(Game& game);
std::unique_ptr<Module> rm_street(Game& game);
std::unique_ptr<Module> rm_voodoostore(Game& game);
std::unique_ptr<Module> rm_nearprison(Game& game);
std::unique_ptr<Module> rm_prisoncell(Game& game);
std::unique_ptr<Module> mg_prisonentrancemg(Game& game);
std::unique_ptr<Module> mg_voodoostoredoormg(Game& game);

}  // namespace game
