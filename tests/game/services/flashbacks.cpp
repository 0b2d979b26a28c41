#include "game/services/flashbacks.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void level(Game& game, const std::string&) {
  for (const char* widget : {"int_frame_subroom", "int_dialog_story"}) game.ui.WidgetAdd(widget, 30);
  const Step scroll =
      click("scroll").recalls({"mill_story", {"aud_wind", "aud_rain"}}).logic({enable("spr_table_mark")});
  const Step picture = click("picture")
                           .shows({run([&game] { game.navigation->Visit("rm_awards"); })})
                           .recalls({"mill_story", {"aud_wind"}});
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_mill",
                .modules = {room({.name = "mill",
                                  .steps = {picture},
                                  .zones = {{.name = "table", .steps = {scroll, get("mark")}}}}),
                            room({.name = "river"}), room({.name = "awards"})},
                .progress_names = {"opn_mill", "clk_picture", "clk_scroll", "get_mark"}};
  LevelLoad(game);
}

TEST(Flashbacks, AreReadToTheEndOrSkippedAndThenTheStoryGoesOn) {
  for (const bool read : {true, false}) {
    SCOPED_TRACE(read);
    SaveFolder saves;
    Playing play(level, saves.path);
    const double& music = play.engine.sound.ducking[static_cast<std::size_t>(engine::SoundChannel::Soundtrack)];
    play.click("gzz_mill_table");
    play.click("gfx_table_clk_scroll_zone");
    EXPECT_EQ(play["txt_int_dialog_story"].text, "str_mill_story_1");
    EXPECT_LT(music, 1) << "it makes room for the voice";
    play.hand.wait(3);  // its picture is over, and drifts
    EXPECT_GT(play["vid_mill_story_1"].scaleX, 1);
    if (read) {
      play.click("obj_int_dialog_story_input");
      EXPECT_EQ(play["txt_int_dialog_story"].text, "str_mill_story_2");
      play.hand.wait(0.5);
      EXPECT_EQ(play.engine.stage.parent("vid_mill_story_1"), "") << "one picture at a time";
    }
    play.click(read ? "obj_int_dialog_story_input" : "obj_int_dialog_story_skip");
    EXPECT_TRUE(play.game().progress->IsEventDone("clk_scroll"));
    EXPECT_FALSE(play["int_dialog_story"].active);
    EXPECT_EQ(music, 1);
    play.click("gzz_mill_table");
    play.click("spr_table_mark");
  }
}

// She has looked at an award meanwhile, and gone on as soon as she was back.
TEST(Flashbacks, AreToldWhereverSheIsByThen) {
  SaveFolder saves;
  Playing play(level, saves.path);
  ASSERT_EQ(play.hand.click("gfx_mill_clk_picture_zone"), "");
  play.hand.wait(3);
  EXPECT_EQ(play["txt_int_dialog_story"].text, "");
  play.game().navigation->GotoRoom("rm_mill", false);
  play.game().navigation->GotoRoom("rm_river");
  play.hand.wait(3);
  play.click("obj_int_dialog_story_input");
  EXPECT_TRUE(play.game().progress->IsEventDone("clk_picture"));
}

}  // namespace
}  // namespace game
