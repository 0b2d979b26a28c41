// A page with the player's name on it. Its button stands above the menu's.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class Diary : public Overlay {
 public:
  explicit Diary(Game& game) : Overlay(game, "int_diary", {0.5, 0.5, Both, Both}) {}

  void Show();
  void Hide();

 private:
  void build() override;
};

}  // namespace game
