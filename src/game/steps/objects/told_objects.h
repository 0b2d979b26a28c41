// What is seen while the story tells something: films, memories, and the people who talk.
#pragma once

#include "game/services/conversations.h"
#include "game/services/flashbacks.h"

namespace game {

// A video that fills the field, after its file in assets/films. What it tells can be read in it: the text "str_" and
// its name, a sentence in each line.
void makeVideo(Game& game, const std::string& video, const std::string& parent = "");
void makeFlashback(Game& game, const Flashback& flashback);

// Somebody stands in the place, and is seen from near while they talk. The zone that is clicked bears their name,
// unless it lies over their figure.
void makeSpeaker(Game& game, const std::string& conversation, const Conversation& talk, const std::string& place,
                 Object& zone, Point at);

}  // namespace game
