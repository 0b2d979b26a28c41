// Items leave the bar with their last use.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Items {
 public:
  explicit Items(Game& game) : game_(game) {}

  // The item and the use that is being made of it, without "inv_" and "use_". That use counts as made,
  // whether it is played now (and not done yet) or replayed from a saved game.
  void ProcessMultiUseAll(const std::string& item, const std::string& use);

 private:
  Game& game_;
};

}  // namespace game
