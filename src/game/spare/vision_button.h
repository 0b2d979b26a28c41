// Shows a room as it once was: without its exits and the places where items are used. A hint that leads into a
// close-up ends the vision first.
#pragma once

#include "game/interface/widget.h"

namespace game {

class VisionButton : public Widget {
 public:
  explicit VisionButton(Game& game) : Widget(game, "int_button_providence", Edge::Right) {}

  void Show();
  void Hide();

 private:
  void build() override;
  void press();

  std::string seen_;  // the room, while the vision lasts
  Names hidden_;      // what it hides there
};

}  // namespace game
