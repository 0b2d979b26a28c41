// The button that tells the rules of a puzzle.
#pragma once

#include "interface/widget.h"

namespace game {

class InfoButton : public Widget {
 public:
  explicit InfoButton(Game& game) : Widget(game, "int_button_info", Edge::Right) {}

  void Show(const std::string& puzzle) { ShowForGame = puzzle; }
  void Hide() { ShowForGame.clear(); }
  std::string ShowForGame;  // the puzzle whose buttons are up
};

}  // namespace game
