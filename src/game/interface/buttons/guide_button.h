// The button that opens the strategy guide.
#pragma once

#include "game/core/messages.h"
#include "game/interface/buttons/corner_button.h"

namespace game {

class GuideButton : public CornerButton {
 public:
  explicit GuideButton(Game& game)
      : CornerButton(game, "int_button_guide", Edge::Left,
                     {.area = {8, 606, 92, 38}, .message = message::kGuide, .reported = Report::GuideWanted}) {}
};

}  // namespace game
