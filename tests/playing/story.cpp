// The frame under a small story that has every kind of step in it. After each of them a save must bring back
// what the player sees.
#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "game/steps/item_scenes.h"
#include "playing/lock.h"
#include "playing/playing.h"

namespace game {
namespace {

RoomRows hall() {
  return {
      .name = "hall",
      .exits = {"grm_hall_yard", "gmg_hall_lock"},
      .steps =
          {get("bag").opensScene(),
           click("guard").plays("anm_hall_guard", "leave").endsChain({"use_letter"}).end({hide("anm_hall_guard")})},
      .zones =
          {{.name = "chest",
            .steps = {click("lid").plays("anm_chest_lid", "lift").frees({"get_letter"}), get("letter")}},
           {.name = "window",
            .steps =
                {use("letter").plays("anm_window_pane", "open").inChain().frees({"clk_guard"}).leadsTo("clk_guard")}},
           {.name = "desk",
            .steps = {use("key_desk")
                          .touched("anm_desk_drawer", "rattle")
                          .plays("anm_desk_drawer", "open")
                          .frees({"get_coin"}),
                      get("coin").plays("anm_desk_spring", "jump")}},
           {.name = "gates",
            .steps = {use("key_gates").plays("anm_gates_key", "turn").frees({"clk_gates"}),
                      click("gates")
                          .plays("anm_gates_bar", "lift")
                          .thenInRoom("anm_hall_gates", "open")
                          .logic({openGate("grm_hall_yard")})}}},
      .consequences = {{{"use_key_desk"}, {hide("spr_hall_drawer")}}, {{"get_apple"}, {reveal("spr_hall_crumbs")}}},
  };
}

RoomRows yard() { return {.name = "yard", .exits = {"grm_yard_hall"}, .steps = {get("apple")}}; }

ItemSceneRows bag() {
  return {.name = "bag",
          .steps = {use("coin").plays("anm_bag_anm", "pay").frees({"clk_pocket"}),
                    click("pocket").plays("anm_bag_anm", "open").frees({"clk_list"}),
                    click("list").reads({"spr_bag_list", "spr_bag_list_big"}).frees({"get_pearl"}),
                    get("pearl").end({opacity("inv_bag_st1", 1)})}};
}

void story(Game& game, const std::string&) {
  for (const char* widget : {"int_frame_subroom", "int_complex_inv", "int_inventory"}) game.ui.WidgetAdd(widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .items = [](Game& g) { return std::make_unique<ItemScenes>(g, std::vector{bag()}); },
                .modules = {room(hall()), room(yard()), lock},
                .progress_names = {"opn_hall", "win_lock", "get_key", "get_bag", "clk_lid", "get_letter", "use_letter",
                                   "clk_guard", "use_key_desk", "get_coin", "use_coin", "clk_pocket", "clk_list",
                                   "get_pearl", "use_key_gates", "clk_gates", "opn_yard", "get_apple"}};
  LevelLoad(game);
}

TEST(Story, ComesBackFromASaveAfterEveryStep) {
  SaveFolder saves;
  Playing play(story, saves.path);
  Game& game = play.game();
  const auto click = [&](const char* object) {
    SCOPED_TRACE(object);
    play.click(object);
    EXPECT_TRUE(play.comesBack());
  };
  const auto drop = [&](const char* item, const char* target) {
    SCOPED_TRACE(target);
    play.drop(item, target);
    EXPECT_TRUE(play.comesBack());
  };
  const auto zone = [&] { return game.navigation->GetCurrentSubRoom(); };

  click("gmg_hall_lock");
  click("spr_lock_piece_1");
  click("spr_lock_piece_2");
  click("spr_lock_key");
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_hall") << "nothing is left to do in the mini-game";
  EXPECT_FALSE(play["gmg_hall_lock"].visible);

  click("gzz_hall_chest");
  EXPECT_FALSE(play.hand.reach("spr_hall_bag")) << "the room stands still below the zone";
  click("gfx_chest_clk_lid_zone");
  click("spr_chest_letter");
  EXPECT_EQ(zone(), "") << "a finished zone closes";
  EXPECT_FALSE(play["gzz_hall_chest"].visible);

  drop("inv_letter", "gzz_hall_window");
  drop("inv_letter", "gfx_window_letter_zone");
  EXPECT_EQ(zone(), "") << "the guard leaves in the room";
  EXPECT_TRUE(game.progress->CheckRequirements({"use_letter", "clk_guard"}));

  click("gzz_hall_desk");
  click("gfx_desk_key_desk_zone");
  drop("inv_key", "gfx_desk_key_desk_zone");
  EXPECT_TRUE(game.ui.inventory->holds("inv_key")) << "it has another use";
  click("spr_desk_coin");

  click("spr_hall_bag");
  click("inv_bag");
  drop("inv_coin", "gfx_bag_coin_zone");
  click("gfx_bag_clk_pocket_zone");
  play.click("gfx_bag_clk_list_zone");
  EXPECT_FALSE(game.progress->IsEventDone("clk_list")) << "it is being read";
  click("btn_int_complex_inv_impl_close");
  EXPECT_TRUE(game.progress->IsEventDone("clk_list")) << "what lies on the item goes first";
  play.click("spr_bag_list");
  click("spr_bag_list_big");  // it can be read again
  click("spr_bag_pearl");
  EXPECT_FALSE(game.ui.inventory->holds("inv_bag")) << "nothing is left in it";

  EXPECT_FALSE(play.hand.reach("grm_hall_yard"));
  click("gzz_hall_gates");
  drop("inv_key", "gfx_gates_key_gates_zone");
  EXPECT_FALSE(game.ui.inventory->holds("inv_key"));
  click("gfx_gates_clk_gates_zone");
  click("grm_hall_yard");
  click("spr_yard_apple");
  EXPECT_FALSE(play["spr_hall_crumbs"].visible) << "another room changes when it is entered";
  click("grm_yard_hall");
  EXPECT_TRUE(play["spr_hall_crumbs"].visible);
}

}  // namespace
}  // namespace game
