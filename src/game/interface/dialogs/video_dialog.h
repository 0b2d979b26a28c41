// A video over the whole field. Who shows it also plays it, and hides the dialog at its end.
#pragma once

#include "game/interface/dialogs/narration.h"

namespace game {

class VideoDialog : public Narration {
 public:
  explicit VideoDialog(Game& game) : Narration(game, "int_dialog_video") {}

  // False, and nothing happens, while another one is shown. What belongs to the video can always be clicked;
  // whether the scene below can, `blockInput` decides.
  bool Show(const std::string& video, bool blockInput = false, Action skip = {}, double skipDelay = 0);
  void Hide();

 private:
  void build() override;
};

}  // namespace game
