// Every puzzle of the story has the moves here that solve it, by its own rules and with a break in the middle. Whoever
// adds one adds a row, and so proves that players can solve it, too.
#include <algorithm>
#include <map>

#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/buttons/skip_button.h"
#include "game/puzzles/piece_puzzle.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/steps/puzzle_host.h"
#include "game/toolkit/has.h"
#include "game/tools/solutions.h"
#include "playing/playing.h"
#include "story/main_game.h"
#include "story/spring/spring.h"

namespace game {

void PrintTo(const Solution& solution, std::ostream* out) { *out << solution.name; }

namespace {

const std::string kOfChance = "symbolsext";  // is another one each time; see below
const std::string kReset = "obj_int_button_reset", kSkip = "obj_int_button_skip_button";

// Beside what the tools know, "3>place_1" drags a piece to another, and "3>-20,45" to a place on the board, where a way
// can also begin. With another > at its end, nothing is let go.
// clang-format off
const std::vector<Solution> kSolutions{
    // The town
    {"rivod", "5 1 11 2 5 3 9 4 7 6 12 7 11 8 10 9"},
    {"booth", "1 8 2 9 4 2 5 7", "spr_booth_part_"},
    {"voodoostoredoormg",
     "1>-180,-100 2>-260,20 3>100,-60 4>120,100 5>260,20 6>-40,-140 7>240,160 8>-100,100 9>220,-120"},
    {"voodooplants", "4 1 4 2 5 3 5 4", "spr_voodooplants_label_"},
    {"magicsphere", "1>place_1 2>place_2 3>place_3 4>place_4 5>place_5 6>place_6", "spr_magicsphere_part_"},
    {"prisonentrancemg", "13 14 20 21 22 23 24 18 17 11 12 6 5 4 10 16 15 9 8 7 1 2 3"},
    {"voodoobag", "1 1 1 1 2 2 3 3 4 4 4 4", "obj_voodoobag_numbercrop_"},
    {"prisontumb", "2_1 2_2", "spr_prisontumb_mmg_arrow_"},

    // The coast. A bolt passes only where all notches are in line, and each stone of the book has its own hollow.
    {"lighthousedoor",
     "bolt_1 1>bolt_1 2>bolt_1 3>bolt_1 4>bolt_1 bolt_1 1>bolt_2 2>bolt_2 3>bolt_2 4>bolt_2 bolt_2 "
     "1>bolt_3 2>bolt_3 3>bolt_3 4>bolt_3 bolt_3",
     "spr_lighthousedoor_mmg_stik_"},
    {"toswamps", "10 10 10 11 12 13 13 14 14 14 16 17 17 19 19 24 24 25 25 26 27 28 28 33"},
    {"castlelock", "lever_1 lever_2 lever_3 lever_4 lever_4 lever_4 lever_4"},  // the blade may lean, if it is whole
    {"figures", "5 2 4 5 2 3 1 2"},
    {"levitation", "1>place_2 2>place_2 3>place_3 4>place_4 5>place_5 6>place_6 1>place_1", "spr_foliant_stone_"},

    // The lake
    {"kenneldoor", "1 5 6 7"},
    hardest().front(),
    {"boxcode", "1 1 1 2 2 2 3 3 3 4 4 4", "spr_candlesticks_detail_"},
    {"stainedglass", "12 5 6 4 2 5 11 2 11 6 11 1 9 1 3 1 3 2 7 4 9 8 7 8 7 9 10 7", "spr_romb_"},
    {"bridgerepair", "1>-56,-162 2>112,-78 3>-84,-106 4>0,-50 5>56,-50 6>168,-78 7>-112,-50 8>-84,6"},
    {"millstone", "1>-112,-82 2>18,-21 3>-44,-58 4>90,-28 5>-132,2"},
    {"folder", "2 3 4 5 6 7 8 9 10 11", "anm_watcherfolder_skull_"},

    // The spring
    {"swimmingext", "arrow_1 arrow_2 arrow_1 arrow_2 arrow_1 arrow_4 arrow_3 arrow_2 arrow_1"},
    {"boxesext", "9 8 7 6 5 place_5 1 2 3 6 5 4 7 8 9 turn_2 turn_6 turn_6 turn_8 turn_9", "spr_boxext_mmg_"},
    {"lighthousemgext", "7 1 12 2 5 3 10 4 7 6 11 7 12 8 11 9 11 10"},
    hardest().back(),
    {"reflectorext", "4 5 16 23 36"},
    {"casketext", "11 4 5 13 15 14 6 7 15 9 11 3 2 1 9", "spr_nearwindowext_mmg_"},
    {"magicswordext", "1>1_shape 2>2_shape 3>3_shape 4>4_shape 5>5_shape", "spr_furnaceext_sword_detail_"},
    {"demonmgext", "1 5 1 6 1 5 2 5 3 2 3 1 2 3 2 5 1 2 4 6 4 2 4 6 3 4 3 6"},
};
// clang-format on

// All that are solved by moving something. Hunts are won by looking, and have tests of their own.
std::map<std::string, const Puzzle*> puzzlesOf(const Game& game) {
  std::map<std::string, const Puzzle*> puzzles;
  Names modules = game.level.room_names;
  modules.push_back(game.level.inventory());
  for (const std::string& module : modules)
    if (const auto* host = dynamic_cast<const PuzzleHost*>(game.modules->Find(module)))
      for (const auto& [event, row] : game.steps->rows())
        if (const auto* puzzle = dynamic_cast<const PiecePuzzle*>(host->puzzleIn(row.place.zz.value_or(""))))
          puzzles[puzzle->name] = puzzle;
  return puzzles;
}

// Somebody who stands before a puzzle, with all that comes before it done.
class Solver : public Playing {
 public:
  Solver(const Solution& solution, const std::filesystem::path& saves)
      : Playing(has(spring().progress_names, "win_" + solution.name) ? StartSpring : StartMainGame, saves),
        solution_(solution) {}

