// The beginning of the main game.
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

const Names kLast{"clk_streetgate", "get_portraitpart1", "get_portraitpart2", "use_keyfavn"};

TEST(Beginning, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  playByHints(play, kLast);
}

TEST(Beginning, CanBePlayedInAnyOrder) {
  for (const unsigned seed : {1u, 2u, 3u}) {
    SaveFolder saves;
    Playing play(StartMainGame, saves.path);
    playAtRandom(play, kLast, seed);
    if (HasFailure()) return;
  }
}

TEST(FirstChapter, CanBePlayedByAFingerThatMisses) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path, {.platform = "android"});
  playByFinger(play, {"clk_outro1"});
}

}  // namespace
}  // namespace game
