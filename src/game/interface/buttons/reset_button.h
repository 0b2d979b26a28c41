// The button that puts a puzzle back to its start.
#pragma once

#include "game/interface/buttons/corner_button.h"

namespace game {

class ResetButton : public PuzzleButton {
 public:
  explicit ResetButton(Game& game)
      : PuzzleButton(game, "int_button_reset", Edge::Right,
                     {.area = {924, 608, 92, 38}, .label = "Reset", .message = "Event_ButtonReset_Click"}) {}

  void Show() { slideIn(0); }
  void Hide() { slideOut(0.3); }
};

}  // namespace game
