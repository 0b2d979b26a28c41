// A snapshot of what is to be seen somewhere on a stage. It can be hung up on any other stage, as small as the place
// there is, and nothing in it moves or can be clicked.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct Photograph {
  struct Thing {
    Kind kind;
    std::string name;  // which a drawing may hang on
    engine::Properties looks;
    std::vector<Thing> parts;  // back to front
  };
  Rect area;  // in the space of the whole
  Thing whole;
};

Photograph takePhotograph(const Stage& stage, const std::string& thing, const Rect& area);
// Of a room as it is by now, even if nobody has been there since something changed in it.
Photograph takePhotograph(Game& game, const std::string& room, const Rect& area);

// Fills that frame, which is a sprite with a size, and takes the place of what hung there before.
void hangUp(Stage& stage, const Photograph& photograph, const std::string& frame);
void takeDown(Stage& stage, const std::string& frame);

}  // namespace game
