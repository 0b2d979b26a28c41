// One-shot timers. They hang in the level, so they wait while it is paused and end with it.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Timers {
 public:
  explicit Timers(Game& game);

  // With a delay of 0 the action comes at the next tick.
  void StartTimer(double delay, Action action);

  // A named timer exists just as long as it runs; starting it again begins anew, and deleting its
  // object calls it off.
  void StartTimer(const std::string& name, double delay, Action action);

 private:
  Game& game_;
  unsigned long started_ = 0;
};

}  // namespace game
