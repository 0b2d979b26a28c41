// What the list and the strip of pictures of hidden-object scenes share.
//
// They slide up in the place of the bar, and answer a hint with one of the things that can be found, or
// freed, at this moment.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

inline constexpr double kPanelShown = 699, kPanelHidden = 835;  // where their skins stand

// The bar makes room, and comes back.
Keys slidePanel(Game& game, bool in);

// Sparkles on all objects of one of the groups, whichever chance picks.
void hintAtOne(Game& game, const std::vector<Names>& groups);

}  // namespace game
