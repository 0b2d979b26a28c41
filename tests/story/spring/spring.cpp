// The bonus chapter from its beginning to its end, region by region.
#include "story/spring/spring.h"

#include <set>

#include "game/rules/progress.h"
#include "game/services/near_view.h"
#include "playing/players.h"

namespace game {
namespace {

TEST(Spring, StartsWithEveryEventOnceAndNothingAmiss) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  const Names& events = play.game().level.progress_names;
  EXPECT_EQ(std::set(events.begin(), events.end()).size(), events.size());
  for (const std::string& line : play.engine.log.lines()) EXPECT_FALSE(line.starts_with("ERROR")) << line;
}

// The sword's pieces have no buttons, so the hint is all that helps whoever has put them away.
TEST(Spring, HintsLeadBackToAPuzzleThatHasBeenPutAway) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  play.beginAt("win_magicswordext");
  play.click("gzz_crucibleext_furnaceext");
  if (!play.game().nearView->isNear()) play.click("gfx_furnaceext_win_magicswordext_zone");
  play.game().nearView->PutBack();
  play.settle();
  playByHints(play, {"win_magicswordext"});
}

TEST(Spring, TheLightOverTheBaySaysWhatItLacks) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  play.beginAt("get_trinketbootext1");
  play.click("gmg_lighthousetowerext_reflectorext");
  const std::string &said = play["txt_int_blackbartext"].text, mirror = "spr_reflectorext_piece_4";
  const auto press = [&](Point at) {
    play.hand.clickAt(at);
    play.hand.wait(0.2);
  };
  const Point boot = play.hand.reach("spr_reflectorext_trinketbootext1").value();
  for (int twice = 0; twice < 2; ++twice) press(boot);
  EXPECT_EQ(said, "") << "a double click takes the boot and asks nothing";
  play.settle();
  press(play.engine.stage.toField(mirror));
  EXPECT_EQ(said, "bbt_need_mechanismext");
}

TEST(Spring, TheLightOverTheBayIsSeenToReachTheLastShip) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  play.beginAt("win_reflectorext");
  play.click("gmg_lighthousetowerext_reflectorext");
  for (const char* mirror : {"4", "5", "16", "23"}) play.click(std::string("spr_reflectorext_piece_") + mirror);
  ASSERT_EQ(play.hand.click("spr_reflectorext_piece_36"), "");
  const std::string ship = "spr_reflectorext_piece_39";
  for (int i = 0; i < 30 && play[ship].picture != "things/ship_with_a_flag"; ++i) play.hand.wait(0.1);
  EXPECT_EQ(play[ship].picture, "things/ship_with_a_flag");
  play.hand.wait(0.8);
  EXPECT_FALSE(play.game().progress->IsEventDone("win_reflectorext")) << "one wants to look at it";
  play.settle();
}

TEST(Spring, TheEmblemInThePrisonWindowIsAlsoForWhoeverLeavesIt) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  play.beginAt("win_symbolsext");
  playLeaving(play, "get_emblemcentaurext2", "clk_closenearprisonext");
}

struct Region {
  std::string name, from, until;
};

void PrintTo(const Region& region, std::ostream* out) { *out << region.name; }

struct SpringRegions : testing::TestWithParam<Region> {
  SpringRegions() { play.beginAt(GetParam().from); }

  SaveFolder saves;
  Playing play{StartSpring, saves.path};
};

TEST_P(SpringRegions, CanBePlayedByHintsAloneAndComeBackAfterEveryStep) { playByHints(play, {GetParam().until}); }

TEST_P(SpringRegions, CanBePlayedInAnyOrder) { playAtRandom(play, {GetParam().until}, 1); }

INSTANTIATE_TEST_SUITE_P(Each, SpringRegions,
                         testing::Values(Region{"prison", "opn_entrypointext", "get_starvirtueext1"},
                                         Region{"swamps", "clk_closenearprisonext", "get_starvirtueext2"},
                                         Region{"docks", "clk_closeswampsext", "get_starvirtueext3"},
                                         Region{"store", "clk_closedocksext", "opn_underworldext"},
                                         Region{"underworld", "opn_underworldext", "clk_outroext"}),
                         [](const auto& region) { return region.param.name; });

}  // namespace
}  // namespace game
