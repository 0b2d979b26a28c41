// The viewer for items that open into a small scene of their own.
#pragma once

#include "interface/widget.h"

namespace game {

class ItemViewer : public Widget {
 public:
  explicit ItemViewer(Game& game) : Widget(game, "int_complex_inv") {}

  void Show(const std::string& /*scene*/) {}
  void Hide() {}
  bool IsOnScreen() const { return false; }  // fully shown
  std::string GetCurrentName() const { return ""; }
  std::string GetCurrentComplexInv() const { return IsOnScreen() ? GetCurrentName() : ""; }
};

}  // namespace game
