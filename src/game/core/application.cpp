#include "game/core/application.h"

#include "game/core/game_mode.h"
#include "game/core/title.h"
#include "game/interface/dialogs/text_dialog.h"

namespace game {

namespace {

// Android may fetch the pictures apart from the game. It starts the game again once they are there.
bool awaitsPictures(engine::Engine& platform) {
  const std::string cover = "spr_common_loading", state = platform.device.expansionFiles;
  platform.stage.remove(cover);
  if (platform.config.platform != "android" || (state != "download" && state != "error")) return false;
  Object& loading = platform.stage.create(Kind::Sprite, cover, Stage::kRooms);
  loading.look = "black";
  loading.label = platform.texts.text("str_loading_" + state);
  loading.fill(kWholeField);
  loading.input = true;
  platform.display.multitouch = platform.display.zoomAllowed = false;
  return true;
}

// Whoever is sent a log sees first what wrote it.
void introduce(engine::Engine& platform) {
  const engine::Config& config = platform.config;
  const std::string frame(92, '*');
  std::string kind = config.collectorsEdition ? "COLLECTORS " : "";
  if (config.cheatBuild) kind += "CHEATER ";
  platform.log.line(frame + "\nProject < " + platform.texts.text(titleOf(config)) + " > version: " + config.version +
                    " ( " + (kind.empty() ? "NONE " : kind) + ").\n" + frame);
}

}  // namespace

Application::Application(engine::Engine& platform, std::map<std::string, LevelDriver> levels, std::string first)
    : player(platform), platform_(platform), levels_(std::move(levels)), first_(std::move(first)) {
  platform.texts.forFingers = platform.config.onDevice();
  for (const char* table : {"strings.txt", "strings_ce.txt"})
    platform.texts.load(platform.folders.assets / table, platform.log);
  platform.drawings.load(platform.folders.assets / "drawings.txt", platform.log);
  platform.onStart = [this](const engine::Start& start) { begin(start); };
  platform.hasLevel = [this](const std::string& level) { return levels_.contains(level); };
  platform.onTick = [this](double seconds) { player.Tick(seconds); };
  // Time stands still while the player is away, and a phone may end the game without another word.
  away_ = platform.bus.on(engine::message::kPaused, [this](const Value&) {
    if (!platform_.config.onDevice()) return void(player.Save());
    if (game_) ApplicationClose(*game_);
    player.SaveNow();
  });
  closing_ = platform.bus.on(engine::message::kClosing, [this](const Value&) {
    // The last save has to be on the disk before the game ends.
    const bool inWindow = std::exchange(player.background, false);
    if (game_) ApplicationClose(*game_);
    if (inWindow) platform_.saveSettings();  // also those of a dialog that is still open
  });
}

void Application::begin(const engine::Start& start) {
  if (!game_) introduce(platform_);
  beside_.reset();
  game_.reset();
  if (awaitsPictures(platform_)) return;
  const std::string& level = start.level.empty() ? first_ : start.level;
  game_ = std::make_unique<Game>(platform_, player);
  game_->random.seed(seed_());
  try {
    levels_.at(level)(*game_, start.parameter);
  } catch (...) {  // the engine reports it, and nobody can play half a level
    if (level != "menu") {
      platform_.switchLevel({"menu", "game"});
      platform_.calls.afterwards([this] { game_->ui.text->Show("str_level_broken"); });
    }
    throw;
  }
  if (companion) beside_ = companion(*game_);
}

}  // namespace game
