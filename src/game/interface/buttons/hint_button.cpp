#include "game/interface/buttons/hint_button.h"

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/messages.h"
#include "game/phone/report.h"
#include "game/phone/touch.h"
#include "game/services/sounds.h"

namespace game {

HintButton::HintButton(Game& game)
    : RechargeButton(game, "int_button_hint",
                     {.message = message::kHint,
                      .field = "hint_state",
                      .configured = "hint_time",
                      .chosen = &CustomMode::hint,
                      .seconds = &CustomMode::hint_value,
                      .allowed = hintsAllowed,
                      .drain = 1.5,
                      .key = 'H',
                      .chargedSound = "reserved/aud_hinton"}) {}

void HintButton::MouseDown() {
  report(game, Report::HintWanted);
  game.touch->resetZoom();
  RechargeButton::MouseDown();
}

void HintButton::StartAnimReloadBegin() { game.sounds->SoundSfx("reserved/aud_hint"); }

}  // namespace game
