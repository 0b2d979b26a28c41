// The button that solves a puzzle once it is charged.
#pragma once

#include "interface/widget.h"

namespace game {

class SkipButton : public Widget {
 public:
  explicit SkipButton(Game& game) : Widget(game, "int_button_skip", Edge::Left) {}

  void Show() {}
  void Hide() {}
  void Reload(double /*share*/, double /*multiplier*/ = 1) {}
  double GetTime() const { return 0; }
};

}  // namespace game
