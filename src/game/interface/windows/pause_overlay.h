// Covers the game while the window has lost the player. The game itself stands still then, so there is nothing
// to hold.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class PauseOverlay : public Overlay {
 public:
  explicit PauseOverlay(Game& game) : Overlay(game, "int_pause", {0, 0.3, Both, Both}) {}

 private:
  void build() override;

  engine::Subscription paused_, unpaused_;
};

}  // namespace game
