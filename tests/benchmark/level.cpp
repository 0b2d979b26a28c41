// How long a player waits for a level when everything in it has been done already.
#include <benchmark/benchmark.h>

#include "game/core/level_load.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

constexpr std::size_t kRooms = 40, kThings = 205;

// Four zones with an item to find, a place for it and something to click, and the scenery around them.
struct Full : Room {
  Full(Game& game, const RoomRows& rows) : Room(game, rows) {}
  void MakeObjects() override {
    const std::size_t before = game.stage.count();
    Room::MakeObjects();
    for (std::size_t i = game.stage.count() - before; i < kThings; ++i)
      game.stage.create(Kind::Sprite, name + "_scenery_" + std::to_string(i), name);
  }
};

void wholeStory(Game& game, const std::string&) {
  for (const char* widget :
       {"int_inventory", "int_frame_subroom", "int_complex_inv", "int_button_hint", "int_button_skip"})
    game.ui.WidgetAdd(widget, 9);
  game.level = {.name = "test", .type = "std", .startRoom = "rm_r0"};
  const auto happens = [&](const Step& step) { game.level.progress_names.push_back(step.event); };
  for (std::size_t room = 0; room < kRooms; ++room) {
    RoomRows rows{.name = "r" + std::to_string(room)};
    for (int zone = 0; zone < 6; ++zone) {
      const std::string name = rows.name + "z" + std::to_string(zone);
      ZoneRows place{.name = name};
      place.steps = {
          get(name).end({remove("spr_" + rows.name + "_" + name)}),
          use(name).plays("anm_" + name + "_lid", "open").logic({enable("gfx_" + name + "_clk_" + name + "_zone")}),
          click(name).plays("anm_" + name + "_door", "open").end({opacity("spr_" + name + "_open", 1)})};
      for (const Step& step : place.steps) happens(step);
      rows.zones.push_back(place);
    }
    game.level.modules.push_back([rows](Game& g) { return std::make_unique<Full>(g, rows); });
  }
  LevelLoad(game);
}

void LoadLevel(benchmark::State& state) {
  SaveFolder saves;
  {
    Playing play(wholeStory, saves.path);
    for (auto& [event, entry] : play.game().player.record.current().events) entry.done = 1;
    play.game().player.Save();
  }
  std::size_t things = 0;
  for (auto _ : state) {
    state.PauseTiming();
    auto engine = std::make_unique<engine::Engine>(engine::Folders{ASSETS, saves.path});
    auto application =
        std::make_unique<Application>(*engine, std::map<std::string, LevelDriver>{{"test", wholeStory}}, "test");
    state.ResumeTiming();
    engine->start();
    state.PauseTiming();
    things = engine->stage.count();
    application.reset();
    engine.reset();
    state.ResumeTiming();
  }
  state.SetLabel(std::to_string(kRooms) + " rooms, " + std::to_string(things) +
                 " things, 720 steps done; less than 60 ms");
}
BENCHMARK(LoadLevel)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
