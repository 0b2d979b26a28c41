// Small pictures of places and things, to choose from.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// A group that other things can be put into. The words on the picture are left out: nobody could read them.
Object& makeView(Game& game, const std::string& of, const std::string& view, const std::string& parent, Point size);

}  // namespace game
