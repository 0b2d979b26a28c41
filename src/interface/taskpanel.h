// The list of what is still to find in a hidden-object scene.
#pragma once

#include "interface/widget.h"

namespace game {

class TaskPanel : public Widget {
 public:
  explicit TaskPanel(Game& game) : Widget(game, "int_taskpanel") {}

  void TaskComplete(const std::string& /*scene*/, const std::string& /*task*/, const std::string& /*object*/, bool /*noAnimation*/ = false) {}
  void TaskUnmark(const std::string& /*scene*/, const std::string& /*task*/) {}
  void HoHintShow() {}
  void Hide() {}
};

}  // namespace game
