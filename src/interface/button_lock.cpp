#include "interface/button_lock.h"

#include "interface/inventory.h"
#include "levels/common/services/sounds.h"
#include "shared/game.h"

namespace game {

namespace {
const std::string kButton = "obj_int_button_lock", kLight = "spr_int_button_lock_light";
const std::string kLoose = "spr_int_button_lock", kPinned = "spr_int_button_lock_1";
}  // namespace

void LockButton::build() {
  // It moves with the bar; without a bar there is nothing to pin.
  game.stage.detach(name);
  game.stage.attach(name, "obj_int_inventory_lock");
  for (const std::string& object : {kLoose, kPinned, kLight, kButton}) {
    Object& layer = part(Kind::Sprite, object);
    layer.width = 64;
    layer.height = 32;
    layer.label = " ";
    layer.look = "none";
  }
  game.stage[kLoose].look = game.stage[kPinned].look = "button";
  game.stage[kLoose].label = "pin";
  game.stage[kPinned].label = "unpin";
  game.stage[kLight].look = "glow";
  game.stage[kLight].opacity = 0;
  game.stage[kButton].input = true;
  game.stage[kButton].onPress = [this] { press(); };
  glow(kButton, {kLight});
  SetLock(true);
}

void LockButton::press() {
  Inventory& bar = *game.ui.inventory;
  const bool release = !bar.InventoryAutoHideGet();
  game.sounds->SoundSfx(release ? "reserved/aud_inv_unlock" : "reserved/aud_inv_lock");
  bar.InventoryAutoHideSet(release);
  release ? bar.InventoryClose() : bar.InventoryOpen();
}

void LockButton::SetLock(bool autohide) {
  game.stage[kLoose].opacity = autohide;
  game.stage[kPinned].opacity = !autohide;
}

}  // namespace game
