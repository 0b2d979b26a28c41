// Turns a declared level into a running one: builds its rooms, restores the saved game and enters it.
#pragma once

#include <string>

namespace game {

class Game;
struct ProgressStore;

// With a step of the story, the level begins there: all before it is done, and nothing after it. A name that is no
// step changes nothing.
//
// The player must have a profile; when its record can't be read, the level is not entered, and the
// answer is false: playing on would write an empty record over a damaged one.
bool LevelLoad(Game& game, const std::string& beginAt = "");

// Only its places, with all that is in them as the story begins.
void makeModules(Game& game);

// This is how a saved game comes back: whatever is done happens again, onto the fresh scenes, each room's share when
// the player enters it.
void bringBack(Game& game, ProgressStore& store);

}  // namespace game
