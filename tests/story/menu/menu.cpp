#include "story/menu/menu.h"

#include <algorithm>
#include <fstream>

#include "engine/keys.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/windows/modal.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/interface/windows/window_stack.h"
#include "game/toolkit/has.h"
#include "game/toolkit/photograph.h"
#include "playing/playing.h"
#include "story/backstage.h"
#include "story/main_game.h"

namespace game {
namespace {

using engine::keys::kEnter, engine::keys::kEscape;

// The program from its start on, as a player has it.
struct Evening {
  explicit Evening(const SaveFolder& saves, engine::Config config = {})
      : engine({ASSETS, saves.path}, std::move(config)),
        application(engine, {{"menu", StartMenu}, {"level", StartMainGame}}, "menu") {
    engine.loadSettings();
    engine.start();
    settle();
  }

  engine::Engine engine;
  Application application;
  engine::Hand hand{engine};

  Game& game() { return application.game(); }
  void settle() {
    EXPECT_EQ(hand.settle(), "");
    hand.wait(0.7);  // large buttons answer after a moment
    EXPECT_EQ(hand.settle(), "");
  }
  void click(const std::string& object) {
    EXPECT_EQ(hand.click(object), "");
    settle();
  }
  void key(int code) {
    engine.input.key(code);
    settle();
  }
  std::string window() { return game().ui.windows->top(); }

