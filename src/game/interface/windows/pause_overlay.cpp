#include "game/interface/windows/pause_overlay.h"

#include "game/core/game.h"

namespace game {

void PauseOverlay::build() {
  cover("obj_int_pause_pause");
  part(Kind::Sprite, "spr_int_pause", "shade", kWholeField);
  Object& text = words("txt_int_pause", {512, 384}, 48);
  text.text = "str_int_pause";
  text.style.colour = {1, 0.97, 0.9};
  awaitShow();
  paused_ = game.bus.on(engine::message::kPaused, [this](const Value&) { come(); });
  unpaused_ = game.bus.on(engine::message::kUnpaused, [this](const Value&) { go(); });
}

}  // namespace game
