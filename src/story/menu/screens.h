// Makes the screens of the menu.
#pragma once

#include <memory>

#include "game/core/module.h"

namespace game {

std::unique_ptr<Module> rm_intro(Game& game);
std::unique_ptr<Module> rm_menu(Game& game, bool firstStart);
std::unique_ptr<Module> rm_credits(Game& game);
std::unique_ptr<Module> rm_sequel(Game& game);
std::unique_ptr<Module> rm_extra(Game& game);
std::unique_ptr<Module> rm_achievements(Game& game);
std::unique_ptr<Module> rm_cards(Game& game);
std::unique_ptr<Module> rm_collectibles(Game& game);
std::unique_ptr<Module> rm_screensaver(Game& game);

}  // namespace game
