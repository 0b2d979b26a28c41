#include "game/spare/diary.h"

#include "game/core/game.h"
#include "game/interface/buttons/menu_button.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"

namespace game {

namespace {
const std::string kName = "txt_int_diary_name";
constexpr double kNameWidth = 114;
}  // namespace

void Diary::build() {
  Object& page = part(Kind::Sprite, "spr_int_diary_page", "panel", {262, 134, 500, 500});
  page.label = " ";
  page.input = true;
  words(kName, {512, 200}, 28);
  makeButton(game, skin, "spr_int_diary_btn_close", {412, 560, 200, 48}, "str_int_strategy_guide_close",
             whenShown([this] { Hide(); }));
  makeButton(game, game.ui.menu->name, "obj_int_button_diary", {908, 678, 108, 38}, "str_int_diary", [this] {
    if (isShown()) return Hide();
    game.sounds->SoundSfx("reserved/aud_click_menu");
    game.tutorial->known("tutorial_btndiary");
    Show();
  });
  awaitShow();
}

void Diary::Show() {
  Object& line = game.stage[kName];
  line.literal = true;
  line.text = game.platform.profiles.current().value_or("");
  line.style.size = 28;
  fitLine(game, line, kNameWidth, 8);
  come([this] { game.tutorial->first("tutorial_diary"); });
}

void Diary::Hide() {
  game.sounds->SoundSfx("reserved/aud_click_menu");
  go();
}

}  // namespace game
