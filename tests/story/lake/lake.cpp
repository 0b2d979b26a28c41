// The third chapter, from the silver lake to the credits.
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(Lake, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt("opn_silverlake");
  playByHints(play, {"clk_outro3"});
}

class LakeAtRandom : public testing::TestWithParam<unsigned> {};

TEST_P(LakeAtRandom, HasNoDeadEnd) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt("opn_silverlake");
  playAtRandom(play, {"clk_outro3"}, GetParam());
}

INSTANTIATE_TEST_SUITE_P(Seeds, LakeAtRandom, testing::Values(1, 2, 3));

}  // namespace
}  // namespace game
