// Clicks that come while a lock is still up, and aren't lost: once all locks have fallen, they are made in their order,
// as long as each still meets the same thing or puts down what is in the hand. A double click counts once.
#pragma once

#include <deque>

#include "game/core/words.h"

namespace game {

class Game;

class EarlyClicks {
 public:
  explicit EarlyClicks(Game& game) : game_(game) {}

  // What the locks have kept from the game, and that one of them has fallen.
  void press(Point at);
  void release(Point at);
  void leave();  // by a key
  void makeUpSoon();

  // What a move in a puzzle takes: less as soon as the player has made the next one.
  double hurried(double seconds) const;

 private:
  struct Click {
    std::string on;  // nothing for a move in a puzzle: its pieces change places
    Point from;
    std::optional<Point> to;  // where it was let go, once it was
    bool leaves = false;      // by a key
  };

  void makeUp();

  Game& game_;
  std::deque<Click> clicks_;
};

}  // namespace game
