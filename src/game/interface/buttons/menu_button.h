// The button that opens the options.
#pragma once

#include "game/core/messages.h"
#include "game/interface/buttons/corner_button.h"

namespace game {

class MenuButton : public CornerButton {
 public:
  explicit MenuButton(Game& game)
      : CornerButton(game, "int_button_menu", Edge::Right,
                     {.area = {908, 722, 108, 38},
                      .message = message::kMenu,
                      .pressSound = "reserved/aud_click_menu",
                      .heard = true}) {}
};

}  // namespace game
