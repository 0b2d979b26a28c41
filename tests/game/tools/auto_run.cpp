// The game plays itself, from somewhere in the real story, without a window.
#include "game/tools/auto_run.h"

#include <algorithm>

#include "engine/developer.h"
#include "game/core/events.h"
#include "game/rules/progress.h"
#include "game/tools/tools.h"
#include "playing/playing.h"
#include "story/main_game.h"
#include "story/menu/menu.h"

namespace game {
namespace {

struct Alone {
  Alone(const std::string& from, std::map<std::string, double> settings)
      : play(StartMainGame, saves.path, {.numbers = std::move(settings)},
             {{"level", StartMainGame}, {"menu", StartMenu}}) {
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

struct Fault {
  std::string from, step, object, obstacle;
  std::function<void(Game&)> make;
};

void PrintTo(const Fault& fault, std::ostream* out) { *out << fault.obstacle; }

void staysShut(Game& game) {
  game.events->AddFollower({"clk_gates"}, [&game] { game.stage["grm_entrypoint_square"].input = false; });
}

// Something that nobody can see lies over it.
auto cover(const std::string& object) {
  return [object](Game& game) {
    Stage& stage = game.stage;
    Object& cover = stage.create(Kind::Sprite, "spr_fault", stage.parent(object));
    cover.copy(stage[object]);
    cover.onPress = {};
    cover.look = "none";
    cover.width = cover.height = 300;
    cover.inputArea = {};
    cover.depth = 999;
  };
}

struct Faults : testing::TestWithParam<Fault> {};

TEST_P(Faults, AreNamedWithinAMinute) {
  const Fault& fault = GetParam();
  Alone run(fault.from, {{"bot.speed", 1}});
  fault.make(run.play.game());
  run.play.engine.input.key('B');
  run.runUntil([&] { return run.said({"ERROR", fault.step, fault.object, fault.obstacle}); }, 60);
}

INSTANTIATE_TEST_SUITE_P(
    Each, Faults,
    testing::Values(Fault{"clk_gates", "opn_square", "grm_entrypoint_square", "is shut in rm_entrypoint", staysShut},
                    Fault{"get_hairpin", "get_hairpin", "spr_statue_hairpin", "spr_fault lies there",
                          cover("spr_statue_hairpin")},
                    Fault{"use_hairpin_lantern", "use_hairpin_lantern", "gfx_lantern_hairpin_lantern_zone",
                          "spr_fault lies there", cover("gfx_lantern_hairpin_lantern_zone")}));

TEST(AutoRun, LeavesNothingBehindWhenItIsStoppedWithAThingInItsHand) {
  Alone run("use_hairpin_lantern", {{"bot.speed", 3}});
  engine::Engine& engine = run.play.engine;
  engine.input.key('B');
  run.runUntil([&] { return !engine.input.dragged().empty(); }, 60);
  EXPECT_EQ(engine.bus.ask(engine::message::kPace), 3);
  engine.input.key('B');
  run.play.settle();
  EXPECT_EQ(engine.input.dragged(), "");
  EXPECT_EQ(engine.bus.ask(engine::message::kPace), 1);
  run.play.hand.wait(10);
  EXPECT_FALSE(run.play.game().progress->IsEventDone("use_hairpin_lantern"));
}

}  // namespace
}  // namespace game
