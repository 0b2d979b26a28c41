// The second chapter, from the arrival at the docks until the crows are gone.
#include "game/core/navigation.h"
#include "game/rules/progress.h"
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

const Names kLast{"use_firepetards"};

struct Coast : testing::Test {
  SaveFolder saves;
  Playing play{StartMainGame, saves.path};
};

TEST_F(Coast, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  play.beginAt("opn_docks");
  playByHints(play, kLast);
}

TEST_F(Coast, CanBePlayedInAnyOrder) {
  for (const unsigned seed : {1u, 2u, 3u}) {
    play.beginAt("opn_docks");
    playAtRandom(play, kLast, seed);
  }
}

TEST_F(Coast, OpensTheIronDoorForTheRightDigitsOnly) {
  const std::string key = "spr_net_combination_";
  play.beginAt("clk_combination");
  play.click("gzz_lighthouse_net");
  const auto enter = [&](const Names& digits) {
    for (const std::string& digit : digits) {
      EXPECT_EQ(play.hand.click(key + digit), "");
      play.hand.wait(0.15);
    }
    play.settle();
    return play.game().progress->IsEventDone("clk_combination");
  };
  EXPECT_FALSE(enter({"3", "4", "9", "1", "1", "3", "4", "1"}));
  EXPECT_TRUE(enter({"1"}));
}

// What lies behind it has a place of its own, in another close-up.
TEST_F(Coast, SpeaksOfTheIronDoorWhenThatIsClicked) {
  play.beginAt("get_handletable");
  play.click("gzz_lighthouse_net");
  play.hand.clickAt(play.engine.stage.toField("anm_net_anm"));
  EXPECT_EQ(play["txt_int_blackbartext"].text, "bbt_look_net_anm");
}

TEST_F(Coast, IsBittenByThePlantThatIsNearest) {
  play.beginAt("use_wiltpotion");
  play.click("gzz_castle_bat");
  for (const std::string number : {"1", "2", "3"}) {
    const std::string plant = "anm_bat_anm_head_idle" + number;
    play.hand.clickAt(play.engine.stage.toField(plant));
    EXPECT_EQ(play[plant].sequence, "head_idle" + number);
    play.settle();
    EXPECT_EQ(play[plant].sequence, "head_static_" + number);
  }
}

// Far from its door, and whatever has become of that.
TEST_F(Coast, LeadsOnFromEveryTowerOfTheCastle) {
  for (const auto& [step, place] :
       {std::pair("use_skull", "zz_castledoor"), std::pair("win_castlelock", "mg_castlelock"),
        std::pair("use_nailpuller", "rm_castle")})
    for (const Point tower : {Point{332, 200}, Point{442, 80}, Point{692, 200}}) {
      play.beginAt(step);
      play.hand.clickAt(tower);
      play.settle();
      EXPECT_EQ(play.game().navigation->GetCurrentPlace(), place);
    }
}

}  // namespace
}  // namespace game
