// Says what the heroine is after. It stays at the top until the player clicks anywhere, or can have read it.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class ObjectiveDialog : public Overlay {
 public:
  explicit ObjectiveDialog(Game& game) : Overlay(game, "int_dialog_task", {1, 0.4, Both, Both}) {}

  // The current objective, unless one is named. `state` is "new_task", "current_task" or "done_task". While one
  // of this room is shown it only goes: the new one can be read at the button.
  void Show(const std::string& state = "current_task", std::string task = "", Action end = {});
  void Hide();

 private:
  void build() override;
  void type(const std::string& text);

  Action end_;
  std::string room_;  // where it came
};

}  // namespace game
