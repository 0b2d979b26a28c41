// The button that points at the next step, and recharges.
#pragma once

#include "interface/widget.h"

namespace game {

class HintButton : public Widget {
 public:
  explicit HintButton(Game& game) : Widget(game, "int_button_hint", Edge::Left) {}

  void Show() {}
  void Hide() {}
  void Reload(double /*share*/) {}  // of the full recharge, from now on
  double GetTime() const { return 0; }  // the share still to run
  void StartAnimReloadBegin() {}
};

}  // namespace game
