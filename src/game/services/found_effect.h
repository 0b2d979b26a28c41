// A found thing rises above everything, sparkles and dissolves.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class FoundEffect {
 public:
  explicit FoundEffect(Game& game) : game_(game) {}

  // The thing takes no input from the start, so it can be found only once.
  void FxAnmObj(const std::string& object, Action end = {});

  // Above everything, in the same place and as large as before.
  void lift(const std::string& object);

 private:
  Game& game_;
};

}  // namespace game
