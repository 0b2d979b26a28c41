// Announces achievements and collected pieces, one after another.
#pragma once

#include "interface/widget.h"

namespace game {

class Notifications : public Widget {
 public:
  explicit Notifications(Game& game) : Widget(game, "int_panel_notification", Edge::Left) {}

  void Show(const std::string& /*type*/, const Value& /*data*/) {}
  void Hide() {}
};

}  // namespace game
