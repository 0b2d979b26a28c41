// The button that solves a puzzle once it is charged. Each puzzle keeps its own charge.
#pragma once

#include "game/interface/buttons/recharge_button.h"

namespace game {

class SkipButton : public RechargeButton {
 public:
  explicit SkipButton(Game& game);

 protected:
  void build() override;
};

}  // namespace game
