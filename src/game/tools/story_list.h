// The steps of the story, as they are listed for developers: what kind each one is, where it is done, and whether
// there is more to its item.
#pragma once

#include "game/tools/panel.h"

namespace game {

DeveloperPanel::Line lineOf(const Game& game, const std::string& step);

}  // namespace game
