// The movements that rooms and puzzles share.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Anim {
 public:
  explicit Anim(Game& game) : game_(game) {}

  // Plays a sequence with its sound. With neither object nor sequence, the end comes at the next tick.
  void AnimPlay(const std::string& object, const std::string& sequence, Action end = {}, const std::string& sound = "");

  // Fades from where the opacity stands; `time` is for the whole way, so a glow cut short turns back
  // at the same speed. On a missing object nothing runs, and `end` neither.
  void Light(const std::string& object, bool on, double most = 1, double time = 0.3, Action end = {});

 private:
  Game& game_;
};

}  // namespace game
