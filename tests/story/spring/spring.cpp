// The bonus chapter from its beginning to its end, region by region.
#include "story/spring/spring.h"

#include <set>

#include "game/services/close_up.h"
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
  if (!play.game().closeUps->isNear()) play.click("gfx_furnaceext_win_magicswordext_zone");
  play.game().closeUps->PutBack();
  play.settle();
  playByHints(play, {"win_magicswordext"});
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
