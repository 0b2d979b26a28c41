// The secret room and the secret game, by pointer: all that can be played again, and the whole hunt.
#include "story/secret/secret.h"

#include <fstream>

#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/skip_button.h"
#include "game/rules/gates.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "playing/playing.h"
#include "story/menu/menu.h"
#include "story/secret/hunt.h"
#include "story/secret/replays.h"

namespace game {
namespace {

const std::string kHub = "rm_secretroomscr", kPart = "obj_secretroomscr_";

struct Visit : Playing {
  Visit(const LevelDriver& first, const SaveFolder& saves)
      : Playing(first, saves.path, {},
                {{"menu", StartMenu}, {"levelscr", StartSecretRoom}, {"levelsgm", StartSecretGame}}) {}

  std::string here() { return game().rooms->GetCurrentRoom(); }
  ProfileRecord& record() { return application.player.record; }
  void press(const std::string& button) { click(kPart + "button_" + button); }

  // The lessons of the hunt.
  void learn() {
    hand.wait(1);
    while (hand.reach("obj_int_tutorial_buttons_right")) click("obj_int_tutorial_buttons_right");
  }

  std::string wayOut() {
    for (const std::string& child : engine.stage.children(here()))
      if (!gateTarget(child).empty()) return child;
    return "";
  }
};

TEST(SecretRoom, WhatIsPlayedAgainTouchesNoStory) {
  SaveFolder saves;
  Visit play(StartSecretRoom, saves);
  play.engine.display.wideScreen = false;
  for (const char* type : {"std", "ext"})
    for (const char* event : {"win_toswamps", "opn_patrol", "use_mechanismpart"})
      play.record().progress[type].events[event] = {.done = 1, .start = 1};
  const auto stories = [&] {
    auto& progress = play.record().progress;
    return std::tuple(progress["std"], progress["ext"], play.record().achievements, play.record().task_current);
  };
  const auto before = stories();
  for (const auto& [page, replays] :
       {std::pair("minigames", miniGames()), std::pair("hogames", hiddenObjectScenes())}) {
    if (play.hand.reach(kPart + "button_" + page)) play.press(page);
    for (const Replay& replay : replays) {
      SCOPED_TRACE(replay.place);
      play.press("play");
      ASSERT_EQ(play.here(), replay.place);
      play.click(play.wayOut());
      ASSERT_EQ(play.here(), kHub);
      EXPECT_FALSE(play.hand.reach("obj_int_button_hint_button")) << "it would lead into the story";
      play.press("play");
      // The scenes are searched in a test of their own; here it counts what follows when they are won.
      if (isHiddenObjectScene(replay.place)) {
        play.game().hiddenObjects->DialogHo_Show();
        play.settle();
        play.click("obj_int_dialog_ho_button");
      } else {
        play.game().ui.skip->Reload(0);
        play.click("obj_int_button_skip_button");
      }
      ASSERT_EQ(play.here(), kHub);
      const ProgressEntry& win = play.record().progress["scr"].events["win_" + GetObjectName(replay.place)];
      EXPECT_EQ(win, ProgressEntry());
      play.click(kPart + "arrow_right");
    }
  }
  EXPECT_TRUE(stories() == before);
}

// The window is closed while a puzzle lies half solved.
TEST(SecretRoom, AGameThatIsLeftInTheMiddleWaitsAsItWas) {
  SaveFolder saves;
  double left = 0;
  for (const bool again : {false, true}) {
    Visit play(StartSecretRoom, saves);
    const auto stories = play.record().progress["std"].events;
    for (int page = 0; page < 3 && !again; ++page) ASSERT_EQ(play.hand.click(kPart + "arrow_right"), "");
    play.press("play");
    ASSERT_EQ(play.here(), "mg_castlelock");
    const Object& ring = play["spr_castlelock_piece_1"];
    if (again) {
      EXPECT_EQ(ring.angle, left);
      continue;
    }
    const double before = ring.angle;
    play.click("spr_castlelock_piece_lever_1");
    left = ring.angle;
    EXPECT_NE(left, before);
    play.engine.bus.send(engine::message::kClosing);
    EXPECT_EQ(play.record().progress["std"].events, stories);
  }
}

TEST(SecretRoom, WhoseSaveFailsIsToldBeforeTheyLeave) {
  SaveFolder saves;
  for (const auto& [level, way] : std::map<std::string, std::string>{{"levelscr", kPart + "button_main_menu"},
                                                                     {"levelsgm", "spr_panelsgm_panel_close"}}) {
    Visit play(level == "levelscr" ? StartSecretRoom : StartSecretGame, saves);
    play.learn();
    const std::string before = play.here();
    std::filesystem::remove_all(saves.path);
    std::ofstream(saves.path) << "no folder any more";
    play.click(way);
    EXPECT_EQ(play.here(), before);
    play.click("obj_dialog_transpanent");
    play.click(way);
    EXPECT_NE(play.here(), before);
    std::filesystem::remove(saves.path);
    std::filesystem::create_directory(saves.path);
  }
}

// Walks to what the quest asks for, and clicks it. Every other find goes while the one before is still seen.
void hunt(Visit& play, const Quest& quest) {
  for (int number = 1; number <= quest.finds; ++number) {
    const std::string find = findName(quest, number);
    SCOPED_TRACE(find);
    const std::string room = play.game().hints->find("get_" + find)->room;
    for (int doors = 0; play.here() != room; ++doors) {
      ASSERT_LT(doors, 4);
      play.click(play.wayOut());
    }
    ASSERT_EQ(play.hand.click("spr_" + find), "");
    if (number % 2 == 1 && number < quest.finds) play.settle();
  }
}
// Every find is where a narrow field shows it too. The program is killed at the worst moments: as a quest ends, and
// with the last find of all.
TEST(SecretGame, IsWonInSeveralSittings) {
  SaveFolder saves;
  for (const Quest& quest : kQuests) {
    Visit play(StartSecretGame, saves);
    play.engine.display.wideScreen = false;
    play.learn();
    hunt(play, quest);
    play.application.player.SaveNow();  // as it does by itself now and then
  }
  Visit play(StartSecretGame, saves);
  play.settle();
  EXPECT_EQ(play.here(), kHub);
  const ProgressCommon& room = play.record().progress["scr"].common;
  play.engine.input.key(13);  // the result has been read
  const double best = keptTime(room, kBestTime).value_or(0);
  EXPECT_GT(best, 61 * 0.6);
  EXPECT_EQ(best, keptTime(play.record().progress["sgm"].common, kHuntTime));
}

TEST(SecretGame, IsWonInOneGoAndKeepsTheBestTime) {
  SaveFolder saves;
  Visit play(StartSecretGame, saves);
  ProgressCommon& room = play.record().progress["scr"].common;
  keep(room, kBestTime, 30);
  for (const Quest& quest : kQuests) {
    play.learn();
    hunt(play, quest);
    play.settle();
  }
  EXPECT_EQ(play.here(), kHub);
  play.engine.input.key(13);
  EXPECT_EQ(keptTime(room, kBestTime), 30);
}

}  // namespace
}  // namespace game
