// A click on what no step has bound. The whole of a thing answers like the spot on it that does; of all others the
// heroine says that they are of no use, so that nobody wonders whether the click was seen.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class IdleClicks {
 public:
  explicit IdleClicks(Game& game);

 private:
  void click(Point at);
  std::string spotOn(const std::string& thing, const std::string& place, Point at) const;

  Game& game_;
  engine::Subscription missed_;
};

}  // namespace game
