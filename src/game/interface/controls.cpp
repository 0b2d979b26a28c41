#include "game/interface/controls.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/services/cursors.h"
#include "game/services/sounds.h"

namespace game {

namespace {

void light(Game& game, const std::string& name, bool on, const ControlStyle& style) {
  constexpr double time = 0.3;  // for the whole way, so that a light cut short goes back at the same speed
  const std::string focus = "spr_" + name + "_focus", text = "txt_" + name;
  const double lit = game.stage[focus].opacity;
  game.motion.animate(focus, Channel::Opacity, {{0, Even, lit}, {time * (on ? 1 - lit : lit), Even, on ? 1.0 : 0.0}});
  if (!style.words) return;
  // The words of a button at rest turn at once, while its light still comes.
  const engine::Colour from = game.stage[text].style.colour, to = on ? engine::Colour{1, 1, 1} : style.text;
  game.motion.animate(text, Channel::TextColour,
                      {{0, Even, from.r, from.g, from.b}, {time * lit, Even, to.r, to.g, to.b}});
}

}  // namespace

engine::TextStyle buttonText(double size, engine::Colour colour) {
  engine::TextStyle style;
  style.size = size;
  style.colour = colour;
  style.outline = 2;
  return style;
}

void makeControl(Game& game, const std::string& control, Action press, const ControlStyle& style) {
  Object& object = game.stage[control];
  object.input = true;
  if (press)
    object.onPress = [&game, press = std::move(press)] {
      game.sounds->SoundSfx("reserved/aud_click_menu");
      press();
    };
  const std::string name = GetObjectName(control);
  object.onEnter = [&game, name, style] {
    // Straight to the channel: it is to be heard even while the effects of the game are silenced.
    if (style.sounds)
      game.platform.sound.play("levels/common/audio/reserved/aud_guidance", engine::SoundChannel::Effects);
    game.cursors->show(CURSOR_HAND);
    light(game, name, true, style);
  };
  object.onLeave = [&game, name, style] {
    game.cursors->show(CURSOR_DEFAULT);
    light(game, name, false, style);
  };
}

Object& makeButton(Game& game, const std::string& parent, const std::string& control, const Rect& area,
                   const std::string& text, Action press, const ControlStyle& style) {
  const std::string name = GetObjectName(control);
  Object& button = game.stage.create(Kind::Sprite, control, parent);
  button.look = "button";
  button.label = " ";
  button.x = area.left + area.width / 2;
  button.y = area.top + area.height / 2;
  button.width = area.width;
  button.height = area.height;
  Object& light = game.stage.create(Kind::Sprite, "spr_" + name + "_focus", control);
  light.look = "glow";
  light.glow = true;
  light.width = area.width;
  light.height = area.height;
  light.opacity = 0;
  Object& words = game.stage.create(Kind::Text, "txt_" + name, control);
  words.text = text;
  words.style = buttonText(24, style.text);
  makeControl(game, control, std::move(press), style);
  return button;
}

}  // namespace game
