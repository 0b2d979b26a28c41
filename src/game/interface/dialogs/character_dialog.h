// What a character says, line by line, and how the player goes on.
//
// While it is there, it takes every click on the field: one while a line fades in is lost, and does
// not reach the room.
#pragma once

#include "game/interface/dialogs/narration.h"

namespace game {

class CharacterDialog : public Narration {
 public:
  explicit CharacterDialog(Game& game) : Narration(game, "int_dialog_character") {}

  // `next` is asked for by a click anywhere, `skip` by one on its button.
  void Show(const std::string& speaker, const std::string& text, Action next, Action skip);
  void Hide();

 private:
  void build() override;
};

}  // namespace game
