// The bonus chapter from its beginning to its end, region by region.
#include "story/spring/spring.h"

#include <set>

#include "playing/players.h"
#include "story/beginning.h"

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
  std::string name, room, from, until;
};

void PrintTo(const Region& region, std::ostream* out) { *out << region.name; }

struct SpringRegions : testing::TestWithParam<Region> {
  SpringRegions() { beginAt(saves, GetParam().room, GetParam().from, StartSpring); }
  SaveFolder saves;
};

TEST_P(SpringRegions, CanBePlayedByHintsAloneAndComeBackAfterEveryStep) {
  Playing play(StartSpring, saves.path);
  playByHints(play, {GetParam().until});
}

TEST_P(SpringRegions, CanBePlayedInAnyOrder) {
  Playing play(StartSpring, saves.path);
  playAtRandom(play, {GetParam().until}, 1);
}

const std::string kSpring = "rm_sacredsourceext";
INSTANTIATE_TEST_SUITE_P(
    Each, SpringRegions,
    testing::Values(Region{"prison", "rm_entrypointext", "opn_entrypointext", "get_starvirtueext1"},
                    Region{"swamps", kSpring, "clk_closenearprisonext", "get_starvirtueext2"},
                    Region{"docks", kSpring, "clk_closeswampsext", "get_starvirtueext3"},
                    Region{"store", kSpring, "clk_closedocksext", "opn_underworldext"},
                    Region{"underworld", "rm_underworldext", "opn_underworldext", "clk_outroext"}),
    [](const auto& region) { return region.param.name; });

}  // namespace
}  // namespace game
