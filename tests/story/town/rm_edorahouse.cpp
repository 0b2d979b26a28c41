// Rivod's house, where things can be done in more than one order.
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(EdoraHouse, RemembersTheBoxWhicheverIconCameFirst) {
  SaveFolder saves;
  {
    Playing before(StartMainGame, saves.path);
    Game& game = before.game();
    ProgressStore& store = game.player.record.current();
    store.common.currentroom = "rm_edorahouse";
    for (const std::string& event : game.level.progress_names) {
      if (event == "use_councilicon1") break;
      store.events[event].done = 1;
    }
    game.player.Save();
  }
  Playing play(StartMainGame, saves.path);
  play.click("gzz_edorahouse_writingtable");
  for (const std::string icon : {"councilicon2", "councilicon1"}) {
    play.drop("inv_" + icon, "gfx_writingtable_" + icon + "_zone");
    EXPECT_TRUE(play.comesBack()) << icon;
  }
}

}  // namespace
}  // namespace game
