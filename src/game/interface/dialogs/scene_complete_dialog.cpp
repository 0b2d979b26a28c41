#include "game/interface/dialogs/scene_complete_dialog.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kAround = "obj_int_dialog_ho_exit", kPanel = "spr_int_dialog_ho", kPrize = "obj_int_dialog_ho";
}

void SceneCompleteDialog::build() {
  game.stage[skin].x = 512;
  game.stage[skin].y = 340;
  fitPanel({460, 440});
  const Action close = whenShown([this] { press(); });
  cover(kAround).onPress = close;
  hover(game, kAround, {.cursor = CURSOR_DOWN});
  Object& panel = part(Kind::Sprite, kPanel, "panel", {-230, -210, 460, 420});
  panel.input = true;
  panel.onPress = close;
  words("txt_int_dialog_ho_header", {0, -164}, 30).text = "str_int_dialog_ho_header";
  part(Kind::Sprite, "spr_int_dialog_ho_light", "glow", {-170, -150, 340, 300});
  part(Kind::Group, kPrize);
  makeButton(game, skin, "obj_int_dialog_ho_button", {-100, 142, 200, 48}, "str_int_dialog_ho_button", close, {});
  awaitShow();
}

void SceneCompleteDialog::Show(const std::string& prize) {
  if (!added()) return;
  for (const std::string& before : game.stage.children(kPrize)) game.stage.detach(before);
  game.stage.attach(prize, kPrize);
  Object& picture = game.stage[prize];
  picture.active = picture.visible = true;
  picture.input = false;
  picture.x = picture.y = 0;
  game.sounds->SoundSfx("reserved/aud_ho_win");
  come();
}

void SceneCompleteDialog::Back() {
  if (isShown()) press();
}

void SceneCompleteDialog::press() {
  go();
  giveWay(0.9);  // whoever clicks again means no way on behind it
  game.bus.send(message::kPrizeIsTaken);
}

}  // namespace game
