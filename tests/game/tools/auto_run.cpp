// The game plays itself, from somewhere in the real story, without a window.
#include "game/tools/auto_run.h"

#include <algorithm>

#include "engine/developer.h"
#include "game/core/events.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "game/tools/tools.h"
#include "playing/playing.h"
#include "story/main_game.h"
#include "story/menu/menu.h"
#include "story/secret/records.h"
#include "story/secret/secret.h"
#include "story/spring/spring.h"

namespace game {
namespace {

struct Alone {
  Alone(const std::string& from, std::map<std::string, double> settings)
      : play(StartMainGame, saves.path, {.numbers = std::move(settings)},
             {{"level", StartMainGame},
              {"levelext", StartSpring},
              {"levelscr", StartSecretRoom},
              {"levelsgm", StartSecretGame},
              {"menu", StartMenu}}) {
    addDeveloperTools(play.application, saves.path / "reviews");
    play.engine.start({"test", from});
  }

  bool said(const Names& words) {
    return std::ranges::any_of(play.engine.log.lines(), [&](const std::string& line) {
      return std::ranges::all_of(words, [&](const auto& word) { return line.find(word) != std::string::npos; });
    });
  }
  void runUntil(const std::function<bool()>& enough, double most) {
    for (double time = 0; !enough() && time < most; time += 0.1) play.hand.wait(0.1);
    EXPECT_TRUE(enough()) << "the log says " << testing::PrintToString(play.engine.log.lines());
  }

  SaveFolder saves;
  Playing play;
};

TEST(AutoRun, ReachesTheCreditsThoughItLeavesForTheMenuInTheMiddleOfEachStep) {
  Alone run("opn_neartower", {{"bot.start", 1}, {"bot.force_quit", 1}, {"bot.map_open", 1}});
  run.runUntil([&] { return run.play.engine.quitting(); }, 600);
}

TEST(AutoRun, GoesOnFromTheBonusChapterToTheEndOfTheSecretGame) {
  Alone run("", {{"bot.start", 1}, {"bot.auto_bonus", 2}});
  // It has been won before, and the result is still to be read.
  std::map<std::string, ProgressStore>& progress = run.play.application.player.record.progress;
  progress["sgm"].common.gamewin = true;
  keep(progress["scr"].common, kShowTime, true);
  run.play.engine.switchLevel({"levelext", "win_magicswordext"});
  run.runUntil([&] { return run.play.engine.quitting(); }, 1200);
  EXPECT_TRUE(run.said({"plays itself from rm_entrypointsgm"}));
  EXPECT_TRUE(progress["sgm"].common.gamewin);
  EXPECT_FALSE(run.said({"ERROR"}));
}

struct Case {
  std::string name, from;
  Names said;  // in one line of the log
  std::function<void(Game&)> fault = [](Game&) {};
  std::map<std::string, double> settings = {};
};

void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

void shutGate(Game& game) {
  game.events->AddFollower({"clk_gates"}, [&game] { game.stage["grm_entrypoint_square"].input = false; });
}

// Something that nobody can see lies over it.
auto cover(const std::string& object) {
  return [object](Game& game) {
    Object& cover = game.stage.create(Kind::Sprite, "spr_fault", game.stage.parent(object));
    cover.copy(game.stage[object]);
    cover.onPress = {};
    cover.look = "none";
    cover.width = cover.height = 300;
    cover.inputArea = {};
    cover.depth = 999;
  };
}

struct WithinAMinute : testing::TestWithParam<Case> {};

TEST_P(WithinAMinute, TheLogSaysWhatCameOfIt) {
  Case it = GetParam();
  it.settings["bot.speed"] = 1;
  Alone run(it.from, it.settings);
  it.fault(run.play.game());
  run.play.engine.input.key('B');
  run.runUntil([&] { return run.said(it.said); }, 60);
}

const std::string kLantern = "gfx_lantern_hairpin_lantern_zone";
INSTANTIATE_TEST_SUITE_P(
    AutoRun, WithinAMinute,
    testing::Values(Case{"ShutGate",
                         "clk_gates",
                         {"ERROR: opn_square", "grm_entrypoint_square is shut in rm_entrypoint"},
                         shutGate},
                    Case{"CoveredThing",
                         "get_hairpin",
                         {"ERROR: get_hairpin", "spr_statue_hairpin", "spr_fault lies there"},
                         cover("spr_statue_hairpin")},
                    Case{"CoveredPlace",
                         "use_hairpin_lantern",
                         {"ERROR: use_hairpin_lantern", "zz_lantern (rm_entrypoint)", kLantern, "spr_fault lies there"},
                         cover(kLantern)},
                    Case{"SkippedStep",
                         "use_hairpin_lantern",
                         {"Next: use_candlefireless"},
                         cover(kLantern),
                         {{"bot.allow_skip", 1}}},
                    Case{"SkippedEnd",
                         "clk_outro3",
                         {"the story is over"},
                         [](Game& game) { game.stage["gfx_neartower_clk_outro3_zone"].input = false; },
                         {{"bot.allow_skip", 1}}},
                    Case{"StepOfSomebodyElse",
                         "use_hairpin_lantern",
                         {"ERROR: use_hairpin_lantern", "somebody else"},
                         [](Game&) {},
                         {{"bot.clicker.use_hairpin_lantern", 1}, {"bot.game_prg_repiats_count", 5}}},
                    Case{"PuzzleForTheTester",
                         "opn_entrypoint",
                         {"win_rivod is left to the tester"},
                         [](Game&) {},
                         {{"bot.stop_on_mg", 1}}}),
    [](const auto& one) { return one.param.name; });

TEST(AutoRun, LeavesNothingBehindWhenItIsStoppedWithAThingInItsHand) {
  Alone run("use_hairpin_lantern", {{"bot.speed", 3}});
  engine::Engine& engine = run.play.engine;
  run.play.game().ui.inventory->InventoryAutoHideSet(true);
  run.play.hand.wait(10);
  EXPECT_FALSE(run.play.hand.reach("inv_hairpin")) << "the bar hides itself";
  engine.input.key('B');
  run.runUntil([&] { return !engine.input.dragged().empty(); }, 60);
  EXPECT_EQ(engine.bus.ask(engine::message::kPace), 3);
  engine.input.key('B');
  run.play.settle();
  EXPECT_EQ(engine.input.dragged(), "");
  EXPECT_EQ(engine.bus.ask(engine::message::kPace), 1);
  EXPECT_TRUE(run.play.game().ui.inventory->InventoryAutoHideGet());
  run.play.hand.wait(10);
  EXPECT_FALSE(run.play.game().progress->IsEventDone("use_hairpin_lantern"));
}

}  // namespace
}  // namespace game
