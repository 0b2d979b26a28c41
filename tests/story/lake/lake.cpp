// The third chapter, from the silver lake to the credits.
#include "playing/players.h"
#include "story/beginning.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(Lake, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  beginAt(saves, "rm_silverlake", "opn_silverlake");
  Playing play(StartMainGame, saves.path);
  playByHints(play, {"clk_outro3"});
}

class LakeAtRandom : public testing::TestWithParam<unsigned> {};

TEST_P(LakeAtRandom, HasNoDeadEnd) {
  SaveFolder saves;
  beginAt(saves, "rm_silverlake", "opn_silverlake");
  Playing play(StartMainGame, saves.path);
  playAtRandom(play, {"clk_outro3"}, GetParam());
}

INSTANTIATE_TEST_SUITE_P(Seeds, LakeAtRandom, testing::Values(1, 2, 3));

}  // namespace
}  // namespace game
