// The bonus chapter from its beginning to its end, region by region.
#include "story/spring/spring.h"

#include <set>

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

INSTANTIATE_TEST_SUITE_P(
    Each, SpringRegions,
    testing::Values(Region{"prison", "opn_entrypointext", "get_starvirtueext1"},
                    Region{"swamps", "clk_closenearprisonext", "get_starvirtueext2"},
                    Region{"docks", "clk_closeswampsext", "get_starvirtueext3"},
                    Region{"store", "clk_closedocksext", "opn_underworldext"},
                    Region{"underworld", "opn_underworldext", "clk_outroext"}),
    [](const auto& region) { return region.param.name; });

}  // namespace
}  // namespace game
