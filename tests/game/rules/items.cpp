#include "game/rules/items.h"

#include "game/core/level_load.h"
#include "game/interface/panels/inventory.h"
#include "playing/playing.h"

namespace game {
namespace {

LevelDriver mirror(Names story) {
  return [story](Game& game, const std::string&) {
    game.ui.WidgetAdd("int_inventory", 9);
    game.level = {
        .name = "test",
        .type = "std",
        .startRoom = "rm_hall",
        .modules = {room(
            {.name = "hall", .steps = {get("shard1").partOf("shard"), get("shard2").partOf("shard"), use("shard")}})},
        .progress_names = story};
    game.stage.create(Kind::Animation, "anm_shard");
    LevelLoad(game);
  };
}

TEST(Items, WaitForPartsThatNoRoomHasYet) {
  SaveFolder saves;
  Playing play(mirror({"opn_hall", "get_shard1", "get_shard2", "get_shard3", "use_shard"}), saves.path);
  play.click("spr_hall_shard2");
  EXPECT_TRUE(play["inv_shard2"].visible);
  EXPECT_FALSE(play["inv_shard1"].visible);
  play.click("spr_hall_shard1");
  EXPECT_FALSE(play["inv_shard"].draggable);
}

TEST(Items, AreWholeOnceTheirLastPartHasLanded) {
  SaveFolder saves;
  const LevelDriver whole = mirror({"opn_hall", "get_shard1", "get_shard2", "use_shard"});
  Playing play(whole, saves.path);
  EXPECT_EQ(play.hand.click("spr_hall_shard1"), "");
  play.hand.wait(0.3);
  EXPECT_EQ(play.hand.click("spr_hall_shard2"), "");
  play.hand.wait(0.3);
  EXPECT_EQ(play["anm_shard"].frame, 1);
  EXPECT_FALSE(play["inv_shard"].draggable) << "the other part is still in the air";
  play.settle();
  EXPECT_TRUE(play.comesBack());

  Playing again(whole, saves.path);
  for (Playing* one : {&play, &again}) {
    EXPECT_EQ((*one)["anm_shard"].frame, 2);
    EXPECT_TRUE((*one)["inv_shard"].draggable);
    EXPECT_EQ((*one)["inv_shard"].label, one->engine.texts.text("pop_inv_shard_all"));
    one->drop("inv_shard", "gfx_hall_shard_zone");
    EXPECT_FALSE(one->game().ui.inventory->holds("inv_shard"));
  }
}

}  // namespace
}  // namespace game
