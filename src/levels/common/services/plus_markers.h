// The plus on an item of the bar that can be opened, and whether something can be done inside.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class PlusMarkers {
 public:
  explicit PlusMarkers(Game&) {}

  void CheckInvPlus() {}
  void ArrInvPlus() {}
};

}  // namespace game
