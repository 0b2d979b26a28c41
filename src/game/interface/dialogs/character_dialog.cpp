#include "game/interface/dialogs/character_dialog.h"

#include "game/core/game.h"

namespace game {

namespace {
const std::string kAnywhere = "obj_int_dialog_character_input", kHere = "obj_int_dialog_character_here";
constexpr double kTurn = 0.2;  // each way: whoever reads fast clicks on soon, and a double click is still one
// While it fades, and then for as long as a hand needs to stop, a click is still meant for it. Whoever moves away means
// what is there.
constexpr double kRests = 0.9, kNear = 40;
}  // namespace

void CharacterDialog::build() {
  Narration::build();
  page("str_int_dialog_character_continue");
  cover(kAnywhere);
  if (const auto player = game.platform.profiles.current()) game.stage["txt_" + name].parameters[0] = *player;
  Object& here = game.stage.create(Kind::Sprite, kHere, Stage::kInterface);
  here.look = "none";
  here.depth = -1;
  here.scenery = true;
}

void CharacterDialog::Show(const std::string& speaker, const std::string& text, Action next, Action skip) {
  game.stage[kAnywhere].onPress = whenShown(std::move(next));
  if (tell(speaker, std::move(skip))) read(text);
  else turn(text, kTurn);
}

void CharacterDialog::Hide() {
  if (!telling()) return;
  end();
  game.stage[kHere].inputArea = around(game.platform.input.pointer(), {kNear, kNear});
  game.stage[kHere].input = true;
  game.motion.start(kHere, kRests, [this] { game.stage[kHere].input = false; });
}

}  // namespace game
