// What a character says, line by line.
#pragma once

#include "interface/widget.h"

namespace game {

class CharacterDialog : public Widget {
 public:
  explicit CharacterDialog(Game& game) : Widget(game, "int_dialog_character") {}
};

}  // namespace game
