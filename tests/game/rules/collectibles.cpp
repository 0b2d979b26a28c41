// A piece in a zone, and the zone that waits for it.
#include "game/rules/collectibles.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "playing/playing.h"

namespace game {
namespace {

void house(Game& game, const std::string&) {
  for (const char* widget : {"frame_subroom", "panel_notification"}) game.ui.WidgetAdd(std::string("int_") + widget, 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall",
                                  .zones = {{.name = "chest", .steps = {click("lid")}},
                                            {.name = "desk", .steps = {click("drawer")}}}})},
                .progress_names = {"opn_hall", "clk_lid", "clk_drawer"},
                .collectibles = {{"puzzle", {"hall/chest", "hall/desk", "hall", "moon"}}}};
  LevelLoad(game);
}

TEST(Collectibles, KeepTheirZoneOpenUntilTheyAreTaken) {
  SaveFolder saves;
  Playing play(house, saves.path);
  const auto open = [&] { return play.game().navigation->IsInSubRoom(); };
  play.click("gzz_hall_chest");
  play.click("gfx_chest_clk_lid_zone");
  EXPECT_TRUE(open()) << "a piece still lies there";
  play.click("spr_puzzle_1");
  EXPECT_FALSE(open() || play["gzz_hall_chest"].visible);

  play.click("gzz_hall_desk");
  play.click("spr_puzzle_2");
  EXPECT_TRUE(open());
  play.click("gfx_desk_clk_drawer_zone");
  EXPECT_FALSE(open() || play["gzz_hall_desk"].visible);
  EXPECT_TRUE(play.comesBack());
  EXPECT_TRUE(play.game().collectibles->leftIn("rm_hall"));
  play.click("spr_puzzle_3");
  EXPECT_FALSE(play.game().collectibles->leftIn("rm_hall"));
}

TEST(Collectibles, AreOnlyForCollectors) {
  SaveFolder saves;
  Playing play(house, saves.path, {.collectorsEdition = false});
  EXPECT_FALSE(play.engine.stage.exists("spr_puzzle_3"));
  play.click("gzz_hall_chest");
  play.click("gfx_chest_clk_lid_zone");
  EXPECT_FALSE(play.game().navigation->IsInSubRoom());
}

TEST(Collectibles, MayBecomeMoreThanSavedGamesKnow) {
  Names places(Achievements().morphtrash.size(), "moon");
  places.emplace_back("hall");
  const std::string newest = "anm_simplemorphcollect_" + std::to_string(places.size());
  const LevelDriver larger = [&](Game& game, const std::string&) {
    game.level = {.name = "test",
                  .type = "std",
                  .startRoom = "rm_hall",
                  .modules = {room({.name = "hall"})},
                  .progress_names = {"opn_hall"},
                  .collectibles = {{"morphtrash", places}}};
    LevelLoad(game);
  };
  SaveFolder saves;
  {
    Playing play(larger, saves.path);
    play.click(newest);
    play.engine.bus.send(engine::message::kClosing);
  }
  Playing again(larger, saves.path);
  EXPECT_FALSE(again.engine.stage.exists(newest));
  EXPECT_EQ(again.game().rooms->GetCurrentRoom(), "rm_hall");
}

}  // namespace
}  // namespace game
