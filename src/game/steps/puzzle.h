// Something to solve, in a zone, in a mini-game of its own or in an item that opens: what all of them
// share is that they remember how far the player has come, can be put back and skipped, and are won once.
//
// A place has one by naming it in its rows (see Playable); its kinds live in game/puzzles.
#pragma once

#include "game/steps/step.h"

namespace game {

class Puzzle {
 public:
  // "booth": winning it is the event "win_booth". The board is the object that all pieces lie on.
  Puzzle(Game& game, std::string name, std::string board)
      : game(game), name(std::move(name)), board(std::move(board)) {}
  virtual ~Puzzle() = default;
  Puzzle(const Puzzle&) = delete;

  Game& game;
  const std::string name, board;

  bool won() const;
  bool inPlay() const { return shown_ && !won(); }

  // As soon as it can be played, and each time that its place opens again.
  void play();
  void prepare();        // its pieces where they are then: the place is seen before it has opened
  virtual void leave();  // its place closes

  // Nothing, once it is won.
  void Reset();
  void Skip();

  // Adds to the row of its win what every puzzle of this kind does then.
  virtual void complete(Step& /*win*/) {}

  // Makes what no scene file has: the board in the place, where that has room, and the pieces on it.
  virtual void sketch(const std::string& place, Point at) const = 0;

 protected:
  // Takes a saved state; false for one that this puzzle can't have had.
  virtual bool restore(const Value& state) = 0;
  virtual Value state() const = 0;
  virtual void enter();     // each time that it can be played: its buttons take the place of the hint
  virtual void show() = 0;  // the pieces where the state has them, ready to be moved
  virtual bool followsFinger() const { return false; }  // so closely that the device must not drag by itself
  virtual void rest() {}                                // the same once it is won, where it can still be seen
  virtual void reset() = 0;
  virtual void skip() = 0;

  void save() const;
  void win();

  // A panel of this size when its name calls it a sprite, else just a group.
  Object& sketchBoard(const std::string& place, Point at, Point size) const;

 private:
  bool shown_ = false;  // once for each level load, until it is won
};

}  // namespace game
