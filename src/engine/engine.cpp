#include "engine/engine.h"

#include <unordered_map>
#include <utility>

#include "engine/developer.h"
#include "engine/scene_file.h"

namespace engine {

Engine::Engine(Folders where, Config about)
    : folders(std::move(where)),
      config(std::move(about)),
      profiles(folders.saves, texts),
      settings(folders.saves, texts) {
  calls.onFailure = [this, reporting = false](const std::string& error) mutable {
    log.line("ERROR: " + error);
    // Whoever hears of failures may fail as well.
    if (std::exchange(reporting, true)) return;
    bus.send(message::kScriptError, {{"error", error}});
    reporting = false;
  };
  isLoading_ = bus.answer(message::kLoading, [this](const Value&) { return loading_; });
  stage.measureText = [this](const Object& object) { return roughSize(texts.shown(object), object.style); };
  // Every press asks for the sizes of all that lies around, so no file is opened twice.
  stage.measurePicture = [this, known = std::unordered_map<std::string, Point>()](const std::string& picture) mutable {
    const auto [size, isNew] = known.try_emplace(picture);
    if (isNew) size->second = pictureSize(folders.assets / (picture + ".png"));
    return size->second;
  };
}

void Engine::begin(const Start& start) {
  loading_ = true;
  fitField();
  calls([&] { onStart(start); });
  wide_ = display.wideScreen;
  loading_ = false;
}

// What lies beside the field can't be seen, so it can't be pressed either.
void Engine::fitField() { stage[Stage::kRoot].clip = {display.left(), 0, display.width(), display.kHeight}; }

void Engine::switchLevel(Start start) {
  if (hasLevel && !hasLevel(start.level)) return log.line("ERROR: there is no level " + start.level);
  calls.afterwards([this, start = std::move(start)] {
    motion.clear();
    input.clear();
    stage.clear();
    begin(start);
  });
}

void Engine::loadSettings() {
  const Settings stored = settings.load();
  sound.volumes = stored.volumes;
  display.gamma = stored.gamma;
  display.fullScreen = stored.fullScreen;
  display.wideScreen = stored.wideScreen;
  display.systemCursor = stored.systemCursor;
  display.performanceMode = stored.performanceMode;
}

bool Engine::saveSettings() {
  return settings.save({sound.volumes, display.gamma, display.fullScreen, display.wideScreen, display.systemCursor,
                        display.performanceMode});
}

void Engine::pauseLevel(bool on) {
  stage.pauseLevel(on);
  bus.send(message::kLevelPause, {{"pause", on ? 1 : 0}});
}

void Engine::tick(double seconds) {
  if (std::exchange(wide_, display.wideScreen) != display.wideScreen) {
    fitField();
    bus.send(message::kScreenUpdate);
    bus.send(message::kScreenMode, {{"fullscreen", false}, {"widescreen", true}});
  }
  const Value pace = bus.ask(message::kPace);
  if (pace.is_number()) seconds *= pace.get<double>();
  motion.tick(seconds);
  sound.tick(seconds);
  input.tick(seconds);
  if (onTick) calls([&] { onTick(seconds); });
}

}  // namespace engine
