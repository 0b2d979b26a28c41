#include "game/puzzles/zone_hunt.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/interface/inventory.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

// What follows the dialog depends on the room, so the chest stands in a real one.
struct House : Room {
  explicit House(Game& game)
      : Room(game, {.name = "edorahouse"}),
        toys(game, {.name = "childchest",
                    .opening = "clk_lid",
                    .reward = "marble",
                    .things = {{"aaa", "cup"}, {"bbb", "book"}, {"ccc", "die"}},
                    .clutter = {"tin"}}) {
    rows.zones = {{.name = "childchest",
                   .steps = {click("lid").logic({enable(toys.root())}).then([this] { toys.play(); }), toys.won()},
                   .opens = {.PreOpen = [this] { toys.play(); }, .Close = [this] { toys.leave(); }}}};
  }
  void Sketch() override {
    Room::Sketch();
    toys.sketch();
  }
  ZoneHunt toys;
};

void house(Game& game, const std::string&) {
  for (const char* widget : {"int_frame_subroom", "int_inventory", "int_effects"}) game.ui.WidgetAdd(widget, 9);
  game.ui.WidgetAdd("int_dialog_ho", 30);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_edorahouse",
                .modules = {[](Game& g) { return std::make_unique<House>(g); }},
                .progress_names = {"opn_edorahouse", "clk_lid", "win_childchest"}};
  LevelLoad(game);
}

TEST(ZoneHunt, RemembersWhatIsFoundAndGivesItsPrizeOnce) {
  const std::string gate = "gzz_edorahouse_childchest", line = "txt_childchest_task_1";
  SaveFolder saves;
  {
    Playing play(house, saves.path);
    play.click(gate);
    EXPECT_FALSE(play.hand.reach("spr_childchest_aaa"));
    EXPECT_FALSE(play.engine.stage.live(play[line])) << "nobody knows yet what to look for";
    play.click("gfx_childchest_clk_lid_zone");
    EXPECT_TRUE(play.engine.stage.live(play[line]));
    play.click("spr_childchest_aaa");
    EXPECT_FALSE(play.hand.reach("spr_childchest_aaa"));
    EXPECT_TRUE(play.comesBack());
  }
  Playing play(house, saves.path);
  play.click(gate);
  EXPECT_FALSE(play.hand.reach("spr_childchest_aaa"));
  play.click("spr_childchest_ccc");
  play.click("spr_childchest_bbb");
  EXPECT_TRUE(play.game().progress->IsEventDone("win_childchest"));
  EXPECT_FALSE(play.game().navigation->IsInSubRoom());
  EXPECT_FALSE(play.game().ui.inventory->holds("inv_marble")) << "the player looks at it first";
  play.click("obj_int_dialog_ho_button");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_marble"));
  EXPECT_TRUE(play.comesBack());
}

}  // namespace
}  // namespace game
