// Only two things that belong together are found.
#include "game/spare/pair_scene.h"

#include "game/core/level_load.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

const HiddenObjectRows kAttic{
    .name = "attic", .room = "hall", .reward = "rope", .things = {{"aaa", "boot", 2}, {"bbb", "fan", 2}}};

LevelDriver attic(const std::string& closed) {
  return [closed](Game& game, const std::string&) {
    for (const char* widget : {"inventory", "taskpanel", "effects"}) game.ui.WidgetAdd(std::string("int_") + widget, 9);
    game.ui.WidgetAdd("int_dialog_ho", 30);
    game.level = {
        .name = "test",
        .type = "std",
        .startRoom = "ho_attic",
        .modules = {room({.name = "hall"}),
                    [closed](Game& made) { return std::make_unique<PairScene>(made, kAttic, closed, "bbb"); }},
        .progress_names = {"opn_hall", "opn_attic", "win_attic"}};
    LevelLoad(game);
  };
}

TEST(PairScene, OnlyTwoOfAPairAreFound) {
  for (const char* closed : {"", "box"}) {
    SCOPED_TRACE(closed);
    SaveFolder saves;
    Playing play(attic(closed), saves.path);
    const std::string boot = "spr_attic_aaa_mull_", fan = "spr_attic_bbb_mull_";
    const auto lit = [&](int pair) {
      return play["spr_int_panelhopair_check_light_" + std::to_string(pair)].opacity == 1;
    };
    play.click(boot + "1");
    EXPECT_EQ(play[boot + "1_light"].opacity, 1);
    EXPECT_EQ(play[boot + "1_cover"].opacity, 0);
    play.click(fan + "1");
    EXPECT_TRUE(play.hand.reach(boot + "1") && play.hand.reach(fan + "1"));
    EXPECT_EQ(play[boot + "1_light"].opacity, 0);
    EXPECT_EQ(play[boot + "1_cover"].opacity, *closed ? 1 : 0);
    for (const char* number : {"2", "1"}) play.click(boot + number);
    EXPECT_FALSE(play.hand.reach(boot + "1") || play.hand.reach(boot + "2"));
    EXPECT_TRUE(lit(1) && !lit(2));
    play.click(fan + "1");
    ASSERT_EQ(play.hand.click(fan + "2"), "");
    play.settle();
    EXPECT_TRUE(lit(2));
    EXPECT_EQ(play["spr_int_panelhopair_wintask"].opacity, 1) << "what closes the scene stays in the panel";
    EXPECT_TRUE(play.game().progress->IsEventDone("win_attic"));
  }
}

}  // namespace
}  // namespace game
