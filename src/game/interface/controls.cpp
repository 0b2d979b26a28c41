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

constexpr engine::Colour kWhite{};

// Dark ones are written on paper.
bool isDark(engine::Colour words) { return words.r + words.g + words.b < 1.5; }

// `rest` is the colour that the words have without a pointer.
void light(Game& game, const std::string& control, bool on, engine::Colour& rest) {
  game.anim->Light(lightOf(control), on);
  const std::string text = "txt_" + GetObjectName(control);
  const engine::Colour now = game.stage[text].style.colour;
  const bool lit = now == kWhite || game.motion.running(text, Channel::TextColour);
  if (!lit) rest = now;  // also what they have got while the pointer was here
  if (isDark(rest) || (!on && !lit)) return;
  // The words of a button at rest turn at once, while its light still comes.
  const double time = 0.3 * game.stage[lightOf(control)].opacity;
  const engine::Colour to = on ? kWhite : rest;
  game.motion.animate(text, Channel::TextColour, {{0, Even, now.r, now.g, now.b}, {time, Even, to.r, to.g, to.b}});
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
  const auto rest = std::make_shared<engine::Colour>(kWhite);
  object.onEnter = [&game, control, how, rest] {
    // Straight to the channel: it is to be heard even while the effects of the game are silenced.
    if (how.sounds)
      game.platform.sound.play("levels/common/audio/reserved/aud_guidance", engine::SoundChannel::Effects);
    game.cursors->show(how.cursor);
    light(game, control, true, *rest);
  };
  object.onLeave = [&game, control, rest] {
    game.cursors->show(CURSOR_DEFAULT);
    light(game, control, false, *rest);
  };
}

void pressable(Game& game, Object& control, Action press, const Hover& how) {
  control.input = true;
  control.onPress = [&game, name = control.name, press = std::move(press), firm = how.firm] {
    if (!firm) game.motion.animate(name, Channel::Scale, {{0, Even, kPressed, kPressed}, {0.25, SlowDown, 1, 1}});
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
  words.style = buttonText(24);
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

void fitLine(const Game& game, Object& line, double width, double least) {
  while (line.style.size > least && game.stage.size(line).x > width) --line.style.size;
}

}  // namespace game
