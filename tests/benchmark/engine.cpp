// What the engine may cost. At 60 frames a second everything together has 16 ms, and most of that is the
// picture's.
#include "engine/engine.h"

#include <benchmark/benchmark.h>

#include <fstream>

#include "engine/scene_file.h"

namespace engine {
namespace {

// A level of 20 rooms with 500 things each, one of them on screen.
struct Level {
  Level() {
    Stage& stage = engine.stage;
    stage.create(Kind::Group, "parked", Stage::kRooms).visible = false;
    for (int room = 0; room < 20; ++room) {
      const std::string name = "room" + std::to_string(room);
      stage.create(Kind::Group, name, room == 0 ? Stage::kRooms : "parked");
      for (int i = 0; i < 500; ++i) {
        Object& thing = stage.create(Kind::Sprite, name + "_" + std::to_string(i), name);
        thing.picture = "picture" + std::to_string(i % 50);
        if (i % 2) thing.inputArea = {-20, -20, 40, 40};
        thing.x = i * 2;
        thing.y = 100;
        thing.angle = i * 0.01;
        thing.input = true;
      }
    }
  }

  Engine engine{Folders{"no assets", "no saves"}};
};

void Tick(benchmark::State& state) {
  Level level;
  for (int i = 0; i < 500; ++i) {
    const std::string thing = "room0_" + std::to_string(i);
    level.engine.motion.loop(thing, Channel::Position, {{0, Even, 0, 100}, {1, Both, 900, 100}, {2, Both, 0, 100}});
    level.engine.motion.loop(thing, Channel::Opacity, {{0, Even, 0}, {1, SlowDown, 1}, {2, SpeedUp, 0}});
  }
  for (auto _ : state) level.engine.tick(1.0 / 60);
  state.SetLabel("1,000 tracks; less than 0.5 ms");
}
BENCHMARK(Tick)->Unit(benchmark::kMillisecond);

void StartTracks(benchmark::State& state) {
  Level level;
  for (auto _ : state)
    for (int i = 0; i < 10000; ++i)
      level.engine.motion.animate("room" + std::to_string(i / 500) + "_" + std::to_string(i % 500), Channel::X,
                                  {{0, Even, 0}, {1, Even, 9}});
  state.SetLabel("10,000 tracks; less than 10 ms");
}
BENCHMARK(StartTracks)->Unit(benchmark::kMillisecond)->Iterations(1);

void HitTest(benchmark::State& state) {
  // Where nothing lies, everything has to be asked.
  const Level level;
  for (auto _ : state) benchmark::DoNotOptimize(level.engine.stage.under({500, 700}));
  state.SetLabel("500 things; less than 20 us");
}
BENCHMARK(HitTest)->Unit(benchmark::kMicrosecond);

void LoadScene(benchmark::State& state) {
  const auto file = std::filesystem::temp_directory_path() / "benchmark_scene.xml";
  std::ofstream stream(file);
  stream << "<scene>\n";
  for (int room = 0; room < 10; ++room) {
    stream << "<group name='room" << room << "'>\n";
    for (int i = 0; i < 499; ++i)
      stream << "  <sprite name='spr_room" << room << "_thing_" << i << "' x='" << i
             << ".5' y='220' width='60' height='140'"
             << " picture='levels/room/thing_" << i
             << "' area='-30 -70 60 140' input='true' press='room.get_thing'/>\n";
    stream << "</group>\n";
  }
  stream << "</scene>\n";
  stream.close();
  Log log;
  for (auto _ : state) {
    Stage stage;
    for (int room = 0; room < 10; ++room) stage.create(Kind::Group, "room" + std::to_string(room));
    loadScene(
        file, stage, [](std::string_view) { return Handler([] {}); }, log);
    if (stage.count() < 5000 || !log.lines().empty()) state.SkipWithError("the scene was not loaded");
  }
  std::filesystem::remove(file);
  state.SetLabel("5,000 things; less than 30 ms");
}
BENCHMARK(LoadScene)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
