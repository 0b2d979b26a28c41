// The whole bonus chapter, from the shore of the lake to the end of the story.
#include "story/spring/spring.h"

#include <set>

#include "playing/players.h"

namespace game {
namespace {

const Names kLast{"clk_outroext"};

TEST(Spring, StartsWithEveryEventOnceAndNothingAmiss) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  const Names& events = play.game().level.progress_names;
  EXPECT_EQ(std::set(events.begin(), events.end()).size(), events.size());
  for (const std::string& line : play.engine.log.lines()) EXPECT_FALSE(line.starts_with("ERROR")) << line;
}

TEST(Spring, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  playByHints(play, kLast);
}

TEST(Spring, CanBePlayedInAnyOrder) {
  for (const unsigned seed : {1u, 2u}) {
    SaveFolder saves;
    Playing play(StartSpring, saves.path);
    playAtRandom(play, kLast, seed);
    if (HasFailure()) return;
  }
}

}  // namespace
}  // namespace game
