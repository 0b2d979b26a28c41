// The second chapter, from the arrival at the docks until the crows are gone.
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

TEST_F(Coast, LetsABoltPassWhereAllNotchesAreInLine) {
  const std::string bar = "spr_lighthousedoor_mmg_stik_", bolt = bar + "bolt_";
  play.beginAt("win_lighthousedoor");
  play.click("gzz_docks_lighthousedoor");
  play.click(bolt + "1");
  for (const std::string number : {"1", "2", "3"}) {
    EXPECT_FALSE(play.game().progress->IsEventDone("win_lighthousedoor"));
    for (const std::string other : {"1", "2", "3", "4"}) play.drop(bar + other, bolt + number);
    play.click(bolt + number);
  }
  EXPECT_TRUE(play.game().progress->IsEventDone("win_lighthousedoor"));
  EXPECT_TRUE(play.comesBack());
}

TEST_F(Coast, OpensTheIronDoorForTheRightDigitsOnly) {
  const std::string key = "spr_net_combination_";
  play.beginAt("clk_combination");
  play.click("gzz_lighthouse_net");
  for (const char* digit : {"3", "4", "9", "1", "1", "3", "4", "1"}) play.click(key + digit);
  EXPECT_FALSE(play.game().progress->IsEventDone("clk_combination"));
  play.click(key + "1");
  EXPECT_TRUE(play.game().progress->IsEventDone("clk_combination"));
}

TEST_F(Coast, GivesEachStoneOfTheBookItsOwnHollow) {
  const std::string stone = "spr_foliant_stone_";
  const auto put = [&](const std::string& number, const std::string& hollow) {
    play.drag(stone + number, play.engine.stage.toField(stone + "place_" + hollow));
  };
  play.beginAt("win_levitation");
  play.click("inv_foliant");
  put("1", "2");
  for (const char* number : {"2", "3", "4", "5", "6"}) put(number, number);
  EXPECT_FALSE(play.game().progress->IsEventDone("win_levitation"));
  put("1", "1");
  EXPECT_TRUE(play.game().progress->IsEventDone("win_levitation"));
}

TEST_F(Coast, IsBittenByThePlantThatIsNearest) {
  play.beginAt("use_wiltpotion");
  play.click("gzz_castle_bat");
  for (const std::string number : {"1", "2", "3"}) {
    const std::string plant = "anm_bat_anm_head_idle" + number;
    const Point at = play.engine.stage.toField(plant);
    play.engine.input.press(at);
    play.engine.input.release(at);
    EXPECT_EQ(play[plant].sequence, "head_idle" + number);
    play.settle();
    EXPECT_EQ(play[plant].sequence, "head_static_" + number);
  }
}

}  // namespace
}  // namespace game
