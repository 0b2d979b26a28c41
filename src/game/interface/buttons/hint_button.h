// The button that points at the next step.
#pragma once

#include "game/interface/buttons/recharge_button.h"

namespace game {

class HintButton : public RechargeButton {
 public:
  explicit HintButton(Game& game);

  void MouseDown() override;
  void StartAnimReloadBegin();  // a hint has been given, and the charge is heard to go
};

}  // namespace game
