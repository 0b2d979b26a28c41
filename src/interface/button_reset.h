// The button that puts a puzzle back to its start.
#pragma once

#include "interface/widget.h"

namespace game {

class ResetButton : public Widget {
 public:
  explicit ResetButton(Game& game) : Widget(game, "int_button_reset", Edge::Right) {}

  void Show() {}
  void Hide() {}
};

}  // namespace game
