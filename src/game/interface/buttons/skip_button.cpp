#include "game/interface/buttons/skip_button.h"

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/messages.h"

namespace game {

SkipButton::SkipButton(Game& game)
    : RechargeButton(game, "int_button_skip",
                     {.message = message::kSkip,
                      .field = "skip_ready",
                      .configured = "skip_time",
                      .chosen = &CustomMode::skip,
                      .seconds = &CustomMode::skip_value,
                      .allowed = skipsAllowed,
                      .drain = 1,
                      .key = 'S'}) {}

void SkipButton::build() {
  RechargeButton::build();
  awaitShow();
  game.stage[skin].opacity = 0;
}

}  // namespace game
