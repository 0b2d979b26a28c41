// The small label that names what is pointed at.
//
// It comes after a moment, so a pointer that only passes by brings up nothing.
#pragma once

#include <array>

#include "game/interface/overlay.h"

namespace game {

class Popup : public Overlay {
 public:
  explicit Popup(Game& game) : Overlay(game, "int_popup", {0.2, 0.2, SpeedUp, SlowDown, true}) {}

  void Show(const std::string& text, const std::array<std::string, 5>& parameters = {});
  void Hide();

 private:
  void build() override;
  void display(const std::string& text, const std::array<std::string, 5>& parameters);
  Point beside(Point pointer, Point size) const;
};

}  // namespace game
