// The offer to go straight to the room where the next step waits.
//
// It goes with the next change of rooms, however the player gets there. On a computer a press beside it
// puts it away; a phone has its back key for that.
#pragma once

#include "game/interface/widget.h"

namespace game {

class TeleportDialog : public Widget {
 public:
  explicit TeleportDialog(Game& game) : Widget(game, "int_dialog_hint") {}

  void Show(const std::string& room);
  void Hide();

 protected:
  void build() override;

 private:
  void press(const std::string& room);
};

}  // namespace game
