#include "game/tools/tools.h"

#include <algorithm>
#include <fstream>

#include "engine/developer.h"
#include "game/core/rooms.h"
#include "game/interface/inventory.h"
#include "game/rules/progress.h"
#include "playing/players.h"
#include "story/main_game.h"
#include "story/secret/secret.h"

namespace game {
namespace {

constexpr int enter = 13, pageUp = 33, pageDown = 34, del = 46, f1 = 112, f12 = 123;
const std::string kField = "ted_dialog_tools_field";

// The real story, in the hands of somebody who has the tools.
class DeveloperTools : public testing::Test {
 protected:
  DeveloperTools() {
    addDeveloperTools(play.application, saves.path / "reviews");
    play.engine.start();
    play.settle();
  }

  void key(int code) {
    play.engine.input.key(code);
    play.settle();
  }
  void run(const std::string& statement) {
    if (!play.engine.stage.live(play[kField])) key(f1 + engine::kAlt);
    play[kField].text.clear();
    play.engine.input.type(statement);
    key(enter);
  }
  bool done(const std::string& step) { return play.game().progress->IsEventDone(step); }
  Names undone() {
    Names left = play.game().level.progress_names;
    std::erase_if(left, [&](const std::string& step) { return step.starts_with("tutorial_") || done(step); });
    return left;
  }

  SaveFolder saves;
  Playing play{StartMainGame, saves.path, {}, {{"level", StartMainGame}, {"levelsgm", StartSecretGame}}};
};

TEST_F(DeveloperTools, LeaveAStoryThatCanBeFinished) {
  for (std::size_t left = undone().size(); left > 0; left = undone().size()) {
    key(pageDown);
    ASSERT_LT(undone().size(), left) << undone().front();
  }
  EXPECT_TRUE(play.comesBack());
  for (std::size_t taken = 0, turn = 0; turn < 3; ++turn) {
    key(pageUp);
    EXPECT_GT(undone().size(), taken);
    taken = undone().size();
  }
  run("story.standBefore(use_figurineguard)");
  EXPECT_TRUE(done("get_figurineguard"));
  EXPECT_EQ(undone().front(), "use_figurineguard");
  playByHints(play, {"clk_outro1"});
}

TEST_F(DeveloperTools, TakeAnyItemAndGoToAnyPlace) {
  run("bar.bring(inv_hairpin)");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_hairpin"));
  run("story.standAfter(opn_street)");
  EXPECT_FALSE(play.game().ui.inventory->holds("inv_hairpin")) << "it has been used up";
  run("bar.bring(inv_hairpin)");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_hairpin"));
  run("place.go(rm_docks)");
  EXPECT_FALSE(done("clk_outro1"));
  key(del);
  EXPECT_TRUE(done("clk_outro1")) << "something can be done in the docks now";
  for (const std::string& room : Names(play.game().level.room_names)) {
    run("place.go(" + room + ")");
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), room);
  }
}

TEST_F(DeveloperTools, GoBackInTheSecretGameToo) {
  play.game().platform.switchLevel({"levelsgm", ""});
  play.settle();
  for (const char* find : {"get_dove1sgm", "get_statuette2sgm"}) {
    run("story.standBefore(" + std::string(find) + ")");
    EXPECT_EQ(undone().front(), find);
  }
}

TEST_F(DeveloperTools, GetReadyWhatIsClickedNext) {
  run("story.standBefore(get_sponge)");
  key('J');
  play.click("gfx_prisoncell_looseoverall_zone");
  EXPECT_EQ(undone().front(), "use_looseoverall");
}

TEST_F(DeveloperTools, MoveWhatIsPointedAt) {
  constexpr int right = 102;
  run("story.standBefore(get_wrench)");
  const std::string gate = "grm_entrypoint_square";
  play.engine.input.move(play.engine.stage.toField(gate));
  const double before = play[gate].x;
  for (const int code : {int('Z'), right, int('X'), right}) key(code);
  EXPECT_EQ(play[gate].x, before + 11);
}

TEST_F(DeveloperTools, DoNothingWhileSomebodyTypesAndRunNothingUnknown) {
  const Names before = undone();
  run("no such statement");
  key('Q');
  for (const char* statement : {"story.execute(no_step)", "story.standBefore(no_step)", "nobody.runs(this)",
                                "spr_nothing.x = 3", "spr_dialog_tools_back.colour = 3"})
    run(statement);
  EXPECT_EQ(undone(), before);
  run("spr_dialog_tools_back.angle = 0.5");
  EXPECT_EQ(play["spr_dialog_tools_back"].angle, 0.5);
  key(f1 + engine::kAlt);
  EXPECT_FALSE(play.engine.stage.live(play[kField]));
  EXPECT_EQ(undone(), before) << "F1 alone begins the story anew";
}

TEST_F(DeveloperTools, KeepAFaultWithItsNote) {
  key(f12);
  const Point at{300, 300};
  play.engine.input.press(at);
  play.engine.input.release(at);
  play.engine.input.type("The lamp is upside down");
  key(enter);
  key(f12);
  std::ifstream file(saves.path / "reviews/1.json");
  const Value review = Value::parse(file);
  EXPECT_EQ(review["notes"][0]["text"], "The lamp is upside down");
  EXPECT_EQ(review["notes"][0]["x"], at.x);
  EXPECT_EQ(review["place"], play.game().rooms->GetCurrentRoom());
  EXPECT_TRUE(play.engine.stage[engine::Stage::kLevel].active) << "the game goes on";
}

}  // namespace
}  // namespace game
