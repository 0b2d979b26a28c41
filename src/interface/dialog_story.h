// A page of the story, told over a picture.
#pragma once

#include "interface/widget.h"

namespace game {

class StoryDialog : public Widget {
 public:
  explicit StoryDialog(Game& game) : Widget(game, "int_dialog_story") {}
};

}  // namespace game
