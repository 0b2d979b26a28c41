#include "game/interface/windows/window_stack.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/controls.h"
#include "game/interface/notices/caption_bar.h"

namespace game {

namespace {
const std::string kBack = "spr_int_window_blackback";
constexpr double kTime = 0.3, kDark = 0.8, kShade = 0.1;
}  // namespace

void WindowStack::build() {
  Object& back = part(Kind::Sprite, kBack, "black", kWholeField);
  back.depth = -1000;
  back.input = true;
  back.opacity = 0;
  back.onPress = [this](const engine::PointerEvent& event) { early_ = event.at; };
  awaitShow();
}

std::vector<WindowStack::Window>::iterator WindowStack::find(const std::string& window) {
  return std::find_if(open_.begin(), open_.end(), [&](const Window& other) { return other.name == window; });
}

void WindowStack::Show(const std::string& window, const Action& open, Point from, Point at) {
  if (!added()) return;
  if (open) open();
  if (find(window) != open_.end()) return;
  // The back of a window that isn't there could never be closed again.
  if (!game.stage.exists(window)) return game.platform.log.line("ERROR: there is no window " + window);
  // Neither belongs over a window: an item would be used through it, and the level's time stands still, so a thought
  // would never go.
  game.platform.input.sendHome();
  game.ui.caption->Wait(name, true);
  if (open_.empty()) {
    Object& root = game.stage[name];
    root.active = root.visible = root.input = true;
    game.motion.animate(kBack, Channel::Opacity, {{0, Even, game.stage[kBack].opacity}, {kTime, Even, kDark}});
  } else {
    shade(top(), true);
  }
  game.stage.attach(window, skin);
  open_.push_back({window, from});
  fly(window, true, from, at);
}

void WindowStack::Hide(const std::string& window) {
  const auto found = find(window);
  if (found == open_.end()) return;
  const Point back = found->from;
  const bool covered = window != top();
  open_.erase(found);
  const Object& object = game.stage[window];
  fly(window, false, {object.x, object.y}, back);
  if (open_.empty()) {
    game.ui.caption->Wait(name, false);
    giveWay();
    game.motion.animate(kBack, Channel::Opacity, {{0, Even, game.stage[kBack].opacity}, {kTime, Even, 0}}, [this] {
      Object& root = game.stage[name];
      root.visible = root.active = false;
    });
  } else if (!covered) {
    shade(top(), false);
  }
}

void WindowStack::fly(const std::string& window, bool in, Point from, Point to) {
  Object& object = game.stage[window];
  object.active = object.visible = true;
  object.input = false;
  early_.reset();
  game.platform.input.restHere(engine::Input::kDouble);
  if (in) game.motion.stop(window, Channel::Tint), object.tint = {};
  const double before = in ? 0 : 1, after = in ? 1 : 0;
  const double size = enlarged(game, game.stage.size("spr_" + GetObjectName(window) + "_back"));
  game.motion.animate(window, Channel::Scale,
                      {{0, Even, before * size, before * size}, {kTime, Even, after * size, after * size}});
  game.motion.animate(window, Channel::Opacity, {{0, Even, before}, {kTime / 2, SpeedUp, 0}, {kTime, SlowDown, after}});
  game.motion.animate(window, Channel::Position, {{0, Even, from.x, from.y}, {kTime, Even, to.x, to.y}}, [=, this] {
    if (in) awake(window);
    else game.stage.detach(window);
  });
}

void WindowStack::shade(const std::string& window, bool on) {
  const double before = on ? 1 : kShade, after = on ? kShade : 1;
  if (on) game.stage[window].input = false;
  const Keys keys{{0, Even, before, before, before}, {kTime, Even, after, after, after}};
  game.motion.animate(window, Channel::Tint, keys, [=, this] { awake(window); });
}

// Another one may have come over it meanwhile.
void WindowStack::awake(const std::string& window) {
  if (window != top()) return;
  game.stage[window].input = true;
  const std::optional<Point> at = std::exchange(early_, {});
  if (!at) return;
  engine::Input& input = game.platform.input;
  const Point now = input.pointer();
  input.press(*at);
  input.release(*at);
  input.move(now);
}

}  // namespace game
