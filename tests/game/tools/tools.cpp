#include "game/tools/tools.h"

#include <algorithm>
#include <fstream>

#include "engine/keys.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/windows/modal.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/near_view.h"
#include "game/steps/steps.h"
#include "playing/players.h"
#include "story/main_game.h"
#include "story/secret/secret.h"
#include "story/spring/spring.h"

namespace game {
namespace {

using namespace engine::keys;
const std::string kField = "ted_dialog_tools_field";

const std::map<std::string, LevelDriver> kLevels{
    {"level", StartMainGame}, {"levelext", StartSpring}, {"levelscr", StartSecretRoom}, {"levelsgm", StartSecretGame}};

// The real story, in the hands of somebody who has the tools.
class DeveloperTools : public testing::Test {
 protected:
  explicit DeveloperTools(LevelDriver first = StartMainGame) : play(std::move(first), saves.path, {}, kLevels) {
    addDeveloperTools(play.application, saves.path / "reviews");
    play.engine.switchLevel({"test", ""});  // anew, with them
    play.settle();
  }

  void key(int code) {
    play.engine.input.key(code);
    play.settle();
  }
  void run(const std::string& statement) {
    if (!play.engine.stage.live(play[kField])) key(kF1 + kAlt);
    play[kField].text.clear();
    play.engine.input.type(statement);
    key(kEnter);
  }
  bool done(const std::string& step) { return play.game().progress->IsEventDone(step); }
  Names undone() {
    Names left = play.game().level.progress_names;
    std::erase_if(left, [&](const std::string& step) { return step.starts_with("tutorial_") || done(step); });
    return left;
  }

  // In its close-up, where the last of a chain of steps may set it done.
  void standBefore(const std::string& puzzle) {
    run("story.standBefore(" + puzzle + ")");
    const HintRecord& record = *play.game().hints->find(puzzle);
    for (const std::string& place : {record.room, *record.zz}) run("place.go(" + place + ")");
  }
  bool isWon(const std::string& puzzle) {
    return done(puzzle) || play.game().navigation->GetCurrentPlace() != play.game().hints->find(puzzle)->zz;
  }

  SaveFolder saves;
  Playing play;
};

struct Story {
  const char* name;
  LevelDriver driver;
  std::string nearlyOver, over;
};

class DeveloperToolsIn : public DeveloperTools, public testing::WithParamInterface<Story> {
 protected:
  DeveloperToolsIn() : DeveloperTools(GetParam().driver) {}
};

// Forwards step by step, back in strides until the beginning, and forwards again. Then somebody plays the end of it.
TEST_P(DeveloperToolsIn, LeaveAStoryThatCanBeFinished) {
  for (std::size_t left = undone().size(); left > 0; left = undone().size()) {
    key(kPageDown);
    ASSERT_LT(undone().size(), left) << undone().front();
  }
  EXPECT_TRUE(play.comesBack());
  for (std::size_t taken = 0, turn = 0; turn < 3; ++turn) {
    key(kPageUp);
    ASSERT_GT(undone().size(), taken);
    taken = undone().size();
  }
  Names story = play.game().level.progress_names;
  // Others may follow by themselves, as soon as the player is there.
  std::erase_if(story, [](const auto& step) { return !step.starts_with("get_") && !step.starts_with("use_"); });
  for (std::size_t at = story.size(); at > 0; at -= std::min<std::size_t>(at, 50)) {
    const std::string& step = story[at - 1];
    run("story.standBefore(" + step + ")");
    ASSERT_FALSE(undone().empty());
    // A gift is yet to come from its giver.
    const std::string first = undone().front();
    const Steps::Row* giver = play.game().steps->find(first);
    const bool gives = giver && std::ranges::count(giver->step.together, step);
    EXPECT_TRUE(first == step || gives) << first << " comes before " << step;
    EXPECT_TRUE(play.comesBack()) << step;
  }
  run("story.standBefore(" + GetParam().nearlyOver + ")");
  playByHints(play, {GetParam().over});
}

INSTANTIATE_TEST_SUITE_P(, DeveloperToolsIn,
                         testing::Values(Story{"MainGame", StartMainGame, "use_demonseal", "clk_outro3"},
                                         Story{"Spring", StartSpring, "use_livingwaterext", "clk_outroext"}),
                         [](const auto& story) { return story.param.name; });

TEST_F(DeveloperTools, TakeAnyItemAndGoToAnyPlace) {
  run("bar.bring(inv_hairpin)");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_hairpin"));
  run("story.standAfter(opn_street)");
  EXPECT_FALSE(play.game().ui.inventory->holds("inv_hairpin")) << "it has been used up";
  run("bar.bring(inv_hairpin)");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_hairpin"));
  run("place.go(rm_docks)");
  EXPECT_FALSE(done("clk_outro1"));
  key(kDelete);
  EXPECT_TRUE(done("clk_outro1")) << "something can be done in the docks now";
  for (const std::string& room : Names(play.game().level.room_names)) {
    run("place.go(" + room + ")");
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), room);
  }
}

