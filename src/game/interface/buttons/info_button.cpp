#include "game/interface/buttons/info_button.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/interface/dialogs/text_dialog.h"

namespace game {

InfoButton::InfoButton(Game& game)
    : PuzzleButton(
          game, "int_button_info", Edge::Right,
          {.area = {924, 562, 92, 38}, .message = message::kRules, .pressSound = "reserved/aud_hint_txt_sfx"}) {}

void InfoButton::Show(const std::string& puzzle) {
  slideIn(0.3);
  ShowForGame = puzzle;
}

void InfoButton::Hide() {
  slideOut(0);
  ShowForGame.clear();
  game.ui.text->Hide();
}

}  // namespace game
