// What is shown when a hidden-object scene is won: the prize.
#pragma once

#include "interface/widget.h"

namespace game {

class SceneCompleteDialog : public Widget {
 public:
  explicit SceneCompleteDialog(Game& game) : Widget(game, "int_dialog_ho") {}

  void Show(const std::string& /*picture*/) {}
};

}  // namespace game