  void begin() {
    beginAt(win_);
    approach();
  }

  void approach() {
    const HintRecord& step = *game().hints->find(win_);
    const std::string place = step.zz.value();
    if (game().navigation->GetCurrentPlace() != place) click(step.zz_gate);
    const bool comesNear = engine.stage.exists("obj_" + GetObjectName(place) + "_" + win_ + "_zoom");
    if (comesNear && hand.reach(step.use_place)) click(step.use_place);
  }

  // Those who are freed begin to speak, and only then the step is done.
  bool isThanked() { return hand.reach("obj_int_dialog_character_input").has_value(); }
  bool hasWon() { return game().progress->IsEventDone(win_) || isThanked(); }
  Value state() { return game().progress->find(win_)->state; }

  bool hurries = false;  // makes the next move while the one before is still seen

  void move(const std::string& told) {
    SCOPED_TRACE(told);
    EXPECT_FALSE(hasWon());
    if (solution_.cell > 0) {
      EXPECT_TRUE(makeMove(game(), solution_, told));
      return settle();
    }
    Names stops = StringDivide(told, '>');
    const bool letsGo = !stops.back().empty();
    if (!letsGo) stops.pop_back();
    const std::string piece = solution_.piece + stops.front();
    if (stops.size() == 1 && !hurries) return click(piece);
    const auto flies = [&] { return engine.motion.running(piece, Channel::Position); };
    for (int i = 0; i < 100 && (flies() || !(*this)[piece].visible); ++i) hand.wait(0.02);
    std::vector<Point> way;
    for (const std::string& stop : stops) way.push_back(at(stop));
    const Point held = hand.reach(piece).value_or(way.front());
    engine.input.move(held);
    engine.input.press(held);
    for (const Point& point : way) {
      engine.input.move({held.x + point.x - way.front().x, held.y + point.y - way.front().y});
      hand.wait(0.05);
    }
    if (letsGo) engine.input.release(engine.input.pointer());
    if (hurries) hand.wait(0.2);
    else settle();
  }

 private:
  Point at(const std::string& stop) {
    const std::size_t comma = stop.find(',');
    if (comma == stop.npos) return engine.stage.toField(solution_.piece + stop);
    const Point onBoard{std::stod(stop), std::stod(stop.substr(comma + 1))};
    return engine.stage.toField(puzzlesOf(game()).at(solution_.name)->board, onBoard);
  }

