// The notes of a place, made and laid ready to be read.
#pragma once

#include "levels/common/steps/place.h"

namespace game {

class Game;

void sketchNotes(Game& game, const std::string& place, const std::vector<NoteRow>& notes);
void readNotes(Game& game, const std::vector<NoteRow>& notes);

}  // namespace game
