// The puzzles inside the places of the town, each solved by its own rules.
#include "game/core/names.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

struct Case {
  std::string win, step, way;  // what it wins, the step that brings it up, and the way to its place
  std::string item, piece;     // what is used for that; what the names of the pieces begin with
  std::string moves;           // pieces to click, or to drag: "1>place_1"
};

void PrintTo(const Case& one, std::ostream* out) { *out << one.win; }

class TownPuzzles : public testing::TestWithParam<Case> {};

TEST_P(TownPuzzles, AreSolvedByTheirRules) {
  const Case& it = GetParam();
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt(it.step);
  play.click(it.way);
  play.drop("inv_" + it.item, "gfx_" + word(it.way, it.way.starts_with("gzz") ? 2 : 1) + "_" + it.item + "_zone");
  for (const std::string& move : StringDivide(it.moves, ' ')) {
    SCOPED_TRACE(move);
    EXPECT_FALSE(play.game().progress->IsEventDone(it.win));
    const std::size_t to = move.find('>');
    const std::string piece = it.piece + move.substr(0, to);
    if (to == std::string::npos) play.click(piece);
    else play.drag(piece, play.engine.stage.toField(it.piece + move.substr(to + 1)));
  }
  EXPECT_TRUE(play.game().progress->IsEventDone(it.win));
}

INSTANTIATE_TEST_SUITE_P(All, TownPuzzles,
                         testing::Values(Case{"win_magicsphere", "use_shard", "gzz_voodoostore_magicsphere", "shard",
                                              "spr_magicsphere_part_",
                                              "1>place_1 2>place_2 3>place_3 4>place_4 5>place_5 6>place_6"},
                                         Case{"win_voodooplants", "use_label", "gzz_voodoostore_voodooplants", "label",
                                              "spr_voodooplants_label_", "4 1 4 2 5 3 5 4"},
                                         Case{"win_prisontumb", "use_keyprisontumb", "gzz_prisoncell_prisontumb",
                                              "keyprisontumb", "spr_prisontumb_mmg_arrow_", "2_1 2_2"},
                                         Case{"win_voodoobag", "use_cipher", "inv_voodoobag", "cipher",
                                              "obj_voodoobag_numbercrop_", "1 1 1 1 2 2 3 3 4 4 4 4"}));

}  // namespace
}  // namespace game
