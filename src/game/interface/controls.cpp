#include "game/interface/controls.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {

constexpr double kLeastSize = 14;
constexpr double kPressed = 0.92;  // a button gives way

std::string lightOf(const std::string& control) { return "spr_" + GetObjectName(control) + "_focus"; }

// Words go back to the colour that they had, and dark ones on paper keep it.
using Resting = std::shared_ptr<std::optional<engine::Colour>>;

void light(Game& game, const std::string& control, bool on, const Resting& resting) {
  const std::string text = "txt_" + GetObjectName(control);
  if (!*resting) *resting = game.stage[text].style.colour;
  // The words of a button at rest turn at once, while its light still comes.
  const double time = 0.3 * game.stage[lightOf(control)].opacity;
  const engine::Colour from = game.stage[text].style.colour, rest = **resting,
                       to = on && rest != kPaperText ? engine::Colour{1, 1, 1} : rest;
  game.motion.animate(text, Channel::TextColour, {{0, Even, from.r, from.g, from.b}, {time, Even, to.r, to.g, to.b}},
                      on ? Action() : [resting] { resting->reset(); });
  game.anim->Light(lightOf(control), on);
}

}  // namespace

engine::TextStyle buttonText(double size, engine::Colour colour) {
  engine::TextStyle style;
  style.size = size;
  style.colour = colour;
  style.outline = 2;
  return style;
}

void clickSound(Game& game) { game.sounds->SoundSfx("reserved/aud_click_menu"); }

Object& makeSheet(Game& game, const std::string& parent, const std::string& object, const std::string& look,
                  const Rect& area) {
  Object& made = game.stage.create(Kind::Sprite, object, parent);
  made.look = look;
  made.label = " ";
  made.fill(area);
  return made;
}

void hover(Game& game, const std::string& control, const Hover& how) {
  Object& object = game.stage[control];
  const auto resting = std::make_shared<std::optional<engine::Colour>>();
  object.onEnter = [&game, control, how, resting] {
    // Straight to the channel: it is to be heard even while the effects of the game are silenced.
    if (how.sounds)
      game.platform.sound.play("levels/common/audio/reserved/aud_guidance", engine::SoundChannel::Effects);
    game.cursors->show(how.cursor);
    light(game, control, true, resting);
  };
  object.onLeave = [&game, control, resting] {
    game.cursors->show(CURSOR_DEFAULT);
    light(game, control, false, resting);
  };
}

void pressable(Game& game, Object& control, Action press, const Hover& how) {
  control.input = true;
  control.onPress = [&game, name = control.name, press = std::move(press)] {
    game.motion.animate(name, Channel::Scale, {{0, Even, kPressed, kPressed}, {0.25, SlowDown, 1, 1}});
    press();
  };
  Object& over = game.stage.create(Kind::Sprite, lightOf(control.name), control.name);
  over.look = "glow";
  over.glow = true;
  over.width = control.width;
  over.height = control.height;
  over.tint = {0.45, 0.45, 0.45};  // what is written below stays readable
  over.opacity = 0;
  hover(game, control.name, how);
}

bool isPressable(const Stage& stage, const Object& control) { return stage.exists(lightOf(control.name)); }

Object& makeButton(Game& game, const std::string& parent, const std::string& control, const Rect& area,
                   const std::string& text, Action press, const Hover& how) {
  Object& button = makeSheet(game, parent, control, "button", area);
  const Action heard = [&game, press = std::move(press)] {
    clickSound(game);
    press();
  };
  pressable(game, button, heard, how);
  Object& words = game.stage.create(Kind::Text, "txt_" + GetObjectName(control), control);
  words.text = text;
  words.style = buttonText(24, how.text);
  return button;
}

void makeCheck(Game& game, const std::string& parent, const std::string& control, Point at, const std::string& text,
               Action press) {
  const std::string name = GetObjectName(control);
  constexpr double size = 34;
  Object& box = game.stage.create(Kind::Sprite, control, parent);
  box.look = "slot";
  box.label = " ";
  box.x = at.x;
  box.y = at.y;
  box.width = box.height = size;
  pressable(game, box, std::move(press));
  Object& tick = game.stage.create(Kind::Text, "spr_" + name + "_check_light", control);
  tick.text = "✔";
  tick.literal = true;
  tick.style.size = 30;
  tick.style.colour = kPaperText;
  // The words belong to the box, and can be clicked as well.
  Object& words = makeText(game, control, "txt_" + name + "_check", {}, 20);  // they stay dark under the pointer
  words.text = text;
  const double width = game.stage.size(words).x;
  words.x = size / 2 + 12 + width / 2;
  box.inputArea = Rect{-size / 2, -size / 2, size + 12 + width, size};
}

void setCheck(Game& game, const std::string& control, bool on) {
  game.stage["spr_" + GetObjectName(control) + "_check_light"].opacity = on;
}

double legible(const Game& game, double size, double most) {
  return game.platform.config.onPhone() ? std::max(size, most) : size;
}

double enlarged(const Game& game, Point panel) {
  if (!game.platform.config.onPhone() || panel.x <= 0 || panel.y <= 0) return 1;
  constexpr double most = 1.6, edge = 12;
  return std::clamp(std::min((game.platform.display.width() - edge) / panel.x, (768 - edge) / panel.y), 1.0, most);
}

Object& makeText(Game& game, const std::string& parent, const std::string& object, Point at, double size,
                 double widest) {
  Object& made = game.stage.create(Kind::Text, object, parent);
  made.x = at.x;
  made.y = at.y;
  made.style.size = size;
  made.style.widest = widest;
  made.style.colour = kPaperText;
  return made;
}

void fitText(Game& game, const std::string& object, const std::string& text, double size, double height) {
  Object& written = game.stage[object];
  written.text = text;
  written.style.size = size;
  while (written.style.size > kLeastSize && game.stage.size(written).y > height) --written.style.size;
}

}  // namespace game
