#include "game/interface/overlay.h"

#include <cmath>

#include "game/core/game.h"
#include "game/interface/controls.h"

namespace game {

bool Overlay::isOpen() const { return game.stage[name].active; }
bool Overlay::isShown() const { return isOpen() && game.stage[skin].input; }

void Overlay::come(Action shown) {
  if (!added()) return;
  if (coversAll_) game.platform.input.sendHome();
  Object& panel = game.stage[skin];
  if (!isOpen()) {
    if (passage_.slides != 0) panel.x = passage_.slides * size_;
    else panel.opacity = 0;
    if (passage_.grows) panel.scaleX = panel.scaleY = 0;
  }
  panel.input = false;
  panel.flattened = true;
  auto [channel, keys] = way(true);
  appear(channel, std::move(keys), [this, shown = std::move(shown)] {
    game.stage[skin].input = true;
    if (shown) shown();
  });
  WidgetSetInput(true);  // the cover holds from now on
}

void Overlay::go(Action hidden) {
  if (!isOpen()) return;
  game.stage[skin].input = false;
  auto [channel, keys] = way(false);
  vanish(channel, std::move(keys), std::move(hidden));
  WidgetSetInput(true);
}

std::pair<Channel, Keys> Overlay::way(bool in) {
  const Object& panel = game.stage[skin];
  const double full = in ? passage_.in : passage_.out;
  const int ease = in ? passage_.easeIn : passage_.easeOut;
  if (const double away = passage_.slides * size_; away != 0) {
    const double to = in ? 0 : away, left = std::abs((to - panel.x) / away);
    return {Channel::X, {{0, Even, panel.x}, {left * full, ease, to}}};
  }
  const double to = in ? 1 : 0, now = panel.opacity;
  if (!passage_.grows) return {Channel::Opacity, {{0, Even, now}, {std::abs(to - now) * full, ease, to}}};
  const double size = panel.scaleX, rest = to * size_, time = std::abs(rest - size) / size_ * full;
  game.motion.animate(skin, Channel::Scale, {{0, Even, size, size}, {time, ease, rest, rest}});
  // While it is too small to be read, it isn't seen either.
  return {Channel::Opacity, {{0, Even, now}, {time / 2, ease, in ? now : 0}, {time, ease, to}}};
}

Object& Overlay::cover(const std::string& object, const Rect& area) {
  coversAll_ = coversAll_ || area == kWholeField;
  Object& made = part(Kind::Sprite, object, name);
  made.look = "none";
  made.inputArea = area;
  made.depth = -1;
  made.input = true;
  return made;
}

Action Overlay::whenShown(Action press) {
  return [this, press = std::move(press)] {
    if (press && isShown()) press();
  };
}

void Overlay::fitPanel(Point size) {
  size_ = enlarged(game, size);
  game.stage[skin].scaleX = game.stage[skin].scaleY = size_;
}

Object& Overlay::words(const std::string& object, Point at, double size, double widest, const std::string& parent) {
  return makeText(game, parent.empty() ? skin : parent, object, at, size, widest);
}

void Overlay::write(const std::string& object, const std::string& text, double size, double height) {
  fitText(game, object, text, size, height);
}

}  // namespace game
