// What the buttons around the picture do.
//
// Widgets, panels and the window know nothing of the rules: they say on the bus what the player did, and here
// each message finds its answer.
#pragma once

#include "game/hints/dispatcher.h"

namespace game {

class Module;

class Buttons {
 public:
  explicit Buttons(Game& game);

  void Back();  // Escape, or a phone's back key

 private:
  bool leaveTop();
  void tellRules();
  void openMap();
  void reset();
  void skip(bool charged);

  Module* puzzle() const;

  Game& game_;
  HintDispatcher hints_;
  std::vector<engine::Subscription> messages_;
};

}  // namespace game
