#include "game/rules/drops.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/captions.h"
#include "playing/playing.h"

namespace game {
namespace {

// Two cellars that look alike, with a use for the lamp at the same place in each.
RoomRows cellar(const std::string& name, const std::string& other) {
  return {
      .name = name,
      .exits = {"grm_" + name + "_" + other},
      .steps = {use("lamp_" + name)},
      .zones = {{.name = name + "well", .steps = {use("rope_" + name).end({remove("spr_" + name + "_zz_leaves")})}}}};
}

struct DropsTest : testing::Test {
  SaveFolder saves;
  Playing play{[](Game& game, const std::string&) {
                 for (const char* widget : {"int_frame_subroom", "int_inventory", "int_blackbartext"})
                   game.ui.WidgetAdd(widget, 9);
                 game.level = {
                     .name = "test",
                     .type = "std",
                     .startRoom = "rm_west",
                     .modules = {room(cellar("east", "west")), room(cellar("west", "east")),
                                 room({.name = "study",
                                       .steps = {get("pen"), use("ink").frees({"use_feather"}), use("feather")}})},
                     .progress_names = {"opn_east", "use_lamp_east", "use_rope_east", "opn_west", "use_lamp_west",
                                        "use_rope_west", "opn_study", "get_pen", "use_ink", "use_feather"}};
                 LevelLoad(game);
                 for (const std::string item : {"inv_lamp", "inv_rope", "inv_feather"}) {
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
  play.drop("inv_lamp", "gfx_east_lamp_east_zone");
  EXPECT_EQ(done().size(), 3u);
  EXPECT_FALSE(game.ui.inventory->holds("inv_lamp"));
}

TEST_F(DropsTest, MakeTheAdviceNeedlessThatIsStillToCome) {
  for (const char* thought : {"first", "use_the_lamp"}) game.captions->ShowBbt(thought, {.patient = true});
  play.drop("inv_lamp", "gfx_west_lamp_west_zone");
  play.hand.wait(8);
  EXPECT_EQ(play["txt_int_blackbartext"].text, "bbt_first");
}

TEST_F(DropsTest, CountAnywhereOnTheThing) {
  Object& lantern = game.stage.create(Kind::Sprite, "spr_west_lantern", "rm_west");
  const std::string spot = "gfx_west_lamp_west_zone";
  lantern.fill({play[spot].x - 20, play[spot].y - 20, 400, 60});
  play.drag("inv_lamp", {play[spot].x + 360, play[spot].y});
  EXPECT_EQ(done(), Names{"use_lamp_west"});
}

TEST_F(DropsTest, OpenACloseUpFromWhatTheRoomShowsOfIt) {
  // One is named after it, the other one is cleared away in it.
  for (const char* shown : {"spr_west_zz_westwell_roof", "spr_west_zz_leaves"}) {
    game.stage.create(Kind::Sprite, shown, "rm_west").fill({900, 200, 60, 60});
    play.drag("inv_rope", {930, 230});
    EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_westwell") << shown;
    game.navigation->CloseSubRoom();
    play.settle();
    game.stage.remove(shown);
  }
}

TEST_F(DropsTest, CountAsSoonAsACloseUpCloses) {
  const Point place{play["gfx_west_lamp_west_zone"].x, play["gfx_west_lamp_west_zone"].y};
  play.click("gzz_west_westwell");
  play.engine.input.press(place);
  game.navigation->CloseSubRoom();  // as if that had been the way out
  play.engine.input.release(place);
  play.drag("inv_lamp", place);
  EXPECT_EQ(done(), Names{"use_lamp_west"});
}

TEST_F(DropsTest, AreAnsweredWhereTheAnswerMakesSense) {
  game.drops->nearMisses({{"gfx_westwell_rope_west_zone", {"lamp"}, "wrong_end_of_the_well"}});
  play.drop("inv_lamp", "gzz_west_westwell");
  EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_westwell");
  EXPECT_EQ(play["txt_int_blackbartext"].text, "bbt_wrong_end_of_the_well");
}

TEST_F(DropsTest, GetAClueBeforeTheirTime) {
  const std::string caption = "txt_int_blackbartext";
  for (const char* place : {"gfx_west_lamp_west_zone", "gfx_westwell_rope_west_zone"}) play[place].input = false;
  play.drag("inv_lamp", {play["gfx_west_lamp_west_zone"].x, play["gfx_west_lamp_west_zone"].y});
  EXPECT_EQ(play[caption].text, "bbt_too_early");
  play.drop("inv_rope", "gzz_west_westwell");
  EXPECT_EQ(game.navigation->GetCurrentSubRoom(), "zz_westwell") << "a close look tells why";
  EXPECT_TRUE(done().empty());
}

TEST_F(DropsTest, SayWhyTheyHaveToWaitRatherThanWhatElseIsMissing) {
  game.navigation->GotoRoom("rm_study");
  play.settle();
  const std::string ink = "gfx_study_ink_zone", feather = "gfx_study_feather_zone";
  play[feather].x = play[ink].x;
  play[feather].y = play[ink].y;
  play.drop("inv_feather", ink);
  EXPECT_EQ(play["txt_int_blackbartext"].text, "bbt_early_feather");
}

TEST_F(DropsTest, AndClicksAreAnswered) {
  Object& shelf = game.stage.create(Kind::Sprite, "spr_west_shelf", "rm_west");
  shelf.fill({840, 150, 160, 250});
  const auto answer = [&](Point at) {
    play.hand.wait(6);  // until the thought before has been read and lies over nothing
    play["txt_int_blackbartext"].text.clear();
    play.hand.clickAt(at);
    play.settle();
    return play["txt_int_blackbartext"].text.substr(0, 11);
  };
  EXPECT_EQ(answer({860, 170}), "bbt_useless");
  play["gzz_west_westwell"].x = 960;
  play["gzz_west_westwell"].y = 380;
  shelf.width = 2000;
  EXPECT_EQ(answer({1250, 170}), "");
  EXPECT_FALSE(game.navigation->IsInSubRoom()) << "nobody can see what lies beside the picture";
  shelf.width = 160;
  EXPECT_EQ(answer({860, 170}), "") << "it is what the way leads to";
  EXPECT_TRUE(game.navigation->IsInSubRoom());

  game.stage.create(Kind::Sprite, "spr_westwell_bucket", "zz_westwell").fill({-300, -200, 60, 60});
  const Point bucket = game.stage.toField("spr_westwell_bucket");
  game.puzzles->current_mg = "well";
  EXPECT_EQ(answer(bucket), "") << "wrong tries are a part of a puzzle";
  game.puzzles->current_mg.clear();
  EXPECT_EQ(answer(bucket), "bbt_useless");

  game.navigation->CloseSubRoom();
  play.settle();
  game.navigation->GotoRoom("rm_study");
  play.settle();
  const Point pen = game.stage.toField("spr_study_pen"), beside{pen.x + 70, pen.y};
  game.stage.create(Kind::Sprite, "spr_study_desk", "rm_study").fill({pen.x - 80, pen.y - 50, 160, 100});
  EXPECT_EQ(answer(beside), "bbt_helpful") << "a pen still lies on it";
  play["txt_int_blackbartext"].text.clear();
  for (int twice = 0; twice < 2; ++twice) {
    play.hand.clickAt(pen);
    play.hand.wait(0.2);
  }
  EXPECT_EQ(play["txt_int_blackbartext"].text, "") << "a double click takes it and asks nothing";
  EXPECT_EQ(answer(beside), "bbt_useless");
  game.stage.create(Kind::Sprite, "spr_study_chair", "rm_study").fill({700, 60, 80, 80});
  play["txt_int_blackbartext"].text.clear();
  play.hand.clickAt({740, 100});
  play.hand.wait(0.6);
  EXPECT_NE(play["txt_int_blackbartext"].text, "") << "it is another thing";
}

}  // namespace
}  // namespace game
