#include "game/services/conversations.h"

#include "game/core/events.h"
#include "game/core/level_load.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

RoomRows house() {
  return {
      .name = "house",
      .steps = {talk("house_astrid1", {.lines = {{},
                                                 {.gives = "bread", .gesture = "give_bread", .after = {"nod"}},
                                                 {.gives = "letter", .gesture = "give_letter", .after = {"wave"}}},
                                       .figure = "anm_house_astrid"})
                    .logic({enable("spr_house_bread"), enable("spr_house_letter")}),
                get("bread"), get("letter")},
  };
}

void level(Game& game, const std::string& beginAt) {
  game.ui.WidgetAdd("int_inventory", 9);
  game.ui.WidgetAdd("int_dialog_character", 30);
  game.ui.WidgetAdd("int_blackbartext", 1500);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_house",
                .modules = {room(house())},
                .progress_names = {"opn_house", "dlg_house_astrid1", "get_bread", "get_letter"}};
  LevelLoad(game, beginAt);
}

// Both gifts arrive exactly once, wherever the player has had enough of it.
TEST(Conversations, HandOverTheirGiftsOnceHeardOrSkipped) {
  for (int heard = 0; heard <= 3; ++heard) {
    SCOPED_TRACE(heard);
    SaveFolder saves;
    Playing play(level, saves.path);
    std::string given;
    for (const char* item : {"bread", "letter"})
      play.game().events->AddSubscriber(std::string("get_") + item, [&given, item] { given += item; });
    const auto volumes = play.engine.sound.volumes;

    play.click("gfx_house_dlg_house_astrid1_zone");
    EXPECT_EQ(play["txt_int_dialog_character"].text, "str_house_astrid1_1");
    EXPECT_EQ(play["anm_house_astrid"].opacity, 0);
    EXPECT_LT(play.engine.sound.ducking[3], 1);
    for (int line = 0; line < heard; ++line) play.click("obj_int_dialog_character_input");
    if (heard == 1) EXPECT_TRUE(play.game().stage.inPicture(play["spr_house_bread"])) << "she holds it out";
    if (heard < 3) play.click("obj_int_dialog_character_skip");

    EXPECT_EQ(given, "breadletter");
    EXPECT_TRUE(play.game().ui.inventory->holds("inv_bread") && play.game().ui.inventory->holds("inv_letter"));
    EXPECT_TRUE(play.game().progress->CheckRequirements({"dlg_house_astrid1", "get_bread", "get_letter"}));
    EXPECT_EQ(play["anm_house_astrid"].opacity, 1);
    EXPECT_FALSE(play["int_dialog_character"].visible);
    EXPECT_EQ(play.engine.sound.volumes, volumes);
    EXPECT_EQ(play.engine.sound.ducking[3], 1);
  }
}

// Nobody gives a thing twice.
TEST(Conversations, NoGiftIsLostBehindItsGiver) {
  SaveFolder saves;
  {
    Playing play([](Game& game, const std::string&) { level(game, "get_letter"); }, saves.path);
    EXPECT_FALSE(play.game().progress->IsEventDone("dlg_house_astrid1")) << "who begins at a gift has yet to get it";
    play.game().progress->SetEventDone("dlg_house_astrid1");
    play.game().player.Save();
  }
  Playing play(level, saves.path);
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_bread") && play.game().ui.inventory->holds("inv_letter"));
}

}  // namespace
}  // namespace game
