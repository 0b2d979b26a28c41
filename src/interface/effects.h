// The sparkles that show a hint inside a hidden-object scene.
#pragma once

#include "interface/widget.h"

namespace game {

class Sparkle : public Widget {
 public:
  explicit Sparkle(Game& game) : Widget(game, "int_effects") {}
};

}  // namespace game
