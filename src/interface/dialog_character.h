// What a character says, line by line, and how the player goes on.
//
// While it is there, it takes every click on the field: one while a line fades in is lost, and does
// not reach the room.
#pragma once

#include "interface/widget.h"

namespace game {

class CharacterDialog : public Widget {
 public:
  explicit CharacterDialog(Game& game) : Widget(game, "int_dialog_character") {}

  // `next` is asked for by a click anywhere, `skip` by one on its label.
  void Show(const std::string& speaker, const std::string& text, Action next, Action skip);
  void Hide();

 private:
  void build() override;
  void WideScreenUpdate() override;
  void write(const std::string& text);
  void wait();

  std::string speaker_;  // empty while nobody talks
  bool skipped_ = false;
};

}  // namespace game
