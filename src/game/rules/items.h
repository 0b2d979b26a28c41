// Items that are more than one thing: they leave the bar with their last use, and some are whole only once
// all their parts have been found.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Items {
 public:
  explicit Items(Game& game) : game_(game) {}

  // The item and the use that is being made of it, without "inv_" and "use_". That use counts as made,
  // whether it is played now (and not done yet) or replayed from a saved game.
  void ProcessMultiUseAll(const std::string& item, const std::string& use);

  // The pick-ups of its parts, as the story lists them: some may lie in rooms that aren't made yet.
  Names partsOf(const std::string& item) const;

  // A part has reached the bar, by its pick-up. The item can be used once all of them have landed.
  void partArrived(const std::string& item, const std::string& event);

 private:
  Game& game_;
  // What the pointer did, as it came and as it went, before the item was complete.
  std::map<std::string, std::pair<Handler, Handler>> whole_;
};

}  // namespace game
