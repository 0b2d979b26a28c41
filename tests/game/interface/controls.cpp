#include "game/interface/controls.h"

#include "game/services/cursors.h"
#include "playing/playing.h"

namespace game {
namespace {

TEST(Controls, AButtonLightsUpAndItsWordsTurnWhite) {
  SaveFolder saves;
  Playing play([](Game&, const std::string&) {}, saves.path);
  Game& game = play.game();
  Object& button = game.stage.create(Kind::Sprite, "obj_dialog_profile_button_left", Stage::kInterface);
  button.x = button.y = 300;
  button.width = button.height = 50;
  Object& words = game.stage.create(Kind::Text, "txt_dialog_profile_button_left", Stage::kInterface);
  words.style = buttonText(25);
  int pressed = 0;
  pressable(game, button, [&] { ++pressed; });
  const Object& light = game.stage["spr_dialog_profile_button_left_focus"];

  play.engine.input.move({300, 300});
  EXPECT_EQ(play.engine.display.cursor, CURSOR_HAND);
  play.engine.tick(0.1);
  EXPECT_EQ(words.style.colour, engine::Colour());
  EXPECT_GT(light.opacity, 0.3);
  play.click(button.name);
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(light.opacity, 1);

  play.engine.input.move({600, 300});
  EXPECT_EQ(play.engine.display.cursor, CURSOR_DEFAULT);
  play.engine.tick(0.15);
  EXPECT_LT(light.opacity, 0.6);
  EXPECT_NE(words.style.colour, kButtonText);
  play.engine.tick(0.15 + 1e-6);
  EXPECT_EQ(words.style.colour, kButtonText);

  const engine::Colour gold{1, 0.8, 0.2};
  for (const engine::Colour& own : {gold, kPaperText}) {
    words.style.colour = own;
    play.engine.input.move({300, 300});
    play.engine.tick(0.1);
    EXPECT_EQ(words.style.colour, own == gold ? engine::Colour() : own) << "white can't be read on paper";
    play.engine.input.move({600, 300});
    play.engine.tick(0.5);
    EXPECT_EQ(words.style.colour, own);
  }
}

}  // namespace
}  // namespace game
