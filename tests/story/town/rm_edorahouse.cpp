// Rivod's house, where things can be done in more than one order.
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(EdoraHouse, RemembersTheBoxWhicheverIconCameFirst) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt("use_councilicon1");
  play.click("gzz_edorahouse_writingtable");
  for (const std::string icon : {"councilicon2", "councilicon1"}) {
    play.drop("inv_" + icon, "gfx_writingtable_" + icon + "_zone");
    EXPECT_TRUE(play.comesBack()) << icon;
  }
}

}  // namespace
}  // namespace game
