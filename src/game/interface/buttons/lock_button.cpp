#include "game/interface/buttons/lock_button.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/interface/controls.h"
#include "game/interface/panels/inventory.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kLoose = "spr_int_button_lock", kPinned = "spr_int_button_lock_1";
}

void LockButton::build() {
  // It moves with the bar; without a bar there is nothing to pin.
  game.stage.detach(name);
  game.stage.attach(name, "obj_int_inventory_lock");
  const Rect area{-38, -16, 76, 32};
  const engine::Texts& texts = game.platform.texts;
  part(Kind::Sprite, kLoose, "button", area).label = texts.text("str_int_button_lock");
  part(Kind::Sprite, kPinned, "button", area).label = texts.text("str_int_button_lock_pinned");
  pressable(game, part(Kind::Sprite, "obj_int_button_lock", "none", area), [this] { press(); });
  SetLock(true);
}

void LockButton::press() {
  Inventory& bar = *game.ui.inventory;
  game.sounds->SoundSfx(bar.InventoryAutoHideGet() ? "reserved/aud_inv_lock" : "reserved/aud_inv_unlock");
  game.bus.send(message::kPin);
  bar.InventoryAutoHideGet() ? bar.InventoryClose() : bar.InventoryOpen();
}

void LockButton::SetLock(bool autohide) {
  game.stage[kLoose].opacity = autohide;
  game.stage[kPinned].opacity = !autohide;
}

}  // namespace game
