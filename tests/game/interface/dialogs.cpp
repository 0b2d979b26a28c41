// What comes over the picture, as a player meets it: it answers, it goes, and it gives back what it has taken.
#include "engine/keys.h"
#include "game/core/events.h"
#include "game/core/messages.h"
#include "game/interface/buttons/objective_button.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/notices/notifications.h"
#include "game/interface/notices/popup.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/windows/window_stack.h"
#include "game/rules/progress.h"
#include "game/services/tutorial.h"
#include "playing/playing.h"
#include "story/town/town.h"

namespace game {
namespace {

// A field on which every click is counted.
void field(Game& game, const std::string&) {
  for (const char* widget : {"inventory", "button_task", "dialog", "dialog_character", "dialog_ho", "dialog_story",
                             "dialog_task", "dialog_video", "panel_notification", "popup", "tutorial", "window"})
    game.ui.WidgetAdd(std::string("int_") + widget, 30);
  const Names events{"clk_gates", "win_rivod"};
  game.level = {.name = "test", .type = "std", .progress_names = events, .level_tasks = events};
  for (const std::string& event : game.level.progress_names) game.progress->store().events[event] = {};
  game.tutorial->Init(townLessons());
  game.stage.create(Kind::Sprite, "spr_field", Stage::kLevel).inputArea = kWholeField;
  game.stage["spr_field"].input = true;
  game.ui.objective->KeyUpdate();
}

struct Dialogs : testing::Test {
  SaveFolder saves;
  Playing play{field, saves.path};
  Game& game = play.game();
  Interface& ui = game.ui;
  int reached = 0;
  std::string said;
  std::vector<engine::Subscription> listening;

  Dialogs() {
    play["spr_field"].onPress = [this] { ++reached; };
  }

