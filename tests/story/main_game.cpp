#include "story/main_game.h"

#include <set>

#include "game/core/rooms.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/panels/inventory.h"
#include "playing/playing.h"
#include "story/spring/spring.h"

namespace game {
namespace {

TEST(MainGame, StartsWithEveryEventOnceAndNothingAmiss) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  const Names& events = play.game().level.progress_names;
  EXPECT_EQ(std::set(events.begin(), events.end()).size(), events.size());
  EXPECT_EQ(play.game().player.record.progress["std"].events.size(), events.size());
  for (const std::string& line : play.engine.log.lines()) EXPECT_FALSE(line.starts_with("ERROR")) << line;
}

TEST(MainGame, ANarrowPhoneHasTheWholeBarWithinReach) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path, {.platform = "android"});
  play.engine.display.wideScreen = false;
  play.beginAt("win_patrol");
  Names things = play.game().ui.inventory->things();
  ASSERT_GT(things.size(), 6);
  const std::string arrow = "obj_int_inventory_btn_left";
  for (bool more = true; more && !HasFailure();) {
    std::erase_if(things, [&](const std::string& thing) { return play.hand.reach(thing).has_value(); });
    more = play.hand.reach(arrow).has_value();
    if (more) play.click(arrow);
  }
  EXPECT_EQ(things, Names());
}

// Whoever quits has either won or can still go on, whenever that is.
TEST(MainGame, AStoryIsWonAsItEnds) {
  const std::pair<LevelDriver, std::string> stories[]{{StartMainGame, "clk_outro3"}, {StartSpring, "clk_outroext"}};
  for (const auto& [start, last] : stories) {
    SaveFolder saves;
    Playing play(start, saves.path);
    const auto story = [&]() -> ProgressStore& { return play.application.player.record.current(); };
    const auto seesCredits = [&] { return play.game().rooms->GetCurrentRoom() == "rm_credits"; };
    play.engine.switchLevel({"test", last});
    play.hand.wait(3);
    if (!play.game().ui.video->isOpen()) play.game().steps->perform(last);  // that of the spring comes by itself
    for (int tenths = 0; tenths < 600 && !seesCredits(); ++tenths) {
      play.hand.wait(0.1);
      EXPECT_EQ(story().events[last].done == 1, story().common.gamewin) << last;
    }
    EXPECT_TRUE(seesCredits()) << last;

    // A saved game that has its last step and isn't won leads to the credits, and is won there.
    story().common = {.gamestart = true, .gamewin = false, .currentroom = story().common.currentroom};
    play.engine.switchLevel({"test", ""});
    play.hand.wait(5);
    EXPECT_TRUE(seesCredits()) << last;
    EXPECT_TRUE(story().common.gamewin) << last;
  }
}

}  // namespace
}  // namespace game
