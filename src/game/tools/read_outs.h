// What is going on, in a corner of the field: where the player is, and which sounds, sequences and fonts are in use.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class ReadOuts {
 public:
  explicit ReadOuts(Game& game) : game_(game) {}

  void toggle();
  void follow(const std::string& next, const Names& done, const Names& more);
  // Every text says which font it is written in, until the next call.
  void showFonts();

 private:
  void walk(const std::string& name, const std::function<void(Object&)>& visit) const;

  Game& game_;
  std::map<std::string, std::string> playing_;                 // by object
  Names played_;                                               // the last ones, the newest first
  std::map<std::string, std::pair<std::string, bool>> texts_;  // as they were, while fonts are shown
};

}  // namespace game
