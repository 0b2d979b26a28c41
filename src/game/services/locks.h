// Input locks: while an action plays, the player must not start a second one.
//
// Each lock is a blocker over the whole field, above all windows and below the captions. The global
// lock is one flag and no counter: a single release lowers it. The others are independent of it.
//
// A click that comes too early isn't lost: once the locks have fallen, all are made in their order, as long as each
// still meets the same thing or puts down what is in the hand. A double click counts once.
#pragma once

#include <deque>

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
  // For what goes with a click: another one soon after it in the same place isn't meant for what lies behind.
  void LockHere(double seconds = 0.5);

  void ClickSoon(const std::string& button);  // for a key that means the same: in its turn, if that can be clicked then

  bool any() const;        // whether some lock keeps the player waiting
  bool tookClick() const;  // whether one was up already when the player clicked just now
  // What a move in a puzzle takes: less as soon as the player has made the next one.
  double hurried(double seconds) const;

 private:
  struct Click {
    std::string on;  // nothing for a move in a puzzle: its pieces change places
    Point from;
    std::optional<Point> to;  // where it was let go, once it was
  };

  void set(const std::string& name, bool on);
  Object& blocker(const std::string& name);
  std::string under(Point at) const;  // the locks
  void remember(Point at);
  void makeUpSoon();
  void makeUp();

  Game& game_;
  bool LockStateNow = false;
  std::string cause_;  // what lay under the pointer as the first lock rose
  std::deque<Click> early_;
};

}  // namespace game
