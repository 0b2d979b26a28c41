#include "game/rules/items.h"

#include "game/core/level_load.h"
#include "game/interface/inventory.h"
#include "playing/playing.h"

namespace game {
namespace {

void mirror(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_inventory", 9);
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_hall",
      .modules = {room(
          {.name = "hall", .steps = {get("shard1").partOf("shard"), get("shard2").partOf("shard"), use("shard")}})},
      .progress_names = {"opn_hall", "get_shard1", "get_shard2", "use_shard"}};
  game.stage.create(Kind::Animation, "anm_shard");
  LevelLoad(game);
}

TEST(Items, AreWholeOnceTheirLastPartHasLanded) {
  SaveFolder saves;
  Playing play(mirror, saves.path);
  EXPECT_EQ(play.hand.click("spr_hall_shard1"), "");
  play.hand.wait(0.3);
  EXPECT_EQ(play.hand.click("spr_hall_shard2"), "");
  play.hand.wait(0.5);
  EXPECT_EQ(play["anm_shard"].frame, 1);
  EXPECT_FALSE(play["inv_shard"].draggable) << "the other part is still in the air";
  play.settle();
  EXPECT_TRUE(play.comesBack());

  Playing again(mirror, saves.path);
  for (Playing* whole : {&play, &again}) {
    EXPECT_EQ((*whole)["anm_shard"].frame, 2);
    EXPECT_TRUE((*whole)["inv_shard"].draggable);
    whole->drop("inv_shard", "gfx_hall_shard_zone");
    EXPECT_FALSE(whole->game().ui.inventory->holds("inv_shard"));
  }
}

}  // namespace
}  // namespace game
