// A video over the whole field, with a way to skip it.
#pragma once

#include "interface/widget.h"

namespace game {

class VideoDialog : public Widget {
 public:
  explicit VideoDialog(Game& game) : Widget(game, "int_dialog_video") {}

  void Show(const std::string& /*video*/, bool /*blockInput*/ = false, Action /*skip*/ = {}, double /*skipDelay*/ = 0) {}
  void Hide() {}
};

}  // namespace game
