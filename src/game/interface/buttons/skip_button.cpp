#include "game/interface/buttons/skip_button.h"

#include "game/core/game.h"
#include "game/core/game_mode.h"

namespace game {

SkipButton::SkipButton(Game& game)
    : RechargeButton(game, "int_button_skip",
                     {.label = "Skip",
                      .refused = "No\nskips",
                      .message = "Event_ButtonSkip_Click",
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
