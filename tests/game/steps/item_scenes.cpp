#include "game/steps/item_scenes.h"

#include "game/core/level_load.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

// A box with a lock of three pieces under its cover.
ItemSceneRows box(Game& game) {
  const SwapRows dials{.name = "dials",
                       .board = "obj_box_dials",
                       .piece = "spr_box_dial_",
                       .places = {{-100, 0}, {0, 0}, {100, 0}},
                       .start = {2, 3, 1},
                       .solved = {1, 2, 3},
                       .kinds = {1, 2, 3}};
  return {.name = "box",
          .steps = {use("oil"), click("cover").plays("anm_box_anm", "lift"),
                    win("dials").frees({"get_pearl", "get_ring"}), get("pearl"), get("ring")},
          .puzzle = {std::make_shared<SwapPuzzle>(game, dials), {"clk_cover"}}};
}

void attic(Game& game, const std::string&) {
  for (const char* widget : {"int_complex_inv", "int_inventory", "int_button_hint", "int_button_skip",
                             "int_button_reset", "int_blackbartext"})
    game.ui.WidgetAdd(widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_attic",
                .items = [](Game& g) { return std::make_unique<ItemScenes>(g, std::vector{box(g)}); },
                .modules = {room({.name = "attic", .steps = {get("box").opensScene(), get("oil")}})},
                .progress_names = {"opn_attic", "get_box", "get_oil", "use_oil", "clk_cover", "win_dials", "get_pearl",
                                   "get_ring"}};
  LevelLoad(game);
}

TEST(ItemScenes, TakeAClickBeforeTheyHaveQuiteOpenedButNoDoubleOne) {
  SaveFolder saves;
  Playing play(attic, saves.path);
  play.click("spr_attic_box");
  ASSERT_EQ(play.hand.click("inv_box"), "");
  play.hand.wait(0.4);
  play.hand.clickAt(play.engine.input.pointer());
  play.hand.clickAt(play.engine.stage.toField("gfx_box_clk_cover_zone"));
  play.settle();
  EXPECT_TRUE(play.game().ui.viewer->IsOnScreen());
  EXPECT_TRUE(play.game().progress->IsEventDone("clk_cover"));
}

TEST(ItemScenes, HoldPuzzlesAndGiveAllTheyHaveAsTheyClose) {
  const std::string skip = "obj_int_button_skip_button", close = "btn_int_complex_inv_impl_close";
  SaveFolder saves;
  {
    Playing play(attic, saves.path);
    play.click("spr_attic_box");
    play.click("spr_attic_oil");
    play.click("inv_box");
    const Point slot = play.hand.reach("inv_oil").value();
    for (int twice = 0; twice < 2; ++twice) {
      play.hand.clickAt(slot);
      play.hand.wait(0.5);
    }
    play.settle();
    EXPECT_EQ(play["txt_int_blackbartext"].text, "") << "it was only put back";
    play.drop("inv_oil", "inv_box");
    EXPECT_TRUE(play.game().progress->IsEventDone("use_oil")) << "its small picture means the same";
    EXPECT_FALSE(play.hand.reach(skip));
    play.click("gfx_box_clk_cover_zone");
    EXPECT_TRUE(play.hand.reach(skip));
    play.click("spr_box_dial_1");
    play.click("spr_box_dial_2");
    EXPECT_TRUE(play.comesBack());
    play.click(close);
    EXPECT_FALSE(play.hand.reach(skip));
  }
  Playing play(attic, saves.path);
  play.click("inv_box");
  const auto across = [&](const std::string& piece) { return play[piece].x; };
  EXPECT_LT(across("spr_box_dial_1"), across("spr_box_dial_3")) << "where they were left";
  play.click("obj_int_button_reset");
  EXPECT_GT(across("spr_box_dial_1"), across("spr_box_dial_3"));
  play.hand.wait(40);
  play.click(skip);
  EXPECT_TRUE(play.game().progress->IsEventDone("win_dials"));
  EXPECT_TRUE(play.comesBack());
  play.click(close);
  for (const char* item : {"inv_pearl", "inv_ring"}) EXPECT_TRUE(play.game().ui.inventory->holds(item)) << item;
  EXPECT_FALSE(play.game().ui.inventory->holds("inv_box"));
  EXPECT_EQ(play.game().ui.viewer->GetCurrentName(), "");
}

}  // namespace
}  // namespace game
