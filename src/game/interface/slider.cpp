#include "game/interface/slider.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/controls.h"

namespace game {

namespace {
constexpr double kKnob = 26;
}

Slider::Slider(Game& game, const std::string& parent, const std::string& name, Point at, double travel,
               std::function<void(double)> change, std::function<void(bool)> drag)
    : game_(game),
      track_("obj_" + name + "_scroll"),
      knob_("spr_" + name + "_scroll_slider"),
      travel_(travel),
      change_(std::move(change)),
      drag_(std::move(drag)) {
  Object& track = game.stage.create(Kind::Sprite, track_, parent);
  track.look = "slot";
  track.label = " ";
  track.x = at.x;
  track.y = at.y;
  track.width = travel + kKnob;
  track.height = 12;
  track.inputArea = Rect{-travel / 2 - kKnob, -kKnob, travel + 2 * kKnob, 2 * kKnob};
  const Action press = [this] {
    moving_ = game_.bus.on(engine::message::kMoved, [this](const Value&) {
      follow();
      if (drag_) drag_(true);
    });
    follow();
  };
  pressable(game, track, press, {.firm = true});  // else the pressed place would mean another value
  track.onRelease = [this] {
    moving_ = {};
    if (drag_) drag_(false);
  };
  Object& knob = game.stage.create(Kind::Sprite, knob_, track_);
  knob.look = "button";
  knob.label = " ";
  knob.width = knob.height = kKnob;
}

void Slider::set(double value) { game_.stage[knob_].x = (value - 0.5) * travel_; }

void Slider::follow() {
  const double x = game_.stage.fromField(track_, game_.platform.input.pointer()).x;
  const double value = std::clamp(x / travel_ + 0.5, 0.0, 1.0);
  set(value);
  change_(value);
}

}  // namespace game
