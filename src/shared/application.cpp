#include "shared/application.h"

#include "shared/game_mode.h"

namespace game {

Application::Application(engine::Engine& platform, std::map<std::string, LevelDriver> levels, std::string first)
    : player(platform), platform_(platform), levels_(std::move(levels)), first_(std::move(first)) {
  platform.onStart = [this](const engine::Start& start) { Start(start); };
  closing_ = platform.bus.on(engine::message::kClosing, [this](const Value&) {
    if (game_) ApplicationClose(*game_);
  });
}

void Application::Start(const engine::Start& start) {
  platform_.texts.load(platform_.folders.assets / "strings.txt", platform_.log);
  platform_.texts.load(platform_.folders.assets / "strings_ce.txt", platform_.log);
  game_.reset();
  const auto driver = levels_.find(start.level.empty() ? first_ : start.level);
  if (driver == levels_.end()) return platform_.log.line("ERROR: there is no level " + start.level);
  game_ = std::make_unique<Game>(platform_, player);
  game_->random.seed(seed_());
  driver->second(*game_, start.parameter);
}

}  // namespace game
