// The puzzles of the lake that lie in a zone or in an item, each solved by its own rules, with a break in the middle.
#include <algorithm>

#include "game/core/names.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

struct Case {
  std::string name;
  std::string way;      // what is clicked to get there
  Names items, places;  // that have to be used first, and where
  std::string piece;    // what the names of the pieces begin with
  std::string moves;    // the rest of the names of those to click
  std::string frees;    // what can be clicked afterwards
};

void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

class LakePuzzles : public testing::TestWithParam<Case> {};

TEST_P(LakePuzzles, AreSolvedByTheirRules) {
  const Case& it = GetParam();
  const std::string win = "win_" + it.name;
  const Names moves = StringDivide(it.moves, ' ');
  const auto half = moves.begin() + std::ssize(moves) / 4 * 2;
  SaveFolder saves;
  {
    Playing play(StartMainGame, saves.path);
    play.beginAt("use_" + it.items.front());
    play.click(it.way);
    for (std::size_t i = 0; i < it.items.size(); ++i) play.drop("inv_" + it.items[i], it.places[i]);
    std::for_each(moves.begin(), half, [&](const std::string& piece) { play.click(it.piece + piece); });
    EXPECT_TRUE(play.comesBack());
  }
  Playing play(StartMainGame, saves.path);
  play.click(it.way);
  if (!play.hand.reach(it.piece + *half)) play.click("gfx_guns_win_stainedglass_zone");
  std::for_each(half, moves.end(), [&](const std::string& piece) {
    EXPECT_FALSE(play.game().progress->IsEventDone(win)) << "before " << piece;
    play.click(it.piece + piece);
  });
  EXPECT_TRUE(play.hand.reach(it.frees)) << it.frees;
}

const std::vector<Case> kCases{
    {"exemption", "gzz_forest_trap", {"lockdetail"}, {"gfx_trap_lockdetail_zone"}, "",
     "obj_trap_but1 spr_trap_2 obj_trap_but1 spr_trap_6 obj_trap_but1 spr_trap_1 obj_trap_but1 spr_trap_7 "
     "obj_trap_but1 spr_trap_5 spr_trap_4 obj_trap_but1 spr_trap_3 spr_trap_8 obj_trap_but1 obj_trap_but1",
     "obj_int_dialog_character_input"},
    {"boxcode", "gzz_kennel_candlesticks", {"cipherbox"}, {"gfx_candlesticks_cipherbox_zone"},
     "spr_candlesticks_detail_", "1 1 1 2 2 2 3 3 3 4 4 4", "spr_candlesticks_lockdetail4"},
    {"stainedglass", "gzz_kennel_guns", {"glasspart"}, {"gfx_guns_glasspart_zone"}, "spr_romb_",
     "12 5 6 4 2 5 11 2 11 6 11 1 9 1 3 1 3 2 7 4 9 8 7 8 7 9 10 7", "spr_guns_scissors"},
    {"folder", "inv_watcherfolder", {"demonmark1", "demonmark2"},
     {"gfx_watcherfolder_demonmark1_zone", "gfx_watcherfolder_demonmark2_zone"}, "anm_watcherfolder_skull_",
     "2 3 4 5 6 7 8 9 10 11", "spr_watcherfolder_amuletkolos"},
};
INSTANTIATE_TEST_SUITE_P(Each, LakePuzzles, testing::ValuesIn(kCases), [](const auto& one) { return one.param.name; });

}  // namespace
}  // namespace game
