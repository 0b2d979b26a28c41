// The button in the bar that names the current objective.
#pragma once

#include "interface/widget.h"

namespace game {

class ObjectiveButton : public Widget {
 public:
  explicit ObjectiveButton(Game& game) : Widget(game, "int_button_task") {}

  void Update_FromSetEventDone(const std::string& /*event*/) {}
  void KeyUpdate() {}
};

}  // namespace game
