// Writes the strategy guide from the rows of the story, so that it can't tell a way that isn't there.
//
// The story is played through on a stage that nobody sees, and photographed on the way. Each room is a chapter, in the
// order in which the story opens them, and each step a line. A step that wants better words than the usual ones has
// them in the text "guide_<event>".
#pragma once

#include "game/interface/windows/strategy_guide.h"

namespace game {

// Of the level that this game has, which must be a fresh one.
std::vector<GuideChapter> writeGuide(Game& game);

}  // namespace game
