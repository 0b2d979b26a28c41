#include "game/puzzles/zone_hunt.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/hints/hint_effect.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

std::unique_ptr<Module> hall(Game& game) {
  const ZoneHuntRows toys{.name = "chest",
                          .reward = "marble",
                          .things = {{"aaa", "cup"}, {"bbb", "book"}, {"ccc", "die"}},
                          .clutter = {"tin"}};
  return std::make_unique<Room>(game,
                                RoomRows{.name = "hall",
                                         .zones = {{.name = "chest",
                                                    .steps = {click("lid")},
                                                    .puzzle = {std::make_shared<ZoneHunt>(game, toys), {"clk_lid"}}}}});
}

void house(Game& game, const std::string&) {
  for (const char* widget : {"int_frame_subroom", "int_inventory", "int_effects"}) game.ui.WidgetAdd(widget, 9);
  game.ui.WidgetAdd("int_dialog_ho", 30);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {hall},
                .progress_names = {"opn_hall", "clk_lid", "win_chest"}};
  LevelLoad(game);
}

TEST(ZoneHunt, RemembersWhatIsFoundAndGivesItsPrizeOnce) {
  const std::string gate = "gzz_hall_chest", line = "txt_chest_task_1";
  SaveFolder saves;
  {
    Playing play(house, saves.path);
    play.click(gate);
    EXPECT_FALSE(play.hand.reach("spr_chest_aaa"));
    EXPECT_FALSE(play.engine.stage.live(play[line])) << "nobody knows yet what to look for";
    play.click("gfx_chest_clk_lid_zone");
    EXPECT_TRUE(play.engine.stage.live(play[line]));
    play.click("spr_chest_aaa");
    EXPECT_FALSE(play.hand.reach("spr_chest_aaa"));
    EXPECT_TRUE(play.comesBack());
  }
  Playing play(house, saves.path);
  play.click(gate);
  EXPECT_FALSE(play.hand.reach("spr_chest_aaa"));
  // One lies on the other.
  play["spr_chest_bbb"].x = play["spr_chest_ccc"].x;
  play["spr_chest_bbb"].y = play["spr_chest_ccc"].y;
  const Point both = play.engine.stage.toField("spr_chest_ccc");
  const auto press = [&] {
    play.engine.input.press(both);
    play.engine.input.release(both);
    play.hand.wait(0.1);
  };
  for (int twice = 0; twice < 2; ++twice) press();
  play.settle();
  EXPECT_FALSE(play.game().progress->IsEventDone("win_chest")) << "a double click finds one thing";
  press();
  play.settle();
  EXPECT_TRUE(play.game().progress->IsEventDone("win_chest"));
  EXPECT_FALSE(play.game().navigation->IsInSubRoom());
  EXPECT_FALSE(play.game().ui.inventory->holds("inv_marble")) << "the player looks at it first";
  play.click("obj_int_dialog_ho_button");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_marble"));
  EXPECT_TRUE(play.comesBack());
}

TEST(ZoneHunt, AHintStaysWithItsThingAsThePictureIsEnlarged) {
  SaveFolder saves;
  Playing play(house, saves.path);
  play.click("gzz_hall_chest");
  play.click("gfx_chest_clk_lid_zone");
  play.game().hintEffect->HintShowAnm("spr_chest_aaa");
  Object& picture = play["obj_chest_ho_root"];
  picture.scaleX = picture.scaleY = 2;
  EXPECT_NEAR(play.engine.stage.toField("obj_hint_spr_chest_aaa").x, play.engine.stage.toField("spr_chest_aaa").x, 1);
}

}  // namespace
}  // namespace game
