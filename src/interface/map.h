// The map: rooms, what waits there, and the quick way to them.
#pragma once

#include "interface/widget.h"

namespace game {

class Map : public Widget {
 public:
  explicit Map(Game& game) : Widget(game, "int_map") {}

  void Show() {}
};

}  // namespace game
