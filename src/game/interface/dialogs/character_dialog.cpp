#include "game/interface/dialogs/character_dialog.h"

#include "game/core/game.h"

namespace game {

namespace {
const std::string kAnywhere = "obj_int_dialog_character_input";
constexpr double kPace = 1.2;  // nobody knows which line is the last, and clicks on at the pace of the others
}  // namespace

void CharacterDialog::build() {
  Narration::build();
  page("str_int_dialog_character_continue");
  cover(kAnywhere);
  if (const auto player = game.platform.profiles.current()) game.stage["txt_" + name].parameters[0] = *player;
}

void CharacterDialog::Show(const std::string& speaker, const std::string& text, Action next, Action skip) {
  game.stage[kAnywhere].onPress = whenShown(std::move(next));
  if (tell(speaker, std::move(skip))) read(text);
  else turn(text);
}

void CharacterDialog::Hide() {
  if (!telling()) return;
  end();
  giveWay(kPace);
}

}  // namespace game
