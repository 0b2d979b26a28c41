// The mini-games of all chapters, each solved by its own rules, with a break in the middle.
#include "game/core/level_load.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/coast/modules.h"
#include "story/lake/modules.h"
#include "story/spring/modules.h"
#include "story/town/modules.h"

namespace game {
namespace {

struct Case {
  std::string name;
  ModuleMaker make;
  std::string room;   // that it belongs to
  std::string moves;  // the numbers of the pieces to click, or where on the board to drag them: "3@-20,45"
  std::string needs = "", holds = "";  // what is used there first, and what is taken there
  std::string leadsTo = "";            // when not back to its room
};

void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

class MiniGames : public testing::TestWithParam<Case> {
 protected:
  LevelDriver level() const {
    return [](Game& game, const std::string&) {
      const Case& it = GetParam();
      for (const char* widget :
           {"int_inventory", "int_button_hint", "int_button_skip", "int_button_info", "int_button_reset"})
        game.ui.WidgetAdd(widget, 11);
      RoomRows start{.name = it.room, .exits = {"gmg_" + it.room + "_" + it.name}};
      if (!it.needs.empty()) start.steps = {get(it.needs)};
      game.level = {.name = "level",
                    .type = "std",
                    .startRoom = "rm_" + it.room,
                    .modules = {room(start), it.make},
                    .progress_names = {"opn_" + it.room}};
      if (!it.leadsTo.empty()) game.level.modules.push_back(room({.name = it.leadsTo}));
      if (!it.needs.empty())
        game.level.progress_names.insert(game.level.progress_names.end(), {"get_" + it.needs, "use_" + it.needs});
      game.level.progress_names.push_back("win_" + it.name);
      if (!it.holds.empty()) game.level.progress_names.push_back("get_" + it.holds);
      LevelLoad(game);
    };
  }

  const std::string win = "win_" + GetParam().name;

  void enter(Playing& play) const {
    const Case& it = GetParam();
    const std::string mg = "mg_" + it.name;
    if (play.game().rooms->GetCurrentRoom() == mg) return;
    if (!it.needs.empty()) play.click("spr_" + it.room + "_" + it.needs);
    play.click("gmg_" + it.room + "_" + it.name);
    if (!it.needs.empty()) play.drop("inv_" + it.needs, "gfx_" + it.name + "_" + it.needs + "_zone");
  }

  // The moves from the first to before the last.
  void move(Playing& play, std::size_t first, std::size_t last) const {
    const Names moves = this->moves();
    for (std::size_t i = first; i < last; ++i) {
      SCOPED_TRACE(moves[i]);
      const std::size_t at = moves[i].find('@');
      const std::string piece = "spr_" + GetParam().name + "_piece_" + moves[i].substr(0, at);
      if (at == std::string::npos) {
        play.click(piece);
      } else {
        const Point place{std::stod(moves[i].substr(at + 1)), std::stod(moves[i].substr(moves[i].find(',') + 1))};
        play.drag(piece, play.engine.stage.toField(play.engine.stage.parent(piece), place));
      }
      if (HasFatalFailure()) return;
    }
  }

  Names moves() const { return StringDivide(GetParam().moves, ' '); }
};

TEST_P(MiniGames, AreSolvedByTheirRulesAndComeBackInTheMiddle) {
  const std::size_t half = moves().size() / 4 * 2;
  SaveFolder saves;
  {
    Playing play(level(), saves.path);
    enter(play);
    const Value start = play.game().progress->find(win)->state;
    move(play, 0, half);
    EXPECT_NE(play.game().progress->find(win)->state, start);
    play.click("obj_int_button_reset");
    EXPECT_EQ(play.game().progress->find(win)->state, start);
    move(play, 0, half);
    EXPECT_TRUE(play.comesBack());
  }
  Playing play(level(), saves.path);
  Game& game = play.game();
  move(play, half, moves().size() - 1);
  EXPECT_FALSE(game.progress->IsEventDone(win));
  move(play, moves().size() - 1, moves().size());
  EXPECT_TRUE(game.progress->IsEventDone(win));
  if (!GetParam().holds.empty()) play.click("spr_" + GetParam().name + "_" + GetParam().holds);
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_" + (GetParam().leadsTo.empty() ? GetParam().room : GetParam().leadsTo));
}

TEST_P(MiniGames, CanBeSkipped) {
  SaveFolder saves;
  Playing play(level(), saves.path);
  enter(play);
  play.hand.wait(70);
  play.click("obj_int_button_skip_button");
  EXPECT_TRUE(play.game().progress->IsEventDone(win));
}

const std::vector<Case> kCases{
    {"voodoostoredoormg", mg_voodoostoredoormg, "street",
     "1@-180,-100 2@-260,20 3@100,-60 4@120,100 5@260,20 6@-40,-140 7@240,160 8@-100,100 9@220,-120"},
    {"prisonentrancemg", mg_prisonentrancemg, "nearprison",
     "13 14 20 21 22 23 24 18 17 11 12 6 5 4 10 16 15 9 8 7 1 2 3", "", "", "prisoncell"},
    {"toswamps", mg_toswamps, "lighthouse", "10 10 10 11 12 13 13 14 14 14 16 17 17 19 19 24 24 25 25 26 27 28 28 33"},
    {"castlelock", mg_castlelock, "nearcastle",
     "lever_1 lever_2 lever_3 lever_4 lever_4 lever_4 lever_4"},  // the blade may lean, as long as it is whole
    {"figures", mg_figures, "castle", "5 2 4 5 2 3 1 2", "", "wiltpotion"},
    {"kenneldoor", mg_kenneldoor, "forest", "1 5 6 7"},
    {"bridgerepair", mg_bridgerepair, "nearmill",
     "1@-56,-162 2@112,-78 3@-84,-106 4@0,-50 5@56,-50 6@168,-78 7@-112,-50 8@-84,6"},
    {"millstone", mg_millstone, "mill", "1@-112,-82 2@18,-21 3@-44,-58 4@90,-28 5@-132,2", "mechanismpart",
     "watcherfolder"},
    {"swimmingext", mg_swimmingext, "entrypointext",
     "arrow_1 arrow_2 arrow_1 arrow_2 arrow_1 arrow_4 arrow_3 arrow_2 arrow_1", "", "", "sacredsourceext"},
    {"lighthousemgext", mg_lighthousemgext, "docksext", "7 1 12 2 5 3 10 4 7 6 11 7 12 8 11 9 11 10", "tileext"},
    {"reflectorext", mg_reflectorext, "lighthousetowerext", "4 5 16 23 36", "mechanismext", "trinketbootext1"},
    {"demonmgext", mg_demonmgext, "underworldext", "1 5 1 6 1 5 2 5 3 2 3 1 2 3 2 5 1 2 4 6 4 2 4 6 3 4 3 6"},
};
INSTANTIATE_TEST_SUITE_P(Each, MiniGames, testing::ValuesIn(kCases), [](const auto& one) { return one.param.name; });

}  // namespace
}  // namespace game
