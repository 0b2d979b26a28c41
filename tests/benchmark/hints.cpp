// What a press of the hint button may cost.
#include <benchmark/benchmark.h>

#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/hints/hint_effect.h"
#include "playing/playing.h"

namespace game {
namespace {

void longStory(Game& game, const std::string&) {
  game.level = {.name = "test", .type = "std", .startRoom = "rm_r0"};
  for (int room = 0; room < 25; ++room) {
    RoomRows rows{.name = "r" + std::to_string(room)};
    for (int zone = 0; zone < 6; ++zone) {
      ZoneRows place{.name = rows.name + "z" + std::to_string(zone)};
      for (int step = 0; step < 5; ++step) {
        place.steps.push_back(get(place.name + "s" + std::to_string(step)));
        game.level.progress_names.push_back(place.steps.back().event);
      }
      rows.zones.push_back(place);
    }
    game.level.modules.push_back(game::room(rows));
  }
  LevelLoad(game);
}

void HintRequest(benchmark::State& state) {
  SaveFolder saves;
  Playing play(longStory, saves.path);
  Game& game = play.game();
  // With everything done, the whole story is walked for a step that is still to do.
  const bool done = state.range(0) == 1;
  if (done)
    for (auto& [event, entry] : game.player.record.current().events) entry.done = 1;
  for (auto _ : state) {
    game.bus.send(message::kHint, {{"hint_state", true}});
    state.PauseTiming();
    game.hintEffect->DeleteHintFx();
    game.stage.remove("tmr_hint_click");
    play.engine.tick(0.001);
    state.ResumeTiming();
  }
  state.SetLabel(done ? "nothing left of 750 steps; less than 200 us" : "750 steps; less than 200 us");
}
BENCHMARK(HintRequest)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
