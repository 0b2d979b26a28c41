// The pin on the inventory bar that keeps it open.
#pragma once

#include "game/interface/widget.h"

namespace game {

class LockButton : public Widget {
 public:
  explicit LockButton(Game& game) : Widget(game, "int_button_lock") {}

  void SetLock(bool autohide);  // what the picture says

 private:
  void build() override;
  void press();
};

}  // namespace game
