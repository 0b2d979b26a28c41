#include "game/services/near_view.h"

#include "game/core/level_load.h"
#include "game/core/module.h"
#include "game/core/navigation.h"
#include "game/rules/hints.h"
#include "playing/playing.h"

namespace game {
namespace {

const std::string kPanel = "obj_chest_win_lock_zoom";

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .zones = {{.name = "chest", .steps = {win("lock")}}}})},
                .progress_names = {"opn_hall", "win_lock"}};
  LevelLoad(game);
  game.stage.create(Kind::Group, kPanel, "zz_chest").depth = 10;
  game.nearView->mmgZoomInit("win_lock");
}

TEST(NearView, LetsGoOfEverythingWhereverTheZoneCloses) {
  SaveFolder saves;
  Playing play(level, saves.path);
  std::string told;
  for (const std::string moment : {"preopen", "open", "preclose", "close"})
    play.game().modules->Find("rm_hall")->operations["win_lock_" + moment] = [&told, moment](const std::string&) {
      told += moment + " ";
    };
  const std::string spot = play.game().hints->find("win_lock")->use_place;

  struct Case {
    double near;  // how long it has been near when the zone closes
    bool back;    // it is put back just after that, as a won puzzle does
    const char* told;
  };
  for (const Case& c : {Case{0.1, false, "preopen open "}, Case{1, false, "preopen open "},
                        Case{1, true, "preopen open preclose close "}}) {
    SCOPED_TRACE(c.told);
    told.clear();
    play.click("gzz_hall_chest");
    ASSERT_EQ(play.hand.click(spot), "");
    play.hand.wait(c.near);
    EXPECT_TRUE(play.game().nearView->isNear());
    play.game().navigation->CloseSubRoom();
    play.hand.wait(0.1);
    if (c.back) play.game().nearView->mmgZoomShow("win_lock");
    play.settle();
    EXPECT_EQ(told, c.told);
    EXPECT_FALSE(play.game().nearView->isNear());
    EXPECT_FALSE(play[kPanel].visible);
  }
}

}  // namespace
}  // namespace game
