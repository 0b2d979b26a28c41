#include "game/services/notes.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/interface/notices/free_space.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.ui.WidgetAdd("int_inventory", 9);
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_hall",
      .modules = {room(
          {.name = "hall",
           .zones = {{.name = "desk",
                      .steps = {get("pen")},
                      .notes = {{.closed = "spr_desk_letter", .opened = "spr_desk_letter_big"},
                                {.closed = "spr_desk_card", .opened = "spr_desk_card_big"}}},
                     {.name = "shelf",
                      .steps = {get("ink")},
                      .notes = {{.closed = "spr_shelf_list", .opened = "spr_shelf_list_big", .holds = false}}},
                     {.name = "bin", .steps = {click("bill").reads({"spr_bin_bill", "spr_bin_bill_big"})}}}})},
      .progress_names = {"opn_hall", "get_pen", "get_ink", "clk_bill"}};
  LevelLoad(game);
}

TEST(Notes, KeepTheirPlaceOpenUnlessTheyDontHoldIt) {
  SaveFolder saves;
  Playing play(level, saves.path);
  play.click("gzz_hall_desk");
  ASSERT_TRUE(play.engine.stage.exists("pfx_gzz_hall_desk"));
  play.click("spr_desk_pen");
  EXPECT_TRUE(play.game().navigation->IsInSubRoom());
  EXPECT_FALSE(play.engine.stage.exists("pfx_gzz_hall_desk")) << "it sparkles, but all has been found";
  play.click("obj_int_frame_subroom_button");
  play.click("gzz_hall_shelf");
  play.click("spr_shelf_ink");
  EXPECT_FALSE(play.game().navigation->IsInSubRoom());
}

// Whenever the zone closes, its notes lie there again as before.
TEST(Notes, AreBackInTheirPlaceWheneverItCloses) {
  SaveFolder saves;
  Playing play(level, saves.path);
  const double home = play["spr_desk_letter_big"].x, other = play["spr_desk_card_big"].x;
  for (const double after : {0.2, 1.0}) {
    SCOPED_TRACE(after);
    play.click("gzz_hall_desk");
    ASSERT_EQ(play.hand.click("spr_desk_letter"), "");
    EXPECT_EQ(play.game().notes->NoteOpened(), "spr_desk_letter_big");
    play.hand.wait(after);
    play.game().navigation->CloseSubRoom();
    play.settle();
    EXPECT_EQ(play.game().notes->NoteOpened(), "");
    EXPECT_EQ(play["spr_desk_letter"].opacity, 1);
    EXPECT_EQ(play["spr_desk_letter_big"].opacity, 0);
    EXPECT_EQ(play["spr_desk_letter_big"].x, home);
    EXPECT_EQ(play["spr_desk_card_big"].x, other);
  }
  play.click("gzz_hall_desk");
  play.click("spr_desk_letter");
  play.click("spr_note_init_black_back");
  EXPECT_EQ(play.game().notes->NoteOpened(), "");
  EXPECT_EQ(play["spr_desk_letter_big"].x, home);
}

TEST(Notes, LoseNoClickWhileTheyFlyBack) {
  SaveFolder saves;
  Playing play(level, saves.path);
  play.click("gzz_hall_desk");
  const Point pen = play.hand.reach("spr_desk_pen").value();
  play.click("spr_desk_letter");
  ASSERT_EQ(play.hand.click("spr_note_init_black_back"), "");
  play.hand.wait(0.2);
  play.hand.clickAt(pen);
  play.settle();
  EXPECT_TRUE(play.game().progress->IsEventDone("get_pen"));
}

TEST(Notes, AreReadAsAWholeInAnEnlargedPicture) {
  SaveFolder saves;
  Playing play(level, saves.path);
  play.click("gzz_hall_desk");
  const Point letter = play.engine.stage.toField("spr_desk_letter");
  Object& picture = play[std::string(Stage::kLevel)];
  picture.scaleX = picture.scaleY = 2;
  picture.x = -letter.x;
  picture.y = -letter.y;
  play.click("spr_desk_letter");
  EXPECT_EQ(areaOnField(play.game(), "spr_desk_letter_big")->width, play.engine.stage.size("spr_desk_letter_big").x);
}

TEST(Notes, HaveBeenReadByWhoLeavesWithThemOpen) {
  SaveFolder saves;
  Playing play(level, saves.path);
  play.click("gzz_hall_bin");
  play.click("gfx_bin_clk_bill_zone");
  EXPECT_FALSE(play.game().progress->IsEventDone("clk_bill"));
  play.game().navigation->CloseSubRoom();
  play.settle();
  EXPECT_TRUE(play.game().progress->IsEventDone("clk_bill"));
}

}  // namespace
}  // namespace game
