// Medals: the picture on one tells what it is for, and its metal how much of that it took.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// Of an award: "ho_without_hint_3" is that of three scenes.
Object& makeMedal(Game& game, const std::string& parent, const std::string& medal, const std::string& award, Point at,
                  double size);

}  // namespace game
