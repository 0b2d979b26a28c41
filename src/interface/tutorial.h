// The bubble that explains the controls, with arrows.
#pragma once

#include "interface/widget.h"

namespace game {

class TutorialWindow : public Widget {
 public:
  explicit TutorialWindow(Game& game) : Widget(game, "int_tutorial") {}

  struct Arrow {
    double x, y;  // from the window's centre
    double angle;
  };
  void Show(const std::string& /*text*/, bool /*block*/, Point /*at*/, const std::vector<Arrow>& /*arrows*/) {}
  void Hide() {}
  bool IsActive() const { return false; }
};

}  // namespace game
