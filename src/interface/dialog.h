// A short text that somebody has to read now.
#pragma once

#include "interface/widget.h"

namespace game {

class TextDialog : public Widget {
 public:
  explicit TextDialog(Game& game) : Widget(game, "int_dialog") {}

  void Show(const std::string& /*text*/, double /*x*/ = 512, double /*y*/ = 384) {}
  void Hide() {}
};

}  // namespace game
