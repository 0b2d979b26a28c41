// The companion, carried to where it can help.
#include "game/spare/companion.h"

#include <numbers>

#include "game/core/level_load.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void hall(Game& game, const std::string&) {
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .steps = {use("simon_hole").plays("anm_hall_hole", "fetch")}})},
                .progress_names = {"opn_hall", "use_simon_hole"}};
  LevelLoad(game);
}

TEST(Companion, IsCarriedToWhereItCanHelp) {
  SaveFolder saves;
  Playing play(hall, saves.path);
  Game& game = play.game();
  Companion companion(game);
  companion.Init(14);
  const std::string hole = "gfx_hall_simon_hole_zone";
  const Point at = *play.hand.reach(hole);
  play.engine.input.press(*play.hand.reach("inv_simon"));
  play.engine.input.move({at.x + 200, at.y});
  EXPECT_TRUE(play["spr_simon_arrow"].visible);
  EXPECT_NEAR(play["spr_simon_arrow"].angle, 0, 0.01) << "the hole is on the left";
  EXPECT_EQ(play["anm_simon_cursor_state"].opacity, 1);
  play.engine.input.release({at.x + 200, at.y});
  EXPECT_FALSE(game.progress->IsEventDone("use_simon_hole"));
  play.drop("inv_simon", hole);
  EXPECT_TRUE(game.progress->IsEventDone("use_simon_hole"));
  EXPECT_TRUE(play["inv_simon"].visible);
  EXPECT_EQ(play["anm_simon_cursor_state"].opacity, 0);

  companion.SimonSetVisible(false);
  EXPECT_FALSE(play.hand.reach("inv_simon"));
  EXPECT_TRUE(play.hand.reach("obj_simon_no_simon"));

  companion.SimonJump();
  play.hand.wait(3);
  EXPECT_FALSE(play["anm_simon"].visible);
  companion.SimonReturn();
  play.hand.wait(3);
  EXPECT_TRUE(play["anm_simon"].visible);
  EXPECT_TRUE(play.hand.reach("inv_simon"));
}

}  // namespace
}  // namespace game
