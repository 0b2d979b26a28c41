// The places of the third chapter (the lake, the forest and the mill), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::unique_ptr<Module> rm_forest(Game& game);
std::unique_ptr<Module> rm_kennel(Game& game);
std::unique_ptr<Module> rm_mill(Game& game);
std::unique_ptr<Module> rm_nearmill(Game& game);
std::unique_ptr<Module> rm_neartower(Game& game);
std::unique_ptr<Module> rm_silverlake(Game& game);

std::unique_ptr<Module> ho_caveho(Game& game);
std::unique_ptr<Module> ho_demonho(Game& game);
std::unique_ptr<Module> ho_lumberroom(Game& game);
std::unique_ptr<Module> mg_bridgerepair(Game& game);
std::unique_ptr<Module> mg_kenneldoor(Game& game);
std::unique_ptr<Module> mg_millstone(Game& game);

std::vector<ItemSceneRows> lakeItems(Game& game);

// A paper opens, as a click on it would do.
Effect unfolds(Game& game, const std::string& paper);

}  // namespace game
