// Two tabs over the bottom of a hidden-object scene. They choose whether the list of tasks or the bar of items lies
// in front, so that items can be used there. What is found flies to its line in the list.
//
// It belongs to the list: with it the three rise and sink as one.
#pragma once

#include "game/interface/panels/task_panel.h"

namespace game {

class TaskHeader : public Widget, public TaskPanel::Neighbour {
 public:
  explicit TaskHeader(Game& game) : Widget(game, "int_taskheader") {}

 private:
  void build() override;
  Keys slide(bool in) override;
  void found(const std::string& object, const std::string& line) override;
  void bringToFront(bool tasks);

  bool shown_ = false, tasks_ = true;
};

}  // namespace game
