// How long the whole main game takes somebody who follows the hints and never waits, with a save and a load after
// every step.
#include <benchmark/benchmark.h>

#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

void PlayMainGame(benchmark::State& state) {
  for (auto _ : state) {
    SaveFolder saves;
    Playing play(StartMainGame, saves.path);
    playByHints(play, {"clk_outro3"});
  }
}
BENCHMARK(PlayMainGame)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace game
