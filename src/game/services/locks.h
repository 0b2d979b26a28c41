// Input locks: while an action plays, the player must not start a second one.
//
// Each lock is a blocker over the whole field, above all windows and below the captions. The global
// lock is one flag and no counter: a single release lowers it. The others are independent of it. While the level is
// paused, none keeps the player from the window that it waits for.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Locks {
 public:
  explicit Locks(Game& game);

  // False when the lock was up already, so a second click starts nothing.
  bool Lock(bool on);
  void LockRm(bool on);  // rooms change
  void LockCustom(const std::string& name, bool on);

  bool any() const;                                // whether some lock keeps the player waiting
  bool isPlaying() const { return LockStateNow; }  // the global one
  bool tookClick() const;                          // whether one was up already when the player clicked just now
  std::string below(Point at) const;               // what would take a click there without them

  Object& blocker(const std::string& name);  // keeps the player waiting as long as it takes input

 private:
  void set(const std::string& name, bool on);

  Game& game_;
  bool LockStateNow = false;
  engine::Subscription levelPause_;
};

}  // namespace game
