// The strategy guide to a level of the story.
#pragma once

#include "game/core/level.h"
#include "game/interface/windows/strategy_guide.h"

namespace game {

// The story is told once on an empty stage, and written down. So the guide is the same in the menu and in a game.
std::vector<GuideChapter> guideTo(const Level& level, const engine::Engine& platform);

}  // namespace game
