#include "game/services/plus_markers.h"

#include "game/core/level_load.h"
#include "game/steps/item_scenes.h"
#include "playing/playing.h"

namespace game {
namespace {

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_inventory", 9);
  game.ui.WidgetAdd("int_complex_inv", 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .items =
                    [](Game& g) {
                      return std::make_unique<ItemScenes>(
                          g,
                          std::vector<ItemSceneRows>{
                              {.name = "box", .steps = {use("wire").logic({enable("spr_box_pearl")}), get("pearl")}}});
                    },
                .modules = {room({.name = "hall", .steps = {get("box").opensScene(), get("wire")}})},
                .progress_names = {"opn_hall", "get_box", "get_wire", "use_wire", "get_pearl"}};
  LevelLoad(game);
  game.plusMarkers->ArrInvPlus();
}

TEST(PlusMarkers, ShineWhileSomethingCanBeDoneInside) {
  SaveFolder saves;
  Playing play(level, saves.path);
  const auto shines = [&] { return play["fx_box_plus"].active; };
  play.click("spr_hall_box");
  EXPECT_TRUE(play.engine.stage.exists("spr_box_plus"));
  EXPECT_FALSE(shines()) << "the wire is still missing";
  play.click("spr_hall_wire");
  EXPECT_TRUE(shines());
  play.click("inv_box");
  play.drop("inv_wire", "gfx_box_wire_zone");
  EXPECT_TRUE(shines()) << "the pearl can be taken";
}

}  // namespace
}  // namespace game
