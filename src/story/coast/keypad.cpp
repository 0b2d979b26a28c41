#include "story/coast/keypad.h"

#include "game/core/game.h"
#include "game/hints/hint_effect.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/steps/steps.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kTime = 0.5;
constexpr Point kButton{46, 40}, kLamp{30, 14};
constexpr engine::Colour kGreen{0.45, 0.85, 0.4}, kRed{0.9, 0.3, 0.25}, kOff{0.25, 0.22, 0.26};
}  // namespace

void Keypad::sketch(const std::string& panel) const {
  Object& back = game_.stage[panel];
  back.look = "panel";
  back.label = " ";
  back.width = 3 * (kButton.x + 8) + 16;
  back.height = 4 * (kButton.y + 8) + 52;
  back.onPress = [] {};  // only its buttons open the door
  const auto lay = [&](const std::string& name, const char* look, Point at, Point size) -> Object& {
    Object& object = game_.stage.create(Kind::Sprite, name, panel);
    object.look = look;
    object.x = at.x;
    object.y = at.y;
    object.width = size.x;
    object.height = size.y;
    return object;
  };
  const double top = -back.height / 2;
  for (std::size_t i = 0; i < code_.size(); ++i) {
    const Point at{(static_cast<double>(i) - static_cast<double>(code_.size() - 1) / 2) * (kLamp.x + 8), top + 24};
    lay(prefix_ + "light_" + std::to_string(i + 1), "flat", at, kLamp).tint = kOff;
    for (const auto& [colour, tint] : {std::pair{"green", kGreen}, std::pair{"red", kRed}}) {
      Object& light = lay(lamp(colour, i), "flat", at, kLamp);
      light.tint = tint;
      light.opacity = 0;
      light.depth = 1;
    }
  }
  for (int digit = 0; digit < 10; ++digit) {
    const int place = digit == 0 ? 10 : digit - 1;  // as on every keypad, the nought is below the others
    const Point at{(place % 3 - 1) * (kButton.x + 8), top + 66 + place / 3 * (kButton.y + 8)};
    lay(button(digit), "puzzle", at, kButton).label = std::to_string(digit);
  }
}

void Keypad::bind() {
  for (int digit = 0; digit < 10; ++digit) {
    Object& key = game_.stage[button(digit)];
    key.input = true;
    key.onPress = [this, digit] { press(digit); };
    game_.cursors->showOver(key, CURSOR_HAND);
  }
}

// Whoever knows the digits need not wait for their lamps, but for the last one.
void Keypad::press(int digit) {
  if (digit != code_[entered_]) return wrong();
  game_.sounds->SoundSfx("aud_mmg_" + name_ + "_true");
  game_.motion.animate(lamp("green", entered_++), Channel::Opacity, {{0, Even, 0}, {kTime, Even, 1}});
  if (entered_ < code_.size()) return;
  game_.locks->Lock(true);
  game_.timers->StartTimer(kTime, [this] {
    game_.locks->Lock(false);
    game_.steps->perform("clk_" + name_);
  });
}

void Keypad::wrong() {
  game_.sounds->SoundSfx("aud_mmg_" + name_ + "_wrong");
  game_.motion.animate(lamp("red", entered_), Channel::Opacity, {{0, Even, 0}, {kTime / 2, Even, 1}, {kTime, Even, 0}});
  while (entered_ > 0) {
    const std::string lit = lamp("green", --entered_);
    game_.motion.animate(lit, Channel::Opacity, {{0, Even, game_.stage[lit].opacity}, {kTime, Even, 0}});
  }
}

void Keypad::hint() const {
  if (entered_ < code_.size()) game_.hintEffect->HintShowAnm(button(code_[entered_]));
}

}  // namespace game
