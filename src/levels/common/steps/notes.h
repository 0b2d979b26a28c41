// Makes the notes of a place, for Sketch(), where no scene file has them.
#pragma once

#include "levels/common/steps/place.h"

namespace game {

void sketchNotes(Game& game, const std::string& place, const std::vector<Note>& notes);
void sketchNote(Game& game, const std::string& place, const Note& note, Point at);

}  // namespace game
