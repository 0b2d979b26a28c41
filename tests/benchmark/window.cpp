// What a frame costs where SDL draws without a graphics card, and how long a place is incomplete at its first sight. At
// 30 frames a second a frame has 33 ms. Its time is that of the game's own thread, so a busy machine doesn't disturb
// it; but it does disturb those who paint beside the game.
#include "window/painter.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>
#include <iomanip>
#include <sstream>
#include <thread>

#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/gates.h"
#include "game/services/cut_scenes.h"
#include "game/steps/steps.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

struct Longest {
  void hear(double taken, const std::string& place) {
    if (taken > time) time = taken, where = place;
  }
  double time = 0;
  std::string where;
};

// Every place has been entered before, so no film and no letter lies over it.
struct Entered : SaveFolder {
  Entered() {
    Playing before(StartMainGame, path);
    for (const std::string& event : before.game().level.progress_names)
      if (event.starts_with("opn_")) {
        ProgressEntry& entry = before.game().player.record.current().events[event];
        entry.start = entry.done = 1;
      }
    before.game().player.Save();
  }
};

struct Seen {
  explicit Seen(const std::filesystem::path& portfolio = {})
      : painter(renderer.get(), play.engine, std::make_unique<window::Studio>(portfolio)) {
    for (int i = 0; i < 60; ++i) frame();  // a window that has just been opened is still getting its memory
  }

  double frame(double passes = 1.0 / 60) {
    const auto now = [] {
      timespec time{};
      clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
      return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double before = now();
    play.engine.tick(passes);
    painter.draw(1366, 768);
    return now() - before;
  }

  // At least until all is there; who waits for something does so as long as a player would.
  void look(const std::string& place, const std::function<bool()>& enough, double passes = 1.0 / 60) {
    using Clock = std::chrono::steady_clock;
    std::optional<Clock::time_point> since;
    while (since || !enough()) {
      const Clock::time_point begun = Clock::now();
      longest.hear(frame(passes), place);
      if (painter.isComplete()) {
        since.reset();
        continue;
      }
      if (!since) since = begun;
      std::this_thread::sleep_until(begun + std::chrono::microseconds(16667));
      incomplete.hear(std::chrono::duration<double, std::milli>(Clock::now() - *since).count(), place);
    }
  }
  void look(const std::string& place, int frames) {
    look(place, [&] { return frames-- <= 0; });
  }

  void report(benchmark::State& state) const {
    std::ostringstream told;
    told << std::fixed << std::setprecision(1) << "the longest frame takes " << longest.time << " ms, in "
         << longest.where << "; less than 33 ms; incomplete for " << incomplete.time << " ms, in " << incomplete.where
         << "; less than 333 ms";
    state.SetLabel(told.str());
  }

  Entered saves;
  Playing play{StartMainGame, saves.path};
  Game& game = play.game();
  const window::Surface sheet = window::emptySurface(1, 1);
  const window::Renderer renderer{SDL_CreateSoftwareRenderer(sheet.get())};
  window::Painter painter;
  Longest longest, incomplete;
};

void AllPlaces(benchmark::State& state) {
  static const SaveFolder portfolio;
  Seen seen(portfolio.path);
  Game& game = seen.game;
  Names rooms;
  const std::function<void(const std::string&)> find = [&](const std::string& parent) {
    for (const std::string& name : game.stage.children(parent))
      if (isRoom(name) || isMiniGame(name) || isHiddenObjectScene(name)) rooms.push_back(name);
      else find(name);
  };
  find(std::string(Stage::kRooms));
  for (auto _ : state)
    for (const std::string& room : rooms) {
      game.navigation->GotoRoom(room);
      seen.look(room, 60);
      for (const std::string& gate : game.stage.children(room)) {
        const std::string zone = gateTarget(gate);
        if (!isZone(zone)) continue;
        game.navigation->GotoSubRoom(zone);
        seen.look(zone, 40);
        game.navigation->CloseSubRoom();
        seen.look(zone, 20);
      }
    }
  seen.report(state);
}
BENCHMARK(AllPlaces)->Unit(benchmark::kSecond)->Iterations(1)->Name("AllPlaces/OnTheFirstEvening");
BENCHMARK(AllPlaces)->Unit(benchmark::kSecond)->Iterations(1)->Name("AllPlaces/OnTheSecond");

void AllFilms(benchmark::State& state) {
  Seen seen;
  for (auto _ : state)
    for (const auto& [event, row] : seen.game.steps->rows()) {
      const auto& film = row.step.filmed;
      if (!film) continue;
      bool over = false;
      seen.game.cutScenes->Start(*film, [&] { over = true; });
      seen.look(
          film->video, [&] { return over; }, 0.1);
    }
  seen.report(state);
}
BENCHMARK(AllFilms)->Unit(benchmark::kSecond)->Iterations(1);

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
