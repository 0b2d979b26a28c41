// What a frame costs where SDL draws without a graphics card. At 30 frames a second it has 33 ms. The time is that of
// the game's own thread, so a busy machine doesn't disturb it.
#include "window/painter.h"

#include <benchmark/benchmark.h>

#include <ctime>

#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/gates.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

struct Seen {
  double frame() {
    const auto now = [] {
      timespec time{};
      clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
      return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double before = now();
    play.engine.tick(1.0 / 60);
    painter.draw(1366, 768);
    return now() - before;
  }

  SaveFolder saves;
  Playing play{StartMainGame, saves.path};
  const window::Surface sheet = window::emptySurface(1, 1);
  const window::Renderer renderer{SDL_CreateSoftwareRenderer(sheet.get())};
  window::Painter painter{renderer.get(), play.engine, true};
};

void AllPlaces(benchmark::State& state) {
  Seen seen;
  Game& game = seen.play.game();
  double longest = 0;
  std::string where;
  const auto look = [&](const std::string& place, int frames) {
    for (int i = 0; i < frames; ++i)
      if (const double taken = seen.frame(); taken > longest) longest = taken, where = place;
  };
  Names rooms;
  const std::function<void(const std::string&)> find = [&](const std::string& parent) {
    for (const std::string& name : game.stage.children(parent))
      if (isRoom(name) || isMiniGame(name) || isHiddenObjectScene(name)) rooms.push_back(name);
      else find(name);
  };
  find(std::string(Stage::kRooms));
  for (int i = 0; i < 60; ++i) seen.frame();  // a window that has just been opened is still getting its memory
  for (auto _ : state)
    for (const std::string& room : rooms) {
      game.navigation->GotoRoom(room);
      look(room, 120);
      for (const std::string& gate : game.stage.children(room)) {
        const std::string zone = gateTarget(gate);
        if (!isZone(zone)) continue;
        game.navigation->GotoSubRoom(zone);
        look(zone, 60);
        game.navigation->CloseSubRoom();
        look(zone, 60);
      }
    }
  char label[200];
  std::snprintf(label, sizeof label, "%zu rooms; the longest frame takes %.1f ms, in %s; less than 33 ms", rooms.size(),
                longest, where.c_str());
  state.SetLabel(label);
}
BENCHMARK(AllPlaces)->Unit(benchmark::kSecond)->Iterations(1);

void Newsstand(benchmark::State& state) {
  Seen seen;
  seen.play.game().navigation->GotoRoom("ho_newsstand");
  for (int i = 0; i < 300; ++i) seen.frame();
  for (auto _ : state) state.SetIterationTime(seen.frame() / 1e3);
  state.SetLabel("less than 16 ms");
}
BENCHMARK(Newsstand)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(100);

}  // namespace
}  // namespace game
