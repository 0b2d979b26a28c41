// A story on a stage that nobody sees. What is to be known of its places, and is not played now, is found out there:
// so the menu can show where the player is, and the guide can tell the whole way.
#pragma once

#include "game/core/level.h"
#include "game/core/record.h"
#include "game/interface/windows/strategy_guide.h"

namespace game {

struct Photograph;

// The same in the menu and in a game.
std::vector<GuideChapter> guideTo(const Level& level, const engine::Engine& platform);

// Of the room where the player is, as it has been left; a story that hasn't begun stands at its beginning.
Photograph photographOf(const Level& level, const engine::Engine& platform, const ProgressStore& progress);
// Of these rooms as the story begins, to be hung on a wall: without the signs that lead a player.
std::vector<Photograph> photographsOf(const Names& rooms, const Level& level, const engine::Engine& platform);

}  // namespace game
