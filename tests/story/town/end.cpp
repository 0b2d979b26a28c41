// The first chapter from Long Street to its last video.
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

const Names kLast{"clk_outro1"};

struct EndOfTheFirstChapter : testing::Test {
  EndOfTheFirstChapter() { play.beginAt("opn_street"); }

  SaveFolder saves;
  Playing play{StartMainGame, saves.path};
};

TEST_F(EndOfTheFirstChapter, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) { playByHints(play, kLast); }

// Each seed is a test of its own, so that they run side by side.
struct AnyEndOfTheFirstChapter : EndOfTheFirstChapter, testing::WithParamInterface<unsigned> {};

TEST_P(AnyEndOfTheFirstChapter, CanBeReached) { playAtRandom(play, kLast, GetParam()); }

INSTANTIATE_TEST_SUITE_P(Seeds, AnyEndOfTheFirstChapter, testing::Values(1u, 2u, 3u));

}  // namespace
}  // namespace game
