// The button that opens the options.
#pragma once

#include "interface/widget.h"

namespace game {

class MenuButton : public Widget {
 public:
  explicit MenuButton(Game& game) : Widget(game, "int_button_menu", Edge::Right) {}
};

}  // namespace game
