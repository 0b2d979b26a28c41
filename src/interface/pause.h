// Covers the game while the window has lost the player.
#pragma once

#include "interface/widget.h"

namespace game {

class PauseOverlay : public Widget {
 public:
  explicit PauseOverlay(Game& game) : Widget(game, "int_pause") {}
};

}  // namespace game