TEST_F(DeveloperTools, GoAndTakeByPictures) {
  key('M');
  play.click("obj_dialog_places_tile_mg_castlelock");
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "mg_castlelock");
  key('I');
  play.click("obj_dialog_items_tile_inv_wrench");
  play.click("obj_dialog_items_button_take");
  EXPECT_TRUE(play.game().ui.inventory->holds("inv_wrench"));
  key('I');
  EXPECT_EQ(play.game().ui.dialogs->top(), nullptr);
}

TEST_F(DeveloperTools, BeginTheStoryAnewBeforeTheMenuHasReadWhatIsSaved) {
  const Names all = undone();
  run("story.standAfter(get_wrench)");
  key(kF1 + kAlt);
  play.application.player.SaveNow();
  play.engine.profiles.choose("Ann");  // as the game starts
  key(kF1);
  EXPECT_EQ(undone(), all);
}

TEST_F(DeveloperTools, MoveTheHuntOnAndBack) {
  play.engine.switchLevel({"levelsgm", ""});
  play.settle();
  for (const char* find : {"get_dove1sgm", "get_statuette2sgm"}) {
    run("story.standBefore(" + std::string(find) + ")");
    EXPECT_EQ(undone().front(), find);
  }
  run("story.standAfter(get_lily16sgm)");
  EXPECT_TRUE(play["spr_dove1sgm"].input) << "the next quest has begun";
  EXPECT_FALSE(play.engine.stage.exists("anm_lily16sgm"));
}

// It hunts until it has won, and stops where there is nothing to follow.
TEST_F(DeveloperTools, LetTheSecretGamePlayItself) {
  ProgressStore& room = play.application.player.record.progress["scr"];
  room.common.more = {{"time_sgm", 3000}};
  key(kF5);
  EXPECT_EQ(room.common.more["time_sgm"], 3000) << "a way there takes nothing away";
  play.engine.switchLevel({"levelsgm", ""});
  play.settle();
  play.engine.input.key('B');
  for (int minutes = 0; minutes < 10 && play.game().level.name == "levelsgm"; ++minutes) play.hand.wait(60);
  EXPECT_EQ(play.game().level.name, "levelscr");
  for (const std::string& line : play.engine.log.lines()) EXPECT_EQ(line.find("ERROR"), line.npos) << line;
  play.settle();
  key(kEnter);  // the result
  play.engine.input.key('B');
  play.hand.wait(2);
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_secretroomscr");
  EXPECT_EQ(play.engine.log.lines().back(), "Faults on the way: 0");
}

TEST_F(DeveloperTools, GetReadyWhatIsClickedNext) {
  run("story.standBefore(get_sponge)");
  key('J');
  play.click("gfx_prisoncell_looseoverall_zone");
  EXPECT_EQ(undone().front(), "use_looseoverall");
  run("story.standBefore(use_looseoverall)");
  key('J');
  key(kDelete);
  EXPECT_EQ(undone().front(), "use_sawformetal_prisoncell") << "the first thing to do here";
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
  run("story.perform(win_rivo)");
  EXPECT_EQ(play["txt_dialog_tools_said"].text, "There is no step win_rivo; is it win_rivod?");
  run("spr_dialog_tools_back.angle = 0.5");
  EXPECT_EQ(play["spr_dialog_tools_back"].angle, 0.5);
  key(kF1 + kAlt);
  EXPECT_FALSE(play.engine.stage.live(play[kField]));
  EXPECT_EQ(undone(), before) << "F1 alone begins the story anew";
}

TEST_F(DeveloperTools, KeepFaultsWithTheirNotes) {
  const std::map<double, std::string> faults{{300, "The lamp is upside down"}, {700, "Nobody can read this"}};
  key(kF12);
  for (const auto& [x, note] : faults) {
    play.hand.clickAt({x, 300});
    play.engine.input.type(note);
  }
  key(kEscape);
  key(kF12);
  std::ifstream file(saves.path / "reviews/1.json");
  const Value review = Value::parse(file);
  ASSERT_EQ(review["notes"].size(), faults.size());
  for (const Value& note : review["notes"]) EXPECT_EQ(note["text"], faults.at(note["x"]));
  EXPECT_EQ(review["place"], play.game().rooms->GetCurrentRoom());
  EXPECT_TRUE(play.engine.stage[engine::Stage::kLevel].active) << "the game goes on";
  key(kEnter);
  EXPECT_EQ(play.game().ui.dialogs->top(), nullptr) << "nothing has opened behind the marks";
}

// A puzzle with buttons, one without, and things to find.
TEST_F(DeveloperTools, SkipWhatIsPlayedInCloseUps) {
  for (const char* puzzle : {"win_exemption", "win_boxcode", "win_childchest", "clk_combination", "win_stainedglass"}) {
    standBefore(puzzle);
    key(' ');
    EXPECT_TRUE(isWon(puzzle)) << puzzle;
    EXPECT_FALSE(play.game().nearView->isNear()) << puzzle;
  }
  run("story.standBefore(win_toswamps)");
  run("place.go(mg_toswamps)");
  key('M');
  ASSERT_EQ(play.hand.click("obj_dialog_places_tile_rm_square"), "");
  key(' ');  // it is left already
}

