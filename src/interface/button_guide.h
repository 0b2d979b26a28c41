// The button that opens the strategy guide.
#pragma once

#include "interface/widget.h"

namespace game {

class GuideButton : public Widget {
 public:
  explicit GuideButton(Game& game) : Widget(game, "int_button_guide", Edge::Left) {}
};

}  // namespace game
