// The rooms, scenes and mini-games of the main game, one file each.
#pragma once

#include <memory>

#include "shared/module.h"

namespace game {

std::unique_ptr<Module> level_inv(Game& game);  // the items that open

std::unique_ptr<Module> rm_entrypoint(Game& game);
std::unique_ptr<Module> mg_rivod(Game& game);
std::unique_ptr<Module> rm_square(Game& game);
std::unique_ptr<Module> ho_newsstand(Game& game);
std::unique_ptr<Module> rm_edorahouse(Game& game);

}  // namespace game
