// The button that opens the map.
#pragma once

#include "interface/widget.h"

namespace game {

class MapButton : public Widget {
 public:
  explicit MapButton(Game& game) : Widget(game, "int_button_map", Edge::Right) {}
};

}  // namespace game
