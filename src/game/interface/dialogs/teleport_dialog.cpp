#include "game/interface/dialogs/teleport_dialog.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/hints/hint_effect.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"
#include "game/toolkit/photograph.h"

namespace game {

namespace {
const std::string kPicture = "spr_int_dialog_hint", kButton = "obj_int_dialog_hint_teleport",
                  kRoomName = "txt_int_dialog_hint_room_name";
constexpr double kTime = 0.3;
}  // namespace

void TeleportDialog::build() {
  game.stage[skin].x = 512;
  game.stage[skin].y = 384;
  game.stage[skin].scaleX = game.stage[skin].scaleY = enlarged(game, {440, 376});
  Object& beside = part(Kind::Sprite, "spr_int_dialog_hint_beside", "none", {-750, -500, 1500, 1000});
  beside.input = !game.platform.config.onDevice();
  beside.onPress = [this] { Hide(); };
  part(Kind::Sprite, "spr_int_dialog_hint_back", "panel", {-220, -188, 440, 376}).input = true;
  makeText(game, skin, kRoomName, {0, -160}, 24);
  part(Kind::Sprite, kPicture, "none", {-192, -126, 384, 216}).input = true;
  Object& button = part(Kind::Sprite, kButton, "button", {-110, 118, 220, 48});
  button.label = game.platform.texts.text("str_int_dialog_hint_teleport");
  pressable(game, button, {});
  hover(game, kPicture);
  awaitShow();
}

void TeleportDialog::Show(const std::string& room) {
  hangUp(game.stage, takePhotograph(game, room, kWholeField), kPicture);
  game.stage[kPicture].onPress = game.stage[kButton].onPress = [this, room] { press(room); };
  game.stage[kRoomName].text = "pop_" + GetObjectName(room);
  appear(Channel::Opacity, {{0, SlowDown, 0}, {kTime, SlowDown, 1}});
  WidgetSetInput(true);
}

void TeleportDialog::press(const std::string& room) {
  game.navigation->GotoRoom(room);
  Hide();
  game.sounds->SoundSfx("reserved/aud_teleport");
}

void TeleportDialog::Hide() {
  if (!game.stage[name].input) return;
  vanish(Channel::Opacity, {{0, SlowDown, 1}, {kTime, SlowDown, 0}}, [this] { game.hintEffect->DeleteHintFx(); });
}

}  // namespace game
