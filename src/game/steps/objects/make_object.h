// The objects that the rows of the story speak of are made here, in the game itself: no scene file has to list them.
// Without them nothing could be clicked, however well it is painted. A scene file changes whatever it speaks of.
//
// This is how one of them is made and gets its name and its looks. What a step needs is in step_objects.h, and a whole
// place in place_objects.h.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// What has been made already stays as it is.
Object& makeObject(Game& game, const std::string& name, const std::string& parent, Point at, const std::string& look);

// Writes on an object what players call a thing of that name (the text "pop_" and the name), and says what it looks
// like (the line of that name in assets/drawings.txt). What there is no word of stays as it is.
void nameAfter(const Game& game, Object& object, const std::string& name);
void nameAlways(const Game& game, Object& object, const std::string& name);  // for what can't do without a name

// What a thing of that name looks like: a drawing below assets/things. "inv_silver_key" is a silver_key, or else a key.
std::string drawingOf(const Game& game, const std::string& name);

}  // namespace game
