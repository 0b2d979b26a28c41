// How a found thing dissolves, and the close-up of a puzzle inside a zone.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class FoundEffect {
 public:
  explicit FoundEffect(Game&) {}

  void FxAnmObj(const std::string& /*object*/) {}
};

}  // namespace game
