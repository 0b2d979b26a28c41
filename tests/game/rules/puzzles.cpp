// A mini-game with its buttons: entered, left, skipped and won.
#include "game/rules/puzzles.h"

#include <algorithm>

#include "game/core/level_load.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/rules/progress.h"
#include "playing/lock.h"
#include "playing/playing.h"

namespace game {
namespace {

const std::string kHint = "obj_int_button_hint_button", kSkip = "obj_int_button_skip_button", kExit = "grm_lock_hall";

void house(Game& game, const std::string&) {
  for (const char* widget :
       {"int_inventory", "int_button_hint", "int_button_skip", "int_button_info", "int_button_reset"})
    game.ui.WidgetAdd(widget, 11);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .exits = {"gmg_hall_lock"}}), lock},
                .progress_names = {"opn_hall", "win_lock", "get_key"}};
  LevelLoad(game);
}

TEST(Puzzles, SoundLikeTheirRoomWhenTheGameIsOpenedInThem) {
  SaveFolder saves;
  Playing(house, saves.path).click("gmg_hall_lock");
  Playing play(house, saves.path);
  ASSERT_EQ(play.game().rooms->GetCurrentRoom(), "mg_lock");
  EXPECT_TRUE(play.engine.sound.playing("levels/common/audio/aud_hall_env"));
}

TEST(Puzzles, KeepTheirSkipChargeUntilTheyAreWon) {
  SaveFolder saves;
  Playing play(house, saves.path);
  Game& game = play.game();
  const double exit = play[kExit].y;
  const auto buttons = [&](bool puzzle) {
    EXPECT_EQ(play.hand.reach(kHint).has_value(), !puzzle);
    EXPECT_EQ(play.hand.reach(kSkip).has_value(), puzzle);
    EXPECT_EQ(play["int_inventory"].visible, !puzzle);
    const auto& sounds = play.engine.sound.playing();
    EXPECT_EQ(std::any_of(sounds.begin(), sounds.end(),
                          [](const auto& one) { return one.fade >= 0 && one.path.ends_with("aud_mg_mus"); }),
              puzzle);
  };
  buttons(false);
  play.click("gmg_hall_lock");
  buttons(true);
  EXPECT_EQ(play.hand.reach(kExit).value().y, exit) << "its middle answers";
  const double whole = game.ui.skip->GetTime();
  play.hand.wait(10);
  play.click(kExit);
  buttons(false);

  play.hand.wait(20);
  play.click("gmg_hall_lock");
  EXPECT_NEAR(game.ui.skip->GetTime(), whole * 2 / 3, 0.1);
  play.click(kSkip);
  EXPECT_FALSE(game.progress->IsEventDone("win_lock")) << "the button is still charging";
  play.hand.wait(20);
  play.click(kSkip);
  EXPECT_TRUE(game.progress->IsEventDone("win_lock"));
  buttons(false);
  play.click("spr_lock_key");
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_hall");
}

TEST(Puzzles, FindHintAndSkipAsFarChargedAsTheyWereWhenTheGameWasClosed) {
  SaveFolder saves;
  for (const bool again : {false, true}) {
    Playing play(house, saves.path);
    if (!again) play.click("gmg_hall_lock");
    const auto& ui = play.game().ui;
    for (RechargeButton* button : std::initializer_list<RechargeButton*>{ui.hint.get(), ui.skip.get()}) {
      if (!again) button->Reload(0.5);
      EXPECT_NEAR(button->GetTime(), 0.5, 0.2) << button->name;
    }
    play.engine.bus.send(engine::message::kClosing);
  }
}

}  // namespace
}  // namespace game
