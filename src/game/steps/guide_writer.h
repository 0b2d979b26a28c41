// Writes the strategy guide from the rows of the story, so that it can't tell a way that isn't there.
//
// Each room is a chapter, in the order in which the story opens them, and each step a line. A step that wants
// better words than the usual ones has them in the text "guide_<event>".
#pragma once

#include "game/interface/windows/strategy_guide.h"

namespace game {

// Of the level whose modules this game has.
std::vector<GuideChapter> writeGuide(const Game& game);

}  // namespace game
