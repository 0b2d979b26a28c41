// What a scene of pairs shows in the place of a list: the things that the player has picked, a light for each pair
// that is found, and how many are left. Things of the pair that closes the scene have a slot of their own, where they
// stay.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class PairPanel {
 public:
  // `text` tells how many are left.
  PairPanel(Game& game, std::string scene, std::size_t pairs, std::string text)
      : game_(game), scene_(std::move(scene)), text_(std::move(text)), pairs_(pairs) {}

  void build();

  void LoadLights(std::size_t found);                            // as an earlier visit has left them
  void SendTask(const std::string& picture, bool last = false);  // one more that is picked
  void ClearTask();                                              // they don't belong together
  void CompleteTask(std::size_t found);                          // they do

 private:
  void write(std::size_t found);
  void emptySlots();

  Game& game_;
  const std::string scene_, text_;
  const std::size_t pairs_;
  int picked_ = 0;
};

}  // namespace game
