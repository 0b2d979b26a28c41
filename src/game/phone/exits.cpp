// The exits of each place that pulse, and when.
#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/phone/touch.h"

namespace game {

void Touch::findExits() {
  exits_.clear();
  for (const std::string& place : game_.level.room_names)
    for (const std::string& gate : game_.stage.children(place))
      if (GetObjectPrefix(gate) == "grm" && !gate.ends_with("_focus"))
        exits_.push_back({place, gate, game_.stage[gate].input});
}

void Touch::GrmLightOn(const std::string& place) {
  for (const Exit& exit : exits_) {
    if (exit.place != place || !exit.lit) continue;
    const std::string focus = exit.gate + "_focus";
    game_.stage[focus].active = game_.stage[focus].visible = true;
    pulse(focus);
  }
}

Touch::Exit* Touch::exitOf(const std::string& focus) {
  const auto found =
      std::find_if(exits_.begin(), exits_.end(), [&](const Exit& exit) { return exit.gate + "_focus" == focus; });
  return found == exits_.end() ? nullptr : &*found;
}

void Touch::GrmEventLightOn(const std::string& focus) {
  Exit* exit = exitOf(focus);
  if (!exit) return;
  exit->lit = true;
  pulse(focus);
}

void Touch::GrmEventLightOff(const std::string& focus) {
  Exit* exit = exitOf(focus);
  if (!exit) return;
  exit->lit = false;
  game_.motion.animate(focus, Channel::Opacity, {{0, Even, game_.stage[focus].opacity}, {0.1, Even, 0}});
}

void Touch::pulse(const std::string& focus) {
  // Each in a time of its own, so that the exits of a room don't blink together.
  const double d = std::uniform_real_distribution(1.5, 2.5)(game_.random);
  game_.motion.loop(focus, Channel::Opacity,
                    {{0, Even, 0}, {d / 2, Even, 1}, {d, Even, 1}, {1.5 * d, Even, 0}, {1.8 * d, Even, 0}});
}

}  // namespace game
