// Finds the step that the player can do next, here.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class HintSearch {
 public:
  explicit HintSearch(Game&) {}

  void SmartHint_Init() {}
  // The places inside a room, in the order of the walkthrough.
  Names placesIn(const std::string& /*room*/) const { return {}; }
  // The room that a zone, mini-game or scene lies in; empty when nothing is known.
  std::string roomOf(const std::string& /*place*/) const { return ""; }
};

}  // namespace game
