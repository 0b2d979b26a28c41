// The offer to go straight to the room where the next step waits.
#pragma once

#include "interface/widget.h"

namespace game {

class TeleportDialog : public Widget {
 public:
  explicit TeleportDialog(Game& game) : Widget(game, "int_dialog_hint") {}

  void Show(const std::string& /*room*/) {}
  void Hide() {}
};

}  // namespace game
