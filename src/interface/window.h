// Modal windows, one above the other.
#pragma once

#include "interface/widget.h"

namespace game {

class WindowStack : public Widget {
 public:
  explicit WindowStack(Game& game) : Widget(game, "int_window") {}
};

}  // namespace game
