// The items of the bar, which are dropped where they are needed.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

void makeItem(Game& game, const std::string& item);
// An item of several parts is one drawing that lies in the dark, and each part that is found lights up its own piece.
void makeParts(Game& game, const std::string& item);
// What the bar's picture of an item shows of the scene inside: a dot for each stage.
void makeMark(Game& game, const std::string& mark);
// An item that is won, and its picture in the dialog that shows it.
void makePrize(Game& game, const std::string& picture, const std::string& item);

}  // namespace game
