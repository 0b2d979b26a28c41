// Ways to play a whole chapter by pointer, all with the player that plays by itself.
//
// One goes through the story as the hint button shows it, and after every step a save must bring back what is seen.
// Another follows nobody: at each turn it takes, by chance, any step that can be done now. The third takes them as they
// come, but for one that it leaves for as long as it can. No step may make another one impossible that is still to be
// done, so there is no dead end, in whatever order people play.
#pragma once

#include "playing/playing.h"

namespace game {

void playByHints(Playing& play, const Names& until);
void playAtRandom(Playing& play, const Names& until, unsigned seed);
void playLeaving(Playing& play, const std::string& left, const std::string& until);

// On a phone of five inches, by a finger that misses by 1.5 mm. Only what is hidden may need a second try.
void playByFinger(Playing& play, const Names& until);

}  // namespace game
