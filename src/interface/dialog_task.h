// Announces a new objective.
#pragma once

#include "interface/widget.h"

namespace game {

class ObjectiveDialog : public Widget {
 public:
  explicit ObjectiveDialog(Game& game) : Widget(game, "int_dialog_task") {}

  void Hide() {}
};

}  // namespace game
