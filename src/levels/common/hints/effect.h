// Shows a hint: sparks that spiral in on their target, or a glow on an item of the bar.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class HintEffect {
 public:
  explicit HintEffect(Game&) {}

  void HintShowAnm(const std::string& /*target*/, bool /*inItemScene*/ = false) {}
  void DeleteHintFx() {}
  void DeleteZzHintFx(const std::string& /*zone*/) {}
};

}  // namespace game
