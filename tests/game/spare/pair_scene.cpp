// Only two things that belong together are found.
#include "game/spare/pair_scene.h"

#include "game/core/level_load.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void attic(Game& game, const std::string&) {
  for (const char* widget : {"inventory", "taskpanel", "effects"}) game.ui.WidgetAdd(std::string("int_") + widget, 9);
  game.ui.WidgetAdd("int_dialog_ho", 30);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "ho_attic",
                .modules = {room({.name = "hall"}),
                            [](Game& g) {
                              return std::make_unique<PairScene>(
                                  g, HiddenObjectRows{.name = "attic",
                                                      .room = "hall",
                                                      .reward = "rope",
                                                      .things = {{"aaa", "boot", 2}, {"bbb", "fan", 2}}});
                            }},
                .progress_names = {"opn_hall", "opn_attic", "win_attic"}};
  LevelLoad(game);
}

TEST(PairScene, OnlyTwoOfAPairAreFound) {
  SaveFolder saves;
  Playing play(attic, saves.path);
  const auto thing = [](const std::string& name) { return "spr_attic_" + name; };
  for (const char* name : {"aaa_mull_1", "bbb_mull_1"}) play.click(thing(name));
  EXPECT_TRUE(play.hand.reach(thing("aaa_mull_1")) && play.hand.reach(thing("bbb_mull_1")));
  EXPECT_EQ(play[thing("aaa_mull_1") + "_light"].opacity, 0);
  for (const char* name : {"aaa_mull_2", "aaa_mull_1"}) play.click(thing(name));
  EXPECT_FALSE(play.hand.reach(thing("aaa_mull_1")) || play.hand.reach(thing("aaa_mull_2")));
  for (const char* name : {"bbb_mull_1", "bbb_mull_2"}) ASSERT_EQ(play.hand.click(thing(name)), "");
  play.settle();
  EXPECT_TRUE(play.game().progress->IsEventDone("win_attic"));
}

}  // namespace
}  // namespace game
