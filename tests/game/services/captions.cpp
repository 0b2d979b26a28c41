#include "game/services/captions.h"

#include <set>

#include "game/core/level_load.h"
#include "game/interface/notices/notifications.h"
#include "playing/playing.h"

namespace game {
namespace {

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.ui.WidgetAdd("int_blackbartext", 1500);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .zones = {{.name = "desk", .steps = {get("pen")}}}})},
                .progress_names = {"opn_hall", "get_pen"}};
  LevelLoad(game);
}

struct CaptionsTest : testing::Test {
  SaveFolder saves;
  Playing play{level, saves.path};
  Captions& captions = *play.game().captions;

  std::string shown() {
    play.settle();
    return play["int_blackbartext"].visible ? play["txt_int_blackbartext"].text : "";
  }
};

TEST_F(CaptionsTest, OneMakesRoomForTheNextAndAClickPutsItAway) {
  captions.ShowBbt("first");
  play.hand.wait(0.1);
  captions.ShowBbt("second");
  EXPECT_EQ(shown(), "bbt_second");
  play.click("obj_int_blackbartext_transpanent");
  EXPECT_EQ(shown(), "");
}

TEST_F(CaptionsTest, WhatNobodyHasAskedForLetsTheOneBeforeBeRead) {
  captions.ShowBbt("first");
  captions.ShowBbt("thought", {.patient = true});
  play.hand.wait(1);
  EXPECT_EQ(shown(), "bbt_first");
  play.hand.wait(2);
  EXPECT_EQ(shown(), "bbt_thought");
  play.hand.wait(5);
  EXPECT_EQ(shown(), "") << "it has been read";
}

TEST_F(CaptionsTest, ItHidesNothingThatCanBeClicked) {
  const auto middle = [&] {
    captions.ShowBbt("first");
    play.settle();
    return play["obj_int_blackbartext_transpanent"].y;
  };
  EXPECT_GT(middle(), 500);
  Object& key = play.engine.stage.create(Kind::Sprite, "spr_hall_key", "rm_hall");
  key.fill({480, 580, 60, 60});
  key.input = true;
  EXPECT_LT(middle(), 300);
}

TEST_F(CaptionsTest, ItMakesRoomForACloseUpThatOpensMeanwhile) {
  play.game().ui.WidgetAdd("int_panel_notification", 10);
  play.game().ui.notifications->Show({.what = "card", .count = 1});
  captions.ShowBbt("first");
  play.hand.wait(0.1);
  ASSERT_EQ(play.hand.click("gzz_hall_desk"), "");
  play.hand.wait(0.6);
  const Object& bar = play["obj_int_blackbartext_transpanent"];
  EXPECT_TRUE(play["int_blackbartext"].visible);
  EXPECT_LE(bar.y + bar.height / 2, 118) << "it lies on the picture";
}

TEST_F(CaptionsTest, AFilmIsWatchedFirst) {
  captions.ShowBbt("before", {.patient = true});
  play.hand.wait(1);
  play.game().ui.caption->Wait("a film", true);
  EXPECT_EQ(shown(), "");
  play.game().ui.caption->Wait("a film", false);
  EXPECT_EQ(shown(), "bbt_before");
  play.game().ui.caption->Wait("a film", true);
  captions.ShowBbt("meanwhile");
  EXPECT_EQ(shown(), "") << "the one before has been read";
  play.game().ui.caption->Wait("a film", false);
  EXPECT_EQ(shown(), "bbt_meanwhile");
}

TEST_F(CaptionsTest, TheClickThatBeginsATalkPutsItAway) {
  captions.ShowBbt("before", {.patient = true});
  play.hand.wait(0.5);
  play.game().ui.caption->Wait("a talk", true);
  play.game().platform.input.press({512, 100});
  play.hand.wait(1);
  play.game().ui.caption->Wait("a talk", false);
  EXPECT_EQ(shown(), "");
}

TEST_F(CaptionsTest, VariantsTakeTurnsFromOneEveningToTheNext) {
  const auto next = [&] {
    captions.ShowBbt("frog", 3);
    return shown();
  };
  EXPECT_EQ(next(), "bbt_frog_1");
  EXPECT_EQ(next(), "bbt_frog_2");
  play.application.player.Save();
  Playing again(level, saves.path);
  again.game().captions->ShowBbt("frog", 3);
  again.settle();
  EXPECT_EQ(again["txt_int_blackbartext"].text, "bbt_frog_3");

  std::set<std::string> heard;
  for (std::string last; heard.size() < 4;) {
    captions.WrongApply();
    const std::string now = shown();
    EXPECT_NE(now, last);
    EXPECT_TRUE(play.engine.texts.has(now)) << now;
    heard.insert(last = now);
  }
}

TEST_F(CaptionsTest, WhoPlaysWithoutThemStillHearsTheOthers) {
  play.application.player.record.gamemode = GameMode::Custom;
  play.application.player.record.gamemode_custom.text = false;
  captions.ShowBbt("mine");
  EXPECT_EQ(shown(), "");
  captions.ShowBbt("yours", {.speaker = "rivod"});
  EXPECT_EQ(shown(), "bbt_yours");
  EXPECT_NE(play.engine.stage.parent("spr_int_blackbartext_character_rivod"), "") << "and sees who speaks";
}

TEST_F(CaptionsTest, ASpokenOneWithoutAFaceGoesLikeAnyOther) {
  captions.ShowBbt("yours", {.speaker = "rivod", .voice = "aud_rivod_6_voc"});
  play.hand.wait(1);
  EXPECT_EQ(shown(), "bbt_yours");
  play.hand.wait(5);
  EXPECT_EQ(shown(), "");
}

TEST_F(CaptionsTest, ASpokenOneGoesWithTheFaceThatSpeaksIt) {
  play.engine.stage.create(Kind::Video, "vid_hall_vid_rivod_6_voc").clips[""] = {3, 30};
  play.engine.stage.create(Kind::Sprite, "spr_hall_rivod", "rm_hall");
  captions.ShowBbt("yours", {.speaker = "rivod", .voice = "aud_rivod_6_voc", .figure = "spr_hall_rivod"});
  play.hand.wait(1);
  EXPECT_EQ(play["vid_hall_vid_rivod_6_voc"].opacity, 1);
  EXPECT_EQ(play["spr_hall_rivod"].opacity, 0);
  play.hand.wait(2.1);
  EXPECT_EQ(shown(), "");
  EXPECT_EQ(play["spr_hall_rivod"].opacity, 1);
  EXPECT_EQ(play.engine.stage.parent("vid_hall_vid_rivod_6_voc"), "");
}

}  // namespace
}  // namespace game
