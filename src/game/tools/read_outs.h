// What is going on, in a corner of the field: where the player is, and which sounds and sequences play.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class ReadOuts {
 public:
  explicit ReadOuts(Game& game) : game_(game) {}

  bool isOn() const;
  void toggle();
  void show(bool on);  // unless nobody wants to see it
  double width() const;
  void follow(const std::string& next, const Names& done, const std::string& more);

 private:
  Game& game_;
  std::map<std::string, std::string> playing_;  // by object
  Names played_;                                // the last ones, the newest first
};

}  // namespace game
