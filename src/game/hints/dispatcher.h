// Answers the hint button: chooses the next step, and points at whatever the player has to do first to get
// there from where they stand.
//
// Only a hint that shows the step itself costs a recharge. One that shows the way leaves the button ready,
// so that the player can follow it.
#pragma once

#include "game/rules/hints.h"

namespace game {

class HintDispatcher {
 public:
  explicit HintDispatcher(Game& game) : game_(game) {}

  void ButtonHint_Click(bool charged);

 private:
  void hintScene(const std::string& scene);
  HintRecord entrance(const std::string& room) const;
  void lead(HintRecord record);
  void offerTeleport(const std::string& room);
  void show(const HintRecord& record);
  void spend();

  Game& game_;
};

}  // namespace game
