// The button that tells the rules of a puzzle.
#pragma once

#include "game/interface/buttons/corner_button.h"

namespace game {

class InfoButton : public PuzzleButton {
 public:
  explicit InfoButton(Game& game);

  void Show(const std::string& puzzle);
  void Hide();  // with the rules, if they are being read

  std::string ShowForGame;  // the puzzle whose buttons are up
};

}  // namespace game
