// The prize for a hunt that is won. What follows is decided by who hears that it has been taken.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class SceneCompleteDialog : public Overlay {
 public:
  explicit SceneCompleteDialog(Game& game) : Overlay(game, "int_dialog_ho", {0.6, 0.6, SlowDown, SpeedUp, true}) {}

  void Show(const std::string& prize);  // a picture, which leaves its place
  void Back();

 private:
  void build() override;
  void press();
};

}  // namespace game
