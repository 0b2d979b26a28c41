// The plus on an item of the bar that opens: it sparkles while something can be done inside.
#pragma once

#include "game/rules/hints.h"

namespace game {

class PlusMarkers {
 public:
  explicit PlusMarkers(Game& game) : game_(game) {}

  void ArrInvPlus();    // once a level has loaded; from then on they follow what happens
  void CheckInvPlus();  // after everything else that may have changed it
  void CheckInvPlusOnOff(const std::string& item, bool on);

 private:
  bool canBeDone(const HintRecord& record) const;

  Game& game_;
  std::map<std::string, Names> steps_;  // still to be done inside each item
};

}  // namespace game
