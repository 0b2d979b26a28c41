// The strategy guide to the main game.
#pragma once

#include "game/interface/strategy_guide.h"

namespace game {

// The story is told once on an empty stage, and written down. So the guide is the same in the menu and in a game.
std::vector<GuideChapter> guideToMainGame(const engine::Engine& platform);

}  // namespace game
