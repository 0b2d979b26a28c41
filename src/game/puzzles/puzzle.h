// Something to solve, in a zone, in a mini-game of its own or in an item that opens: what all of them
// share is that they remember how far the player has come, can be put back and skipped, and are won once.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Puzzle {
 public:
  // "booth": winning it is the event "win_booth".
  Puzzle(Game& game, std::string name) : game(game), name(std::move(name)) {}
  virtual ~Puzzle() = default;
  Puzzle(const Puzzle&) = delete;

  bool won() const;

  // As soon as it can be played, and each time that its place opens again.
  void play();

  // Nothing, once it is won.
  void Reset();
  void Skip();

 protected:
  // Takes a saved state; false for one that this puzzle can't have had.
  virtual bool restore(const Value& state) = 0;
  virtual Value state() const = 0;
  virtual void show() = 0;  // the pieces where the state has them, ready to be moved
  virtual void rest() {}    // the same once it is won, where it can still be seen
  virtual void reset() = 0;
  virtual void skip() = 0;

  void save() const;
  void win() const;

  Game& game;
  const std::string name;

 private:
  bool shown_ = false;  // once for each level load
};

}  // namespace game
