// The bonus chapter as it begins.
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

TEST(Spring, TheWayToTheFirstStarCanBePlayedInAnyOrder) {
  SaveFolder saves;
  Playing play(StartSpring, saves.path);
  playAtRandom(play, {"get_starvirtueext1"}, 1);
}

}  // namespace
}  // namespace game