  void skipIntro() {
    click("obj_dialog_gdpr_button_center");
    EXPECT_EQ(game().rooms->GetCurrentRoom(), "rm_menu");
  }
  void newPlayer(const std::string& name) {
    engine.input.type(name);
    key(kEnter);
  }
};

TEST(Menu, ANewPlayerComesToTheFirstRoomByMouseAlone) {
  SaveFolder saves;
  Evening run(saves);
  run.key(kEscape);
  EXPECT_EQ(run.window(), "wnd_dialog_addprofile") << "a computer has nothing to ask";
  for (const char* letter : {"A", "N", "N"}) run.click("obj_dialog_addprofile_button_" + std::string(letter));
  run.click("obj_dialog_addprofile_button_center");
  EXPECT_EQ(run.engine.profiles.names(), Names{"Ann"});
  run.click("obj_menu_but_play");
  run.click("obj_dialog_gamemode_advanced");
  run.click("obj_dialog_gamemode_button_center");
  EXPECT_EQ(run.game().level.name, "level");
  EXPECT_EQ(run.game().navigation->GetCurrentRoom(), "rm_entrypoint");
  EXPECT_EQ(run.game().player.record.gamemode, GameMode::Advanced);
}

TEST(Menu, OffersWhatTheEditionHas) {
  for (const bool collectors : {false, true}) {
    SaveFolder saves;
    Evening run(saves, {.collectorsEdition = collectors});
    run.key(kEscape);
    run.newPlayer("Ann");
    for (const char* button : {"obj_menu_but_extra", "obj_menu_but_guide"})
      EXPECT_EQ(run.hand.reach(button).has_value(), collectors) << button;
    run.game().player.record.progress["std"].common.gamewin = true;
    run.click("obj_menu_but_play");
    EXPECT_TRUE(run.hand.reach("obj_dialog_playchoice_std_button_play"));
    EXPECT_EQ(run.hand.reach("obj_dialog_playchoice_ext_button_play").has_value(), collectors);
  }
}

TEST(Menu, EachPlayerHasAStoryOfTheirOwn) {
  SaveFolder saves;
  {
    Evening run(saves);
    run.skipIntro();
    run.newPlayer("Ann");
    run.click("obj_menu_but_play");
    run.key(kEnter);
    run.game().player.record.current().events["opn_square"].done = 1;
    run.engine.bus.send(message::kMenu);
    run.settle();
    run.click("obj_dialog_options_button_left");
    EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_menu");

    run.click("obj_menu_but_profile");
    run.click("obj_dialog_profile_button_center");
    run.newPlayer("aNN");
    EXPECT_EQ(run.window(), "wnd_dialog_common") << "the name is taken";
    run.click("obj_dialog_common_button_center");
    for (int i = 0; i < 3; ++i) run.engine.input.key(8);
    run.newPlayer("Bob");
    run.key(kEscape);
    EXPECT_EQ(run.window(), "");
    EXPECT_FALSE(run.game().player.record.progress["std"].common.gamestart);
  }
  Evening again(saves);
  again.skipIntro();
  EXPECT_EQ(again.engine.profiles.current(), "Bob");
  again.click("obj_menu_but_profile");
  again.click("obj_dialog_profile_names_1");
  again.click("obj_dialog_profile_button_left");
  EXPECT_EQ(again.game().player.record.progress["std"].events["opn_square"].done, 1);

  // Deleting asks first.
  again.click("obj_menu_but_profile");
  again.click("obj_dialog_profile_button_right");
  again.click("obj_dialog_common_button_right");
  EXPECT_EQ(again.engine.profiles.names().size(), 2);
  again.click("obj_dialog_profile_button_right");
  again.click("obj_dialog_common_button_left");
  EXPECT_EQ(again.engine.profiles.current(), "Bob");
  EXPECT_FALSE(again.game().player.record.progress["std"].common.gamestart);
}

TEST(Menu, AStoryIsLostOnlyWithTheLastWord) {
  SaveFolder saves;
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  ProgressStore& story = run.game().player.record.progress["std"];
  story.common.gamestart = story.common.gamewin = true;
  story.events["opn_square"].done = 1;
  run.click("obj_menu_but_play");
  run.click("obj_dialog_playchoice_std_button_reset");
  run.key(kEnter);
  EXPECT_EQ(run.window(), "wnd_dialog_common") << "it wants a click";
  run.click("obj_dialog_common_button_left");
  EXPECT_EQ(run.window(), "wnd_dialog_gamemode");
  run.key(kEscape);
  EXPECT_EQ(run.window(), "wnd_dialog_playchoice");
  EXPECT_EQ(story.events["opn_square"].done, 1);
  run.click("obj_dialog_playchoice_std_button_reset");
  run.click("obj_dialog_common_button_left");
  run.click("obj_dialog_gamemode_button_center");
  EXPECT_EQ(run.game().level.name, "level");
  EXPECT_EQ(story.events["opn_square"].done, 0);
  EXPECT_TRUE(story.common.gamewin);
}

TEST(Menu, WhatBecameOfADamagedSaveIsToldOnce) {
  SaveFolder saves;
  const auto damage = [&](const char* file) { std::ofstream(saves.path / file) << "scratched"; };
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  run.game().player.Save();
  run.click("obj_menu_but_profile");
  run.click("obj_dialog_profile_button_center");
  run.newPlayer("Bob");
  const auto choose = [&](const char* line) {
    run.click("obj_dialog_profile_names_" + std::string(line));
    run.click("obj_dialog_profile_button_left");
    const bool told = run.window() == "wnd_dialog_common";
    if (told) run.key(kEnter);
    run.click("obj_menu_but_profile");
    return told;
  };
  damage("1.json");
  EXPECT_TRUE(choose("1")) << "the version before is played";
  EXPECT_FALSE(choose("2"));
  EXPECT_FALSE(choose("1"));
  EXPECT_FALSE(choose("2"));

  // Whoever is next takes the place of a player who is deleted.
  for (const char* file : {"1.json", "1.json.previous"}) damage(file);
  run.click("obj_dialog_profile_button_right");
  run.click("obj_dialog_common_button_left");
  EXPECT_EQ(run.window(), "wnd_dialog_common");
  EXPECT_EQ(run.game().stage["txt_dialog_common"].text, "str_dialog_common_corrupt");
}

TEST(Menu, SettingsActAtOnceAndLast) {
  SaveFolder saves;
  {
    Evening run(saves);
    run.skipIntro();
    run.newPlayer("Ann");
    run.click("obj_menu_but_options");
    for (const char* check : {"fullscreen", "widescreen", "perfmode"})
      run.click("obj_dialog_options_" + std::string(check));
    for (const char* slider : {"mus", "sfx", "env", "voc", "gamma"}) {
      const std::string track = "obj_dialog_options_" + std::string(slider) + "_scroll";
      run.engine.input.press(run.engine.stage.toField(track, {-10, 0}));
      run.engine.input.move({-500, 0});
      run.engine.input.release({-500, 0});
    }
    EXPECT_FALSE(run.engine.display.wideScreen);
    EXPECT_EQ(run.engine.sound.volumes, (std::array<double, 4>{0, 0, 0, 0}));
    run.key(kEscape);
    run.engine.bus.send(engine::message::kScreenMode, {{"fullscreen", false}, {"widescreen", false}});
    run.settle();
    EXPECT_EQ(run.window(), "wnd_dialog_common") << "the system has refused in the meantime";
    run.key(kEscape);
    run.click("obj_menu_but_options");
    run.click("obj_dialog_options_cursor");
    run.application.player.background = true;
    run.engine.bus.send(engine::message::kClosing);  // the window, with the dialog open
  }
  Evening again(saves);
  const engine::Display& display = again.engine.display;
  EXPECT_TRUE(display.fullScreen && !display.wideScreen && display.systemCursor && display.performanceMode);
  EXPECT_EQ(display.gamma, 0.5);
  EXPECT_EQ(again.engine.sound.volumes, (std::array<double, 4>{0, 0, 0, 0}));
}

TEST(Menu, APhoneAsksForConsentUntilItIsGivenAndAgainAfterItIsTakenBack) {
  SaveFolder saves;
  engine::Config phone;
  phone.platform = "ios";
  Evening run(saves, phone);
  run.key(kEscape);
  EXPECT_EQ(run.window(), "wnd_dialog_gdpr") << "there is no way around this question";
  run.skipIntro();
  run.newPlayer("Ann");
  const auto intro = [&] {
    run.game().navigation->GotoRoom("rm_intro");
    run.settle();
  };
  intro();
  EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_menu") << "it has been given";
  const auto asksNextTime = [&] { return Evening(saves, phone).window() == "wnd_dialog_gdpr"; };
  EXPECT_FALSE(asksNextTime());
  run.click("obj_menu_but_gear");
  run.click("obj_menu_but_personaldata");
  run.click("obj_dialog_common_button_center");
  EXPECT_EQ(run.window(), "wnd_dialog_common") << "nothing is deleted unasked";
  run.click("obj_dialog_common_button_left");
  EXPECT_EQ(run.window(), "wnd_dialog_gdpr");
  EXPECT_TRUE(asksNextTime());

  run.engine.device.expansionFiles = "download";
  run.skipIntro();
  run.game().navigation->GotoRoom("rm_intro");
  run.hand.wait(20);
  EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_intro") << "it waits for the pictures";
  run.engine.device.expansionFiles = "ready";
  run.hand.wait(20);
  EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_menu");
}

TEST(Menu, AFailedSaveIsToldAboveTheOpenWindow) {
  SaveFolder saves;
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  run.click("obj_menu_but_options");
  for (const int key : {0, kEnter, kEscape}) {
    run.engine.bus.send(kSaveFailed, {{"text", "Full. " + std::to_string(key)}});
    run.settle();
    EXPECT_NE(run.hand.click("obj_dialog_options_button_center"), "") << "the text lies over it";
    key ? run.key(key) : run.click("obj_dialog_transpanent");
    EXPECT_EQ(run.window(), "wnd_dialog_options");
    EXPECT_FALSE(run.game().ui.text->isOpen());
  }
  run.click("obj_dialog_options_button_center");
  EXPECT_EQ(run.window(), "");
}

TEST(Menu, EveryDialogAndScreenIsLeftByKey) {
  SaveFolder saves;
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  for (const bool wide : {true, false}) {
    run.engine.display.wideScreen = wide;
    for (const char* dialog : {"options", "gamemode", "gamemode_custom", "playchoice", "profile"}) {
      run.game().ui.dialogs->Show(dialog, "options", true);
      run.settle();
      EXPECT_EQ(run.window(), "wnd_dialog_" + std::string(dialog));
      run.key(kEscape);
      EXPECT_EQ(run.window(), "") << dialog;
    }
    for (const char* screen :
         {"rm_credits", "rm_extra", "rm_achievements", "rm_cards", "rm_collectibles", "rm_screensaver"}) {
      run.game().navigation->Visit(screen);
      run.hand.wait(run.game().level.guests.contains(screen) ? 0.7 : 2);  // guests can be left while they still come
      EXPECT_EQ(run.game().rooms->GetCurrentRoom(), screen);
      run.engine.input.key(kEscape);
      run.hand.wait(3);
      EXPECT_NE(run.game().rooms->GetCurrentRoom(), screen);
    }
  }
  for (const std::string& line : run.engine.log.lines()) EXPECT_FALSE(line.starts_with("ERROR")) << line;
}

TEST(Menu, TakesEveryClickAtOnceAndADoubleOneOnce) {
  SaveFolder saves;
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  run.game().player.record.achievements.card.assign(12, true);
  const auto doubleClick = [&](const std::string& object) {
    EXPECT_EQ(run.hand.click(object), "");
    run.hand.wait(0.15);
    run.hand.clickAt(run.engine.input.pointer());
    run.settle();
  };
  run.click("obj_menu_but_options");
  EXPECT_EQ(run.hand.click("obj_dialog_options_button_center"), "");
  run.hand.wait(0.1);
  run.click("obj_menu_but_profile");
  EXPECT_EQ(run.window(), "wnd_dialog_profile");
  const Point close = run.engine.stage.toField("obj_dialog_profile_button_left");
  run.key(kEscape);
  EXPECT_EQ(run.hand.click("obj_menu_but_profile"), "");
  run.hand.wait(0.6);
  run.hand.clickAt(close);
  run.settle();
  EXPECT_EQ(run.window(), "") << "it was still coming";
  run.click("obj_menu_but_extra");
  EXPECT_EQ(run.hand.click("obj_extra_button_music"), "");
  run.hand.wait(0.1);
  doubleClick("obj_extra_button_music_track2");
  EXPECT_EQ(run.engine.stage["txt_extra_button_music_track2"].text, "str_extra_track_playing");
  run.key(kEscape);
  run.click("obj_extra_button_card");
  doubleClick("spr_cards_card2");
  EXPECT_TRUE(run.hand.reach("spr_cards_card2_big"));
  doubleClick("spr_cards_card2_big");
  EXPECT_TRUE(run.hand.reach("spr_cards_card2"));
}

TEST(Menu, AGameGoesOnAfterTheCredits) {
  SaveFolder saves;
  Evening run(saves);
  run.skipIntro();
  run.newPlayer("Ann");
  run.click("obj_menu_but_play");
  run.key(kEnter);
  run.click("obj_int_dialog_video_skip");
  run.key(kEscape);  // the question about tips
  run.engine.bus.send(message::kMenu);
  run.settle();
  EXPECT_EQ(run.hand.click("obj_dialog_options_button_credits"), "");
  run.hand.wait(2);
  EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_credits");
  EXPECT_EQ(run.game().player.record.current().common.currentmaproom, "rm_entrypoint") << "the map knows no credits";
  run.engine.input.key(kEscape);
  run.hand.wait(3);
  EXPECT_EQ(run.game().rooms->GetCurrentRoom(), "rm_entrypoint");
  EXPECT_TRUE(run.engine.stage[Stage::kInterface].visible);
}

// What the menu shows of a game that was left in that place.
Names photographed(const Evening& run, const std::string& place, const std::map<std::string, ProgressEntry>& events) {
  const ProgressStore left{.common = {.gamestart = true, .currentroom = place}, .events = events};
  Names things;
  for (const Photograph::Thing& thing : photographOf(mainGame(), run.engine, left).whole.parts)
    things.push_back(thing.name);
  return things;
}

TEST(Menu, APhotographShowsWhoMovesByThemselves) {
  SaveFolder saves;
  const Evening run(saves);
  const Names things = photographed(run, "rm_street", {{"clk_anmattack2", {.done = 1}}});
  EXPECT_TRUE(std::ranges::any_of(things, [](const std::string& thing) {
    return thing.starts_with("vid_street_vid_drago_static");
  })) << "the dragon only casts a shadow";
}

TEST(Menu, APhotographShowsASearchAsItWasLeft) {
  SaveFolder saves;
  const Evening run(saves);
  const ProgressEntry search{.start = 1, .found = {{"aaa", "", "spr_demonho_aaa"}}};
  const Names things = photographed(run, "ho_demonho", {{"opn_demonho", {.done = 1}}, {"win_demonho", search}});
  EXPECT_TRUE(has(things, "spr_demonho_bbb"));
  EXPECT_FALSE(has(things, "spr_demonho_aaa")) << "it has been found";
  EXPECT_FALSE(has(things, "obj_demonho_taskpanel")) << "nobody looks for anything there";
}

TEST(Menu, TheGuideTellsTheStoryInWords) {
  SaveFolder saves;
  Evening run(saves);
  const std::vector<GuideChapter> guide = guideTo(mainGame(), run.engine);
  EXPECT_GE(guide.size(), 3);
  for (const GuideChapter& chapter : guide) {
    ASSERT_FALSE(chapter.pages.empty()) << chapter.header;
    EXPECT_TRUE(chapter.pages.front().pictures.front().photograph) << chapter.header;
    for (const GuidePage& page : chapter.pages)
      for (const std::string& line : page.lines) EXPECT_EQ(line.find('_'), line.npos) << line;
  }
}

}  // namespace
}  // namespace game