  void listen(std::string_view message, const std::string& field = "") {
    listening.push_back(game.bus.on(
        message, [this, field](const Value& value) { said += (field.empty() ? "!" : value.value(field, "?")) + " "; }));
  }
  void press(Point at) { play.hand.clickAt(at); }
  // Nothing is left over the field.
  void expectFree() {
    play.settle();
    const int before = reached;
    press({512, 300});
    EXPECT_EQ(reached, before + 1);
  }
};

TEST_F(Dialogs, ATextGoesByAClickAnywhereEvenWhileItComes) {
  press({20, 20});
  ui.text->Show("first");
  press({20, 20});
  play.settle();
  EXPECT_TRUE(ui.text->isShown()) << "a double click asks for it once";
  reached = 0;
  EXPECT_EQ(play["grd_int_dialog"].width, 220);
  ui.text->Show("Two %1 for one");  // no id, so nothing is filled in
  EXPECT_EQ(play["int_dialog_impl"].opacity, 0);
  play.hand.wait(0.1);
  press({20, 20});
  press({20, 20});
  EXPECT_EQ(reached, 0);
  press({600, 500});
  EXPECT_EQ(reached, 1) << "whoever moves means what lies behind";
  expectFree();

  game.bus.send(kSaveFailed, {{"text", "The disk is full."}});
  play.settle();
  EXPECT_EQ(play.engine.texts.shown(play["txt_int_dialog"]), "The disk is full.");
}

TEST_F(Dialogs, PicturesStandBelowTheirText) {
  for (const auto& [name, height] : {std::pair{"spr_help_one", 60}, {"spr_help_two", 40}}) {
    Object& picture = game.stage.create(Kind::Sprite, name);
    picture.width = 50;
    picture.height = height;
    ui.text->PicturesAdd("help", name);
  }
  ui.text->Show("help");
  const double end = play["txt_int_dialog"].y + game.stage.size("txt_int_dialog").y / 2;
  EXPECT_NEAR(play["spr_help_one"].y - end, 30, 1e-6);
  EXPECT_EQ(play["spr_help_two"].y - play["spr_help_one"].y, 50);
  ui.text->Show("other");
  EXPECT_EQ(game.stage.parent("spr_help_one"), "");
}

TEST_F(Dialogs, APrizeIsTakenOnce) {
  listen(message::kPrizeIsTaken);
  game.stage.create(Kind::Sprite, "spr_cup_win", Stage::kLevel).input = true;
  for (const char* prize : {"spr_cup_win", "spr_nobody_has_drawn"}) {
    ui.won->Show(prize);
    play.hand.wait(0.3);
    press({600, 300});
    EXPECT_EQ(said, "") << "nobody has seen it yet";
    play.settle();
    EXPECT_EQ(game.stage.children("obj_int_dialog_ho").size(), game.stage.exists(prize));
    if (game.stage.exists(prize)) {
      EXPECT_EQ(play.hand.click("obj_int_dialog_ho_button"), "");
      press({512, 300});
    } else {
      play.engine.input.key(engine::keys::kEscape);
    }
    EXPECT_EQ(std::exchange(said, ""), "! ");
    expectFree();
  }
}

TEST_F(Dialogs, AStoryIsReadPageByPageOrSkipped) {
  game.stage.create(Kind::Group, "obj_tale", Stage::kLevel);
  const std::string skip = "obj_int_dialog_story_skip";
  for (const std::string picture : {"obj_tale", "obj_nobody_has_drawn"})
    for (const bool skipped : {false, true}) {
      SCOPED_TRACE(picture + (skipped ? ", skipped" : ""));
      int pages = 1;
      const Action end = [&] { ui.story->Hide(); };
      const Action next = [&] {
        ++pages;
        ui.story->Show(picture, "page_2", end, end, 0.5);
      };
      ui.story->Show(picture, "page_1", next, end, 0.5);
      play.hand.wait(0.3);
      press({300, 300});
      EXPECT_EQ(pages, 1) << "the first page is still coming";
      play.hand.wait(0.5);
      EXPECT_NE(play.hand.click(skip), "");
      play.settle();
      if (skipped) {
        play.click(skip);
      } else {
        for (int page = 0; page < 2; ++page) play.click("obj_int_dialog_story_input");
      }
      EXPECT_EQ(pages, skipped ? 1 : 2);
      expectFree();
      EXPECT_EQ(game.stage.parent("obj_tale"), "");
    }
}

TEST_F(Dialogs, WhatLiesBehindTakesEveryClickButADoubleOne) {
  const std::function<void()> cases[]{
      [&] { ui.character->Show("anm_nobody_has_drawn", "line", [&] { ui.character->Hide(); }, {}); },
      [&] { ui.won->Show("spr_nobody_has_drawn"); }};
  for (const auto& show : cases) {
    show();
    play.settle();
    for (int click = 0; click < 3; ++click) {
      press({300, 500});
      play.hand.wait(0.25);
    }
    EXPECT_EQ(reached, 0) << "a third one is no better";
    press({600, 500});
    EXPECT_EQ(std::exchange(reached, 0), 1) << "whoever moves means it";
    play.hand.wait(0.3);
    press({300, 500});
    EXPECT_EQ(std::exchange(reached, 0), 1);
  }
  cases[0]();
  play.settle();
  press({300, 500});
  play.hand.wait(0.7);
  press({300, 500});
  EXPECT_EQ(reached, 0) << "nobody knows which line is the last";
}

TEST_F(Dialogs, OnlyTheTopmostWindowAnswers) {
  for (const char* window : {"wnd_one", "wnd_two"}) {
    Object& object = game.stage.create(Kind::Sprite, window);
    object.width = object.height = 200;
  }
  ui.windows->Show("wnd_nobody_has_drawn");
  expectFree();
  reached = 0;

  int filled = 0;
  ui.windows->Show("wnd_one", [&] { ++filled; }, {0, 0}, {300, 300});
  ui.windows->Show("wnd_two", {}, {0, 0}, {700, 300});  // while the first still flies in
  ui.windows->Show("wnd_one", [&] { ++filled; });
  play.settle();
  EXPECT_EQ(filled, 2);
  EXPECT_FALSE(play["wnd_one"].input);
  EXPECT_EQ(play["wnd_one"].tint.r, 0.1);
  press({50, 600});
  EXPECT_EQ(reached, 0);

  ui.windows->Hide("wnd_two");
  play.settle();
  EXPECT_TRUE(play["wnd_one"].input);
  EXPECT_EQ(play["wnd_one"].tint.r, 1);
  ui.windows->Hide("wnd_one");
  ui.windows->Show("wnd_one", {}, {0, 0}, {300, 300});  // with another message
  play.settle();
  EXPECT_EQ(play.hand.click("wnd_one"), "");
  press({50, 600});
  EXPECT_EQ(reached, 0);
  ui.windows->Hide("wnd_one");
  expectFree();
  EXPECT_EQ(game.stage.parent("wnd_one"), "");
}

TEST_F(Dialogs, WhoReadsTheRulesIsntLockedIn) {
  ui.text->ShowRules("first");
  game.locks->Lock(true);  // by what was on its way
  play.hand.wait(1);
  press({20, 20});
  play.hand.wait(1);
  EXPECT_FALSE(ui.text->isOpen());
  press({20, 20});
  EXPECT_EQ(reached, 0);
  game.locks->Lock(false);
  expectFree();
}

TEST_F(Dialogs, ALabelNamesWhatIsPointedAtForAWhile) {
  const auto seen = [&] { return play["int_popup"].active; };
  ui.popup->Show("pop_passed");
  play.hand.wait(0.3);
  EXPECT_FALSE(seen());
  ui.popup->Hide();
  play.hand.wait(0.3);
  EXPECT_FALSE(seen());

  ui.popup->Show("pop_square");
  play.hand.wait(1.8);
  ui.popup->Hide();
  ui.popup->Show("pop_street");
  play.hand.wait(1.8);
  EXPECT_TRUE(seen()) << "it has a while of its own";
  play.hand.wait(1);
  EXPECT_FALSE(seen());

  struct Case {
    bool wide;
    Point pointer, to;  // where its middle comes to rest; it is 180 by 56.4 large
  };
  for (const Case& c : {Case{false, {512, 400}, {512, 351.8}}, Case{false, {30, 400}, {110, 351.8}},
                        Case{true, {30, 400}, {30, 351.8}}, Case{true, {1190, 400}, {1085, 351.8}},
                        Case{false, {20, 30}, {162, 78.2}}, Case{false, {512, 30}, {402, 78.2}}}) {
    play.engine.display.wideScreen = c.wide;
    play.engine.input.move(c.pointer);
    ui.popup->Show("ten letter");
    play.hand.wait(1);
    const Object& label = play["int_popup_impl"];
    EXPECT_NEAR(label.x, c.to.x, 0.1) << c.pointer.x << ", " << c.pointer.y;
    EXPECT_NEAR(label.y, c.to.y, 0.1) << c.pointer.x << ", " << c.pointer.y;
  }
}

TEST_F(Dialogs, AnnouncementsComeOneByOne) {
  listen(message::kNotification, "notification_type");
  const std::string button = "btn_int_panel_notification_goto";
  ui.notifications->Show({.what = "morphtrash", .count = 1});
  ui.notifications->Show({.what = "card", .count = 2});
  ui.notifications->Show({.what = "ho_without_hint", .count = 3});
  const auto text = [&] { return play["txt_int_panel_notification"].text; };
  play.hand.wait(1);
  EXPECT_EQ(text(), "str_achievement_morphtrash");
  EXPECT_NE(play.hand.click(button), "") << "there is nothing to go to";
  play.hand.wait(3.5);
  EXPECT_EQ(text(), "str_achievement_card");
  EXPECT_EQ(play["txt_int_panel_notification"].parameters[1], "12");
  EXPECT_EQ(play.hand.click(button), "");
  EXPECT_EQ(said, "card ");
  play.hand.wait(1.3);
  EXPECT_EQ(text(), "str_achievement_ho_without_hint_3");
  play.engine.pauseLevel(true);
  play.hand.wait(10);
  play.engine.pauseLevel(false);
  EXPECT_TRUE(play["int_panel_notification"].active);
  play.hand.wait(3.5);
  EXPECT_FALSE(play["int_panel_notification"].active);
}

TEST_F(Dialogs, NothingIsAnnouncedBehindAFilm) {
  const bool& open = play["int_panel_notification"].active;
  play.engine.stage.create(Kind::Video, "vid_attack");
  ui.character->Show("anm_nobody_has_drawn", "line", {}, {});
  ui.notifications->Show({.what = "card", .count = 1});
  play.hand.wait(2);
  EXPECT_FALSE(open) << "nor during a talk";
  ui.character->Hide();
  play.hand.wait(6);
  for (const bool before : {true, false}) {
    if (before) ui.notifications->Show({.what = "card", .count = 2});
    play.hand.wait(1);
    EXPECT_TRUE(ui.video->Show("vid_attack", true, {}));
    if (!before) ui.notifications->Show({.what = "card", .count = 3});
    play.hand.wait(10);
    EXPECT_EQ(open, before) << "it stays there, or waits";
    ui.video->Hide();
    play.hand.wait(2);
    EXPECT_TRUE(open);
    play.hand.wait(4);
    EXPECT_FALSE(open);
  }
}

TEST_F(Dialogs, ATutorialBubbleIsAnswered) {
  listen(message::kLesson, "button_id");
  ui.tutorial->Show("str_one", true, {500, 300}, {});
  play.settle();
  press({20, 20});
  EXPECT_EQ(said, "") << "this one wants an answer";
  play.click("obj_int_tutorial_buttons_left");

  ui.tutorial->Show("str_two", false, {500, 300}, {});
  ui.tutorial->Show("str_three", false, {500, 300}, {});
  play.settle();
  EXPECT_EQ(play["txt_int_tutorial"].text, "str_three");
  press({20, 20});
  EXPECT_EQ(said, "yes empty ");
  play.click("obj_int_tutorial_buttons_right");
  EXPECT_EQ(said, "yes empty no empty ") << "that is a click as well";
  EXPECT_EQ(reached, 1) << "a tip keeps no click from what lies beside it";
  ui.tutorial->Hide();
  expectFree();
}

TEST_F(Dialogs, AnEventBringsANewObjective) {
  game.player.record.gamemode = GameMode::Advanced;  // without tips
  int closed = 0;
  game.events->AddSubscriber("hide_dialog_task", [&] { ++closed; });
  EXPECT_FALSE(play["int_button_task"].active);
  game.progress->SetEventDone("win_rivod");
  play.settle();
  EXPECT_EQ(play["txt_int_dialog_task_description"].text, "str_dialog_task_leveltask_2");
  play.click("obj_int_dialog_task");
  EXPECT_EQ(closed, 1);

  const std::string button = "obj_int_button_task";
  play.click(button);
  EXPECT_EQ(play["txt_int_dialog_task_header"].text, "str_dialog_task_header_current_task");
  game.progress->SetEventDone("clk_gates");
  play.settle();
  EXPECT_FALSE(ui.objectiveDialog->isOpen()) << "the new one can be read at the button";
  play.click(button);
  EXPECT_EQ(play["txt_int_dialog_task_description"].text, "str_dialog_task_leveltask_1");
  ui.objectiveDialog->Hide();
  expectFree();

  play.engine.switchLevel({"test"});
  play.settle();
  EXPECT_TRUE(play["int_button_task"].active);
  play.game().ui.objective->KeyTaskDone();
  EXPECT_FALSE(play["int_button_task"].active);
}

}  // namespace
}  // namespace game
