// The frame under a small story: two rooms, a zone, and steps that follow from each other.
#include "game/playing.h"
#include "levels/common/rules/progress.h"
#include "levels/common/steps/room.h"
#include "shared/level_load.h"
#include "shared/navigation.h"
#include "shared/rooms.h"

namespace game {
namespace {

RoomRows hall() {
  return {
      .name = "hall",
      .exits = {"grm_hall_yard"},
      .steps = {click("door").plays("anm_hall_door", "open").logic({openGate("grm_hall_yard")})},
      .zones = {{.name = "chest",
                 .steps = {click("lid").plays("anm_chest_lid", "lift").logic({enable("spr_chest_key")}), get("key")}}},
      .consequences = {{{"get_apple"}, {reveal("spr_hall_crumbs")}}},
  };
}

RoomRows yard() {
  return {.name = "yard", .exits = {"grm_yard_hall"}, .steps = {get("apple")}};
}

void story(Game& game, const std::string&) {
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {[](Game& g) { return std::make_unique<Room>(g, hall()); },
                            [](Game& g) { return std::make_unique<Room>(g, yard()); }},
                .progress_names = {"opn_hall", "clk_lid", "get_key", "clk_door", "opn_yard", "get_apple"}};
  LevelLoad(game);
}

TEST(Story, PlaysOnAndComesBackFromASave) {
  SaveFolder saves;
  {
    Playing play(story, saves.path);
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_hall");
    EXPECT_FALSE(play.hand.reach("grm_hall_yard"));
    play.click("gzz_hall_chest");
    EXPECT_EQ(play.game().navigation->GetCurrentSubRoom(), "zz_chest");
    EXPECT_FALSE(play.hand.reach("gfx_hall_clk_door_zone")) << "the room stands still below the zone";
    play.click("gfx_chest_clk_lid_zone");
    play.click("spr_chest_key");
    EXPECT_FALSE(play.game().navigation->IsInSubRoom()) << "a finished zone closes";
    EXPECT_FALSE(play["gzz_hall_chest"].visible);
    play.click("gfx_hall_clk_door_zone");
    play.click("grm_hall_yard");
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_yard");
    play.click("spr_yard_apple");
    EXPECT_FALSE(play["spr_hall_crumbs"].visible) << "another room changes when it is entered";
    play.click("grm_yard_hall");
    EXPECT_TRUE(play["spr_hall_crumbs"].visible);
  }
  Playing again(story, saves.path);
  EXPECT_EQ(again.game().rooms->GetCurrentRoom(), "rm_hall");
  EXPECT_FALSE(again["gzz_hall_chest"].visible);
  EXPECT_TRUE(again["spr_hall_crumbs"].visible);
  again.click("grm_hall_yard");
  EXPECT_FALSE(again.hand.reach("spr_yard_apple"));
}

}  // namespace
}  // namespace game
