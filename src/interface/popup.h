// The small label that names what is pointed at.
#pragma once

#include "interface/widget.h"

namespace game {

class Popup : public Widget {
 public:
  explicit Popup(Game& game) : Widget(game, "int_popup") {}

  void Show(const std::string& /*text*/) {}
  void Hide() {}
};

}  // namespace game
