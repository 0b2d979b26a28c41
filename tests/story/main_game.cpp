#include "story/main_game.h"

#include <set>

#include "playing/playing.h"

namespace game {
namespace {

TEST(MainGame, StartsWithEveryEventOnceAndNothingAmiss) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  const Names& events = play.game().level.progress_names;
  EXPECT_EQ(std::set(events.begin(), events.end()).size(), events.size());
  EXPECT_EQ(play.game().player.record.progress["std"].events.size(), events.size());
  for (const std::string& line : play.engine.log.lines()) EXPECT_FALSE(line.starts_with("ERROR")) << line;
}

}  // namespace
}  // namespace game
