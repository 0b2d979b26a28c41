// The button that puts a puzzle back to its start.
#pragma once

#include "game/core/messages.h"
#include "game/interface/buttons/corner_button.h"

namespace game {

class ResetButton : public PuzzleButton {
 public:
  explicit ResetButton(Game& game)
      : PuzzleButton(game, "int_button_reset", Edge::Right, {.area = {924, 608, 92, 38}, .message = message::kReset}) {}

  void Show() { slideIn(0); }
  void Hide() { slideOut(0.3); }
};

}  // namespace game
