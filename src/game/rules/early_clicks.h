// Clicks that come while a lock is still up, and aren't lost: once all locks have fallen, they are made in their order,
// each as if it came only then, and on the thing that was clicked, wherever that is by now. One that would meet
// something else isn't made.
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
    std::string place, on;  // nothing for Escape
    Point from, within;     // on the field, and in what lies there
    double when = 0;
    std::optional<Point> to;  // where it was let go, once it was
    bool isMove = false;      // in a puzzle, whose pieces change places
    bool isAhead = false;     // where an opening close-up has nothing yet
  };

  std::string under(Point at) const;  // the place itself, where nothing else answers
  void makeUp();

  Game& game_;
  std::deque<Click> clicks_;
};

}  // namespace game
