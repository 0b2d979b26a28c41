#include "game/interface/dialogs/story_dialog.h"

#include <utility>

#include "game/core/game.h"

namespace game {

namespace {
const std::string kAnywhere = "obj_int_dialog_story_input", kPortrait = "spr_int_dialog_story_character_";
}  // namespace

void StoryDialog::build() {
  Narration::build();
  page("str_int_continue");
  cover(kAnywhere);
  Object& face = part(Kind::Group, "obj_int_dialog_story");
  face.x = 840;
  face.y = 430;
}

void StoryDialog::Show(const std::string& picture, const std::string& text, Action next, Action skip, double skipDelay,
                       const std::string& narrator) {
  game.stage[kAnywhere].onPress = whenShown(std::move(next));
  if (!tell(picture, std::move(skip), skipDelay)) return turn(text);
  read(text);
  portray(narrator);
}

void StoryDialog::portray(const std::string& narrator) {
  if (narrator.empty() || narrator == narrator_) return;
  game.stage.remove(kPortrait + std::exchange(narrator_, narrator));
  Object& portrait = part(Kind::Sprite, kPortrait + narrator, "character", {112, 330, 150, 200});
  portrait.picture = "interface/resources/story_characters/" + narrator;
  portrait.label = narrator;
}

}  // namespace game
