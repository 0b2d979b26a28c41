// The first chapter from Long Street to its last video.
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

const Names kLast{"clk_outro1"};

// The first start begins at that step, and every later one goes on from the save.
LevelDriver from(const std::string& step) {
  return [step, first = std::make_shared<bool>(true)](Game& game, const std::string&) {
    StartMainGame(game, std::exchange(*first, false) ? step : "");
  };
}

TEST(EndOfTheFirstChapter, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(from("opn_street"), saves.path);
  playByHints(play, kLast);
}

TEST(EndOfTheFirstChapter, CanBePlayedInAnyOrder) {
  for (const unsigned seed : {1u, 2u, 3u}) {
    SaveFolder saves;
    Playing play(from("opn_street"), saves.path);
    playAtRandom(play, kLast, seed);
    if (HasFailure()) return;
  }
}

}  // namespace
}  // namespace game
