// Makes the notes of a place, for MakeObjects(), where no scene file has them. What is written on the large one is the
// text "str_" and its name.
#pragma once

#include "game/steps/place.h"

namespace game {

void makeNotes(Game& game, const std::string& place, const std::vector<Note>& notes);
void makeNote(Game& game, const std::string& place, const Note& note, Point at);

}  // namespace game
