// Moves things about while the game runs, and says where they are then, as a scene file would.
//
// Z takes what lies under the pointer, and once more what it lies in. The number pad moves it by a unit, with 9 and 3
// it turns, and X makes each step ten times as large.
#pragma once

#include <string>

namespace game {

class Game;

class Placer {
 public:
  explicit Placer(Game& game) : game_(game) {}

  bool press(int key);  // whether the key was for the placer
  std::string told() const;

 private:
  void take();

  Game& game_;
  std::string thing_;
  bool far_ = false;
};

}  // namespace game
