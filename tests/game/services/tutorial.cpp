#include "game/services/tutorial.h"

#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/map/map.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "playing/playing.h"
#include "story/town/town.h"

namespace game {
namespace {

void emptyRoom(Game& game, const std::string&) {
  game.level = {.name = "level", .type = "std", .startRoom = "rm_entrypoint"};
  tell(game.level, {{town().events, {[](Game& g) { return std::make_unique<Module>(g, "rm_entrypoint"); }}}});
  game.tutorial->Init(townLessons());
  LevelLoad(game);
}

struct TutorialTest : testing::Test {
  SaveFolder saves;
  std::optional<Playing> play;

  void begin() { play.emplace(emptyRoom, saves.path); }
  Progress& progress() { return *play->game().progress; }
  void go(const std::string& place) {
    play->engine.stage.create(Kind::Group, place);
    play->game().navigation->GotoRoom(place);
    play->settle();
    progress().SetEventStart("win_" + GetObjectName(place));
  }
  void answer(const char* button) {
    play->engine.bus.send(message::kLesson, {{"button_id", button}});
    play->settle();
  }
  // Whether the step comes up for the player, goes by unseen, or waits for another time.
  std::string offer(const std::string& step) {
    play->game().tutorial->first(step);
    if (progress().IsEventDone(step)) return "goes by";
    answer("yes");
    return progress().IsEventDone(step) ? "comes up" : "waits";
  }
};

TEST_F(TutorialTest, StepsComeWhenTheirTimeHasCome) {
  const CustomMode noHints{.hint = false}, noTutorial{.tutorial = false};
  const struct {
    std::string step;
    Names done;
    std::string place;
    GameMode mode;
    CustomMode custom;
    std::string then;
  } cases[]{
      {"tutorial_question", {}, "", GameMode::Casual, {}, "comes up"},
      {"tutorial_question", {}, "", GameMode::Advanced, {}, "goes by"},
      {"tutorial_question", {}, "", GameMode::Custom, noTutorial, "goes by"},
      {"tutorial_get", {}, "", GameMode::Casual, {}, "goes by"},  // before the question
      {"tutorial_get", {"tutorial_question"}, "", GameMode::Casual, {}, "comes up"},
      {"tutorial_get", {"tutorial_question", "get_emblemcity"}, "", GameMode::Casual, {}, "waits"},
      {"tutorial_dialog", {"tutorial_question"}, "", GameMode::Casual, {}, "comes up"},
      {"tutorial_dialog", {"tutorial_question"}, "mg_rivod", GameMode::Casual, {}, "waits"},
      {"tutorial_mg", {"tutorial_question"}, "", GameMode::Casual, {}, "waits"},
      {"tutorial_mg", {"tutorial_question"}, "mg_rivod", GameMode::Casual, {}, "comes up"},
      {"tutorial_mg", {"tutorial_question"}, "mg_rivod", GameMode::Hardcore, {}, "goes by"},
      {"tutorial_hint", {"tutorial_question", "tutorial_ho"}, "", GameMode::Custom, {}, "waits"},
      {"tutorial_hint", {"tutorial_question", "tutorial_ho"}, "ho_newsstand", GameMode::Custom, noHints, "goes by"},
      {"tutorial_hint", {"tutorial_question", "tutorial_ho"}, "ho_newsstand", GameMode::Custom, {}, "comes up"},
  };
  for (const auto& [step, done, place, mode, custom, then] : cases) {
    SCOPED_TRACE(step + ", " + then);
    SaveFolder fresh;
    play.emplace(emptyRoom, fresh.path);
    play->game().player.record.gamemode = mode;
    play->game().player.record.gamemode_custom = custom;
    for (const std::string& event : done) progress().SetEventDone(event);
    if (!place.empty()) go(place);
    EXPECT_EQ(offer(step), then);
  }
}

TEST_F(TutorialTest, TheStandardEditionPromisesNoAwards) {
  play.emplace(emptyRoom, saves.path, engine::Config{.collectorsEdition = false});
  play->game().ui.WidgetAdd("int_tutorial", 9);
  for (const char* done : {"tutorial_question", "tutorial_ho"}) progress().SetEventDone(done);
  go("ho_newsstand");
  play->game().tutorial->first("tutorial_hint");
  const std::string tip = play->engine.texts.shown((*play)["txt_int_tutorial"]);
  EXPECT_NE(tip.find("Hint"), tip.npos);
  EXPECT_EQ(tip.find("award"), tip.npos);
}

TEST_F(TutorialTest, AnArrowFollowsItsThingAndTheClickItAsksForCounts) {
  begin();
  play->game().ui.WidgetAdd("int_tutorial", 9);
  for (const char* event : {"tutorial_question", "win_rivod_task"}) progress().SetEventDone(event);
  Stage& stage = play->engine.stage;
  Object& thing = stage.create(Kind::Sprite, "inv_councilcascet", "rm_entrypoint");
  thing.width = thing.height = 60;
  thing.input = true;
  int taken = 0;
  thing.onPress = [&] { ++taken; };
  play->game().tutorial->first("tutorial_deploy");
  for (const Point at : {Point{750, 200}, Point{1000, 30}, Point{30, 740}}) {
    thing.x = at.x;
    thing.y = at.y;
    play->hand.wait(0.5);
    const Point arrow = stage.toField("obj_int_tutorial_arrow_inv_councilcascet");
    EXPECT_LT(std::hypot(arrow.x - at.x, arrow.y - at.y), 90);
  }
  play->engine.input.press({30, 740});
  play->settle();
  EXPECT_EQ(taken, 1);
  EXPECT_TRUE(progress().IsEventDone("tutorial_deploy"));
}

TEST_F(TutorialTest, ATipWaitsForItsTurnAndForItsPlace) {
  begin();
  play->game().ui.WidgetAdd("int_tutorial", 9);
  play->game().ui.WidgetAdd("int_blackbartext", 10);
  progress().SetEventDone("tutorial_question");
  play->engine.stage.create(Kind::Sprite, "spr_gates_emblemcity", "rm_entrypoint");
  const auto comes = [&] {
    play->game().captions->ShowBbt("after_intro");
    play->game().tutorial->first("tutorial_get");
    play->hand.wait(0.5);
    EXPECT_FALSE(play->game().ui.tutorial->isOpen()) << "the thought is still being read";
    play->hand.wait(6);
    return play->game().ui.tutorial->isOpen();
  };
  EXPECT_TRUE(comes());
  play->game().ui.tutorial->Hide();
  play->settle();
  play->engine.stage.create(Kind::Group, "zz_elsewhere");
  play->engine.stage.attach("spr_gates_emblemcity", "zz_elsewhere");
  EXPECT_FALSE(comes());
}

TEST_F(TutorialTest, TheQuestionWaitsUntilTheMapIsPutAway) {
  begin();
  for (const char* widget : {"int_map", "int_tutorial"}) play->game().ui.WidgetAdd(widget, 9);
  play->game().ui.map->Show();
  play->game().tutorial->first("tutorial_question");
  play->hand.wait(2);
  EXPECT_FALSE(play->game().ui.tutorial->isOpen());
  play->game().ui.map->Close();
  play->hand.wait(2);
  EXPECT_TRUE(play->game().ui.tutorial->isOpen());
}

TEST_F(TutorialTest, ATipKeepsNothingFromThePlayer) {
  begin();
  play->game().ui.WidgetAdd("int_tutorial", 9);
  progress().SetEventDone("tutorial_question");
  Object& thing = play->engine.stage.create(Kind::Sprite, "spr_entrypoint_thing", "rm_entrypoint");
  thing.width = thing.height = 2000;
  thing.input = true;
  thing.draggable = true;
  int dropped = 0;
  thing.onDrop = [&] { ++dropped; };
  engine::Input& input = play->engine.input;
  const auto click = [&] { play->hand.clickAt({512, 350}); };
  const auto& tip = *play->game().ui.tutorial;
  click();
  play->game().tutorial->first("tutorial_newho1");
  play->hand.wait(5);
  EXPECT_FALSE(tip.isOpen()) << "the player holds something";
  click();
  EXPECT_EQ(dropped, 1);
  play->hand.wait(2.4);
  ASSERT_TRUE(tip.isOpen());
  click();
  EXPECT_EQ(input.dragged(), thing.name) << "nobody has seen yet what comes there";
  input.sendHome();
  play->hand.wait(1);
  EXPECT_FALSE(tip.isOpen());
  play->hand.wait(5);
  EXPECT_TRUE(tip.isShown()) << "nobody has read it yet";
}

TEST_F(TutorialTest, OnlyATipThatIsThereKeepsTheWayBack) {
  begin();
  play->game().ui.WidgetAdd("int_tutorial", 9);
  progress().SetEventDone("tutorial_question");
  auto& tip = *play->game().ui.tutorial;
  EXPECT_FALSE(tip.Back());
  play->game().tutorial->first("tutorial_newho1");
  play->hand.wait(0.1);
  ASSERT_TRUE(tip.isOpen());
  EXPECT_FALSE(tip.Back()) << "nobody has seen it yet";
  play->hand.wait(6);
  ASSERT_TRUE(tip.isShown());
  EXPECT_TRUE(tip.Back());
  play->hand.wait(0.1);
  EXPECT_FALSE(tip.Back()) << "it goes already";
}

TEST_F(TutorialTest, AnAnswerLeadsToTheNextStep) {
  begin();
  for (const char* event : {"tutorial_question", "win_rivod_task"}) progress().SetEventDone(event);
  play->game().tutorial->first("tutorial_deploy");
  answer("yes");
  EXPECT_FALSE(progress().IsEventDone("tutorial_zz")) << "it is up";
  answer("empty");
  EXPECT_TRUE(progress().IsEventDone("tutorial_zz"));
}

TEST_F(TutorialTest, SkippingSparesTheSpecialStepsAndRefusingDoesNot) {
  begin();
  progress().SetEventDone("tutorial_question");
  play->game().tutorial->first("tutorial_newho1");
  EXPECT_TRUE(play->game().tutorial->skippable());
  answer("skip");
  EXPECT_FALSE(play->game().tutorial->skippable());
  EXPECT_TRUE(progress().IsEventDone("tutorial_newho1"));
  EXPECT_TRUE(progress().IsEventDone("tutorial_map1"));
  EXPECT_FALSE(progress().IsEventDone("tutorial_newho2"));
  play->game().tutorial->first("tutorial_newho2");
  answer("no");
  EXPECT_TRUE(progress().IsEventDone("tutorial_card"));
}

TEST_F(TutorialTest, ANotificationStaysWhileItIsExplained) {
  begin();
  progress().SetEventDone("tutorial_question");
  Stage& stage = play->engine.stage;
  stage.create(Kind::Timer, "tmr_int_panel_notification", Stage::kInterface);
  bool gone = false;
  play->engine.motion.start("tmr_int_panel_notification", 1.5, [&] { gone = true; });
  play->game().tutorial->first("tutorial_card");
  play->hand.wait(3);
  EXPECT_FALSE(gone);
  answer("yes");
  EXPECT_TRUE(gone);
}

}  // namespace
}  // namespace game
