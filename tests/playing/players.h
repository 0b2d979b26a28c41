// Two players who need nobody, for walks through a whole chapter by pointer.
//
// One does only what the hint button shows, and after every step a save must bring back what is seen. The other
// follows nobody: at each turn it takes, by chance, any step that can be done now. No step may make another one
// impossible that is still to be done, so there is no dead end, in whatever order people play.
#pragma once

#include "playing/playing.h"

namespace game {

// One thing that the hint button shows, or the skip button of a puzzle.
void followHint(Playing& play);

void playByHints(Playing& play, const Names& until);
void playAtRandom(Playing& play, const Names& until, unsigned seed);

}  // namespace game
