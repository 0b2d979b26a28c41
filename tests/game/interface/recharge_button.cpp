#include "game/interface/buttons/recharge_button.h"

#include "game/core/game_mode.h"
#include "game/core/messages.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/skip_button.h"
#include "playing/playing.h"

namespace game {
namespace {

const std::string kHintTimer = "tmr_int_button_hint_reload", kHintDial = "vid_int_button_hint_reload";

void buttons(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_button_hint", 11);
  game.ui.WidgetAdd("int_button_skip", 11);
}

struct Recharge : testing::Test {
  SaveFolder saves;
  Playing play{buttons, saves.path, {.numbers = {{"hint_time_casual", 45}}}};
  HintButton& hint = *play.game().ui.hint;
  SkipButton& skip = *play.game().ui.skip;

  void mode(GameMode mode) {
    play.application.player.record.gamemode = mode;
    UpdateGameMode(play.game());
  }
  double left() { return play.engine.motion.left(kHintTimer); }
};

TEST_F(Recharge, TakesAsLongAsTheModeSays) {
  struct Case {
    GameMode mode;
    bool isHint;
    double share, multiplier;
    double seconds, round;  // until the button is ready, and for its dial to go round
    double frame;           // where the dial begins to fill, after it has been drained
  };
  play.application.player.record.gamemode_custom.hint_value = 45;
  constexpr GameMode casual = GameMode::Casual, advanced = GameMode::Advanced, custom = GameMode::Custom;
  for (const Case& c : {Case{advanced, true, 1, 1, 60, 58.5, 0}, Case{advanced, false, 1, 1, 60, 59, 0},
                        Case{casual, false, 1, 1, 30, 29, 0}, Case{casual, true, 1, 1, 22, 22.5, 32},
                        Case{custom, true, 1, 1, 45, 43.5, 0}, Case{advanced, false, 0.5, 1, 30, 60, 720},
                        Case{advanced, false, 1, 3.5, 210, 60, 0}}) {
    SCOPED_TRACE(testing::Message() << "mode " << static_cast<int>(c.mode) << ", " << c.seconds << " s");
    RechargeButton& button = c.isHint ? static_cast<RechargeButton&>(hint) : skip;
    mode(c.mode);
    button.Show();
    button.Reload(c.share, c.multiplier);
    EXPECT_EQ(play.engine.motion.left("tmr_" + button.name + "_reload"), c.seconds);
    EXPECT_DOUBLE_EQ(button.GetTime(), c.seconds / c.round);
    play.engine.tick(std::max(c.seconds - c.round, 0.0));
    EXPECT_NEAR(play["vid_" + button.name + "_reload"].frame, c.frame, 1e-6);
  }
}

TEST_F(Recharge, WaitsWhileTheButtonIsAwayAndEndsReady) {
  std::vector<bool> charged;
  const auto pressed =
      play.engine.bus.on(message::kHint, [&](const Value& press) { charged.push_back(press.at("hint_state")); });
  mode(GameMode::Advanced);
  EXPECT_EQ(hint.GetTime(), 0);
  EXPECT_EQ(play.hand.click("obj_int_button_hint_button"), "");
  hint.Reload(1);
  EXPECT_EQ(play.hand.click("obj_int_button_hint_button"), "");
  hint.Hide();
  play.hand.wait(1);
  EXPECT_NE(play.hand.click("obj_int_button_hint_button"), "");
  const double hidden = left();
  play.engine.pauseLevel(true);
  play.engine.pauseLevel(false);  // a pause frees nothing that is hidden
  play.hand.wait(10);
  EXPECT_EQ(left(), hidden);
  hint.Show();
  play.engine.pauseLevel(true);
  play.hand.wait(10);
  EXPECT_EQ(left(), hidden);
  play.engine.pauseLevel(false);
  hint.WidgetSetVisible(false, true);  // only out of sight
  play.hand.wait(hidden - 1);
  EXPECT_NEAR(left(), 1, 0.1);
  EXPECT_LT(play[kHintDial].frame, 1440);
  play.hand.wait(1.1);
  hint.WidgetSetVisible(true);
  EXPECT_EQ(play.hand.click("obj_int_button_hint_button"), "");
  EXPECT_EQ(play[kHintDial].frame, 1440);
  EXPECT_EQ(charged, (std::vector<bool>{true, false, true}));
}

TEST_F(Recharge, KeepsItsShareWhenTheModeChanges) {
  const auto left = [&] { return play.engine.motion.left("tmr_int_button_skip_reload"); };
  skip.Show();
  mode(GameMode::Advanced);
  skip.Reload(1);
  play.hand.wait(40);
  mode(GameMode::Hardcore);
  EXPECT_NEAR(left(), 20, 0.1);
  EXPECT_FALSE(play["obj_int_button_skip_active"].visible);
  mode(GameMode::Casual);
  EXPECT_EQ(left(), 10);
  play.engine.tick(0);
  EXPECT_EQ(play["vid_int_button_skip_reload"].frame, 960);
  EXPECT_TRUE(play["obj_int_button_skip_active"].visible);
}

}  // namespace
}  // namespace game
