#include "game/rules/drops.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

// Two cellars that look alike, with a use for the lamp at the same place in each.
RoomRows cellar(const std::string& name, const std::string& other) {
  return {.name = name,
          .exits = {"grm_" + name + "_" + other},
          .steps = {use("lamp_" + name)},
          .zones = {{.name = name + "well", .steps = {use("rope_" + name)}}}};
}

struct DropsTest : testing::Test {
  SaveFolder saves;
  Playing play{[](Game& game, const std::string&) {
                 for (const char* widget : {"int_frame_subroom", "int_inventory"}) game.ui.WidgetAdd(widget, 9);
                 game.level = {.name = "test",
                               .type = "std",
                               .startRoom = "rm_west",
                               .modules = {room(cellar("east", "west")), room(cellar("west", "east"))},
                               .progress_names = {"opn_east", "use_lamp_east", "use_rope_east", "opn_west",
                                                  "use_lamp_west", "use_rope_west"}};
                 LevelLoad(game);
                 for (const std::string item : {"inv_lamp", "inv_rope"}) {
                   Object& object = game.stage.create(Kind::Sprite, item);
                   object.width = object.height = 60;
                   object.onDrop = [&game, item] { game.drops->UseItem(item); };
                   game.ui.inventory->InventoryItemAdd(item);
                 }
               },
               saves.path};
  Game& game = play.game();

  Names done() {
    Names events;
    for (const auto& [event, entry] : game.progress->store().events)
      if (entry.done && event.starts_with("use_")) events.push_back(event);
    return events;
  }
};

TEST_F(DropsTest, CountOnlyWhereThePlayerIs) {
  play.drop("inv_lamp", "gfx_west_lamp_west_zone");
  EXPECT_EQ(done(), Names{"use_lamp_west"});
  EXPECT_TRUE(game.ui.inventory->holds("inv_lamp")) << "the other cellar needs it as well";

  play.drop("inv_rope", "gzz_west_westwell");
  EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_westwell") << "on the way to its place, it opens that place";
  play.drop("inv_rope", "gfx_westwell_rope_west_zone");
  EXPECT_EQ(done(), (Names{"use_lamp_west", "use_rope_west"}));

  play.click("grm_west_east");
  game.drops->UseItemLock = true;
  play.drop("inv_lamp", "gfx_east_lamp_east_zone");
  EXPECT_EQ(done().size(), 2u) << "something lies over the scene";
  game.drops->UseItemLock = false;
  play["gfx_eastwell_rope_east_zone"].input = false;
  play.drop("inv_rope", "gzz_east_eastwell");
  EXPECT_FALSE(game.navigation->IsInSubRoom()) << "there is nothing to do yet";
  play.drop("inv_lamp", "gfx_east_lamp_east_zone");
  EXPECT_EQ(done().size(), 3u);
  EXPECT_FALSE(game.ui.inventory->holds("inv_lamp"));
}

}  // namespace
}  // namespace game