  const Solution& solution_;
  const std::string win_ = "win_" + solution_.name;
};

class EveryPuzzle : public testing::TestWithParam<Solution> {};

TEST_P(EveryPuzzle, IsSolvedByItsRulesAndComesBackInTheMiddle) {
  const Names moves = StringDivide(GetParam().moves, ' ');
  const auto half = moves.begin() + std::ssize(moves) / 4 * 2;
  SaveFolder saves;
  {
    Solver player(GetParam(), saves.path);
    player.begin();
    const Value start = player.state();
    const auto solveHalf = [&] { std::for_each(moves.begin(), half, [&](const auto& move) { player.move(move); }); };
    solveHalf();
    if (player.hand.reach(kReset) && half != moves.begin()) {
      EXPECT_NE(player.state(), start);
      player.click(kReset);
      EXPECT_EQ(player.state(), start);
      solveHalf();
    }
    EXPECT_TRUE(player.comesBack());
  }
  Solver player(GetParam(), saves.path);
  player.approach();
  std::for_each(half, moves.end(), [&](const auto& move) { player.move(move); });
  EXPECT_TRUE(player.hasWon());
  EXPECT_TRUE(player.isThanked() || player.comesBack());
}

TEST_P(EveryPuzzle, TakesEveryMoveOfWhoHurries) {
  if (GetParam().cell > 0) return;
  SaveFolder saves;
  Solver player(GetParam(), saves.path);
  player.begin();
  player.hurries = true;
  for (const std::string& move : StringDivide(GetParam().moves, ' ')) player.move(move);
  player.settle();
  EXPECT_TRUE(player.hasWon());
}

TEST_P(EveryPuzzle, CanBeSkippedOrShowsTheNextMove) {
  SaveFolder saves;
  Solver player(GetParam(), saves.path);
  player.begin();
  if (player.game().hints->find("win_" + GetParam().name)->customhint && !player.hand.reach(kSkip)) return;
  player.hand.wait(70);
  player.click(kSkip);
  EXPECT_TRUE(player.hasWon());
}

INSTANTIATE_TEST_SUITE_P(Each, EveryPuzzle, testing::ValuesIn(kSolutions),
                         [](const auto& one) { return one.param.name; });

TEST(EveryPuzzle, HasItsSolutionHere) {
  for (const LevelDriver level : {StartMainGame, StartSpring}) {
    SaveFolder saves;
    Playing play(level, saves.path);
    for (const auto& [name, puzzle] : puzzlesOf(play.game()))
      EXPECT_TRUE(name == kOfChance || std::ranges::count(kSolutions, name, &Solution::name) > 0)
          << "tests/story/puzzles.cpp needs the moves that solve " << name;
  }
}

TEST(Shards, StayWhereADoubleClickHasPutThem) {
  SaveFolder saves;
  const Solution sphere{"magicsphere", "", "spr_magicsphere_part_"};
  Solver player(sphere, saves.path);
  player.begin();
  player.move("1>place_1");
  player.hand.clickAt(player.engine.stage.toField("spr_magicsphere_part_1"));
  EXPECT_EQ(player.engine.input.dragged(), "");
}

TEST(Boxes, GiveWhatIsClickedWhileTheyStillOpen) {
  SaveFolder saves;
  const Solution boxes{"boxesext"};
  Solver player(boxes, saves.path);
  player.begin();
  player.game().ui.skip->Reload(0);
  ASSERT_EQ(player.hand.click(kSkip), "");
  const std::string glasses = "spr_boxext_fogglassesext";
  const Point there = player.engine.stage.toField(glasses);
  for (int i = 0; i < 100 && player.game().locks->below(there) != glasses; ++i) player.hand.wait(0.1);
  ASSERT_TRUE(player.game().locks->any());
  player.engine.input.press(there);
  player.engine.input.release(there);
  player.settle();
  EXPECT_TRUE(player.game().progress->IsEventDone("get_fogglassesext"));
}

// Whoever has a good memory, and can see only what is on the screen.
TEST(Cubes, AreAnsweredInTheirOrder) {
  SaveFolder saves;
  const Solution unknown{kOfChance};
  Solver player(unknown, saves.path);
  player.begin();
  const std::string cube = "anm_windowjailext_cube_", button = "spr_windowjailext_mmg_button_";
  ASSERT_EQ(player.hand.click(kReset), "");  // shows something new
  for (const int cubes : {3, 4, 5}) {
    Names signs;
    for (int waited = 0; waited < 200 && std::ssize(signs) < cubes; ++waited) {
      const std::string sign = cube + std::to_string(signs.size() + 1) + "_sign";
      if (player[sign].visible) signs.push_back(player[sign].picture);
      else player.hand.wait(0.05);
    }
    player.hand.wait(0.4);  // nobody has to wait until they close
    for (const std::string& sign : signs) {
      for (int number = 1; number <= 12; ++number) {
        const std::string one = button + std::to_string(number);
        if (!player[one].visible || player[one + "_sign"].picture != sign) continue;
        EXPECT_EQ(player.hand.click(one), "");
        player.hand.wait(0.1);
        break;
      }
    }
    player.hand.wait(0.9);
  }
  player.hand.wait(10);
  EXPECT_TRUE(player.hasWon());
}

}  // namespace
}  // namespace game
