// A knob on a track, for a value from 0 to 1. It follows the pointer from a press anywhere on the track until the
// button is let go.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Slider {
 public:
  // `change` is told each new value; `drag` that the knob is on its way, and that it has arrived.
  Slider(Game& game, const std::string& parent, const std::string& name, Point at, double travel,
         std::function<void(double)> change, std::function<void(bool)> drag = {});
  Slider(const Slider&) = delete;

  void set(double value);  // tells nobody

 private:
  void follow();

  Game& game_;
  const std::string track_, knob_;
  const double travel_;
  const std::function<void(double)> change_;
  const std::function<void(bool)> drag_;
  engine::Subscription moving_;
};

}  // namespace game