TEST_F(DeveloperTools, EndThePuzzleWhoseStepTheyDo) {
  standBefore("win_exemption");
  EXPECT_TRUE(play.hand.reach("obj_int_button_skip_button"));
  key('Q');
  EXPECT_FALSE(play.hand.reach("obj_int_button_skip_button"));
  EXPECT_TRUE(play.hand.reach("obj_int_button_hint_button"));
  EXPECT_FALSE(play["spr_trap_1"].input) << "its pieces rest where they belong";
  standBefore("win_stainedglass");
  play.click("gfx_guns_win_stainedglass_zone");
  key('Q');
  EXPECT_FALSE(play.game().nearView->isNear());
}

TEST_F(DeveloperTools, LetAStepEndThatIsBeingPlayed) {
  standBefore("clk_gates");
  ASSERT_EQ(play.hand.click("gfx_gates_clk_gates_zone"), "");
  play.hand.wait(0.1);
  key('Q');
  EXPECT_TRUE(done("clk_gates"));
  run("story.standBefore(get_emblemcity)");
  play.click("inv_councilcascet");
  key('J');
  play.click("gfx_councilcascet_griffinkey_zone");
  EXPECT_EQ(undone().front(), "use_griffinkey");
  run("story.standBefore(dlg_street_patrolman2)");
  play.click("gfx_street_dlg_street_patrolman2_zone");
  run("story.standAfter(use_wheel)");
  EXPECT_FALSE(play.game().ui.character->isOpen());
}

TEST_F(DeveloperTools, LeadAwayFromWhatIsOpen) {
  run("story.standBefore(use_wrench)");
  key(kEscape);  // time stands still under the options
  key('M');
  play.click("obj_dialog_places_tile_rm_street");
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_street");
}

TEST_F(DeveloperTools, GiveTheGiftsOfAStepWithIt) {
  run("story.standAfter(dlg_street_gragon1)");
  EXPECT_TRUE(done("get_angelwing"));
}

// The room outside is as the story has it by then.
TEST_F(DeveloperTools, LeaveASceneForTheRoomAroundIt) {
  run("place.go(ho_plants)");
  run("story.standAfter(get_wheel2)");
  EXPECT_TRUE(play.comesBack());
}

TEST_F(DeveloperTools, LeaveNoTaleBehindThatIsStillToBeTold) {
  standBefore("clk_prophecystory");
  play.click("gfx_candlesticks_clk_prophecystory_zone");
  EXPECT_FALSE(done("clk_prophecystory")) << "the scroll is being read";
  run("place.go(rm_forest)");
  EXPECT_TRUE(done("clk_prophecystory"));
}

TEST_F(DeveloperTools, SolvePuzzlesMoveByMoveForPictures) {
  for (const auto& [puzzle, moves] : {std::pair("win_exemption", 16), std::pair("win_bootsext", 13)}) {
    if (std::string(puzzle).ends_with("ext")) key(kHome);
    standBefore(puzzle);
    for (int move = 0; move < moves; ++move) {
      EXPECT_FALSE(isWon(puzzle)) << puzzle;
      key(kBackquote);
    }
    EXPECT_TRUE(isWon(puzzle)) << puzzle;
  }
}

TEST_F(DeveloperTools, ChangeTheChapterAndKeepItsProgress) {
  play.engine.switchLevel({"level", "use_wrench"});
  play.settle();
  const Names before = undone();
  for (const int chapter : {kHome, kEnd}) key(chapter);
  EXPECT_EQ(play.game().level.name, "level");
  EXPECT_EQ(undone(), before);
}

TEST_F(DeveloperTools, ShowWhatOpensThoughOnlyThePictureIsSeen) {
  play.engine.switchLevel({"level", "use_wrench"});
  play.settle();
  key('V');
  EXPECT_FALSE(play.engine.stage[engine::Stage::kInterface].visible);
  key(kEscape);
  EXPECT_TRUE(play.game().ui.dialogs->top());
  EXPECT_TRUE(play.engine.stage[engine::Stage::kInterface].visible);
}

TEST_F(DeveloperTools, FindLinesByWhatIsTyped) {
  key(kF1 + kAlt);
  const std::string help = play["txt_dialog_tools_said"].text;
  play.engine.input.type("Use_WRENCH");
  play.hand.wait(0.2);
  EXPECT_TRUE(play.hand.reach("txt_dialog_tools_line_use_wrench"));
  EXPECT_EQ(play["txt_dialog_tools_said"].text, "Found: 1");
  play[kField].text.clear();
  play.hand.wait(0.2);
  EXPECT_EQ(play["txt_dialog_tools_said"].text, help);
}

TEST_F(DeveloperTools, WriteATreeOfThingsIntoTheLog) {
  play.engine.stage.create(Kind::Group, "obj_tree");
  play.engine.stage.create(Kind::Sprite, "spr_leaf", "obj_tree").x = 3;
  run("stage.ShowObjTree(obj_tree, x)");
  EXPECT_EQ(play.engine.log.lines().back(), "\nobj_tree   x = 0.0\n| spr_leaf   x = 3.0");
}

}  // namespace
}  // namespace game
