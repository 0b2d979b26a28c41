#include "game/interface/buttons/corner_button.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"

namespace game {

namespace {
constexpr double kAway = 213, kTime = 0.3;
}

void CornerButton::build() {
  Object& button = part(Kind::Sprite, press, "button", row_.area);
  button.label = game.platform.texts.text("str_" + name);
  pressable(game, button, [this] { MouseDown(); }, {.sounds = row_.heard});
}

void CornerButton::MouseDown() {
  if (row_.reported) report(game, *row_.reported);
  if (*row_.pressSound) game.sounds->SoundSfx(row_.pressSound);
  game.bus.send(row_.message);
}

void PuzzleButton::build() {
  CornerButton::build();
  awaitShow();
}

void PuzzleButton::slideIn(double after) {
  appear(Channel::X, {{0, Even, kAway}, {after, Even, kAway}, {after + kTime, SlowDown, 0}});
  WidgetSetInput(true);  // players see it, and click it, before it has quite arrived
}

void PuzzleButton::slideOut(double after) {
  vanish(Channel::X, {{0, Even, 0}, {after, Even, 0}, {after + kTime, SpeedUp, kAway}});
}

}  // namespace game
