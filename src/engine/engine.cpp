#include "engine/engine.h"

#include <utility>

#include "engine/scene_file.h"

namespace engine {

Engine::Engine(Folders where, Config about)
    : folders(std::move(where)), config(std::move(about)), profiles(folders.saves), settings(folders.saves) {
  calls.onFailure = [this](const std::string& error) {
    log.line("ERROR: " + error);
    bus.send(message::kScriptError, {{"error", error}});
  };
  isLoading_ = bus.answer(message::kLoading, [this](const Value&) { return loading_; });
  stage.measureText = [this](const Object& object) { return roughSize(texts.shown(object), object.style); };
  stage.measurePicture = [this](const std::string& picture) { return pictureSize(folders.assets / (picture + ".png")); };
}

void Engine::begin(const Start& start) {
  loading_ = true;
  calls([&] { onStart(start); });
  loading_ = false;
}

void Engine::switchLevel(Start start) {
  calls.afterwards([this, start = std::move(start)] {
    motion.clear();
    input.clear();
    stage.clear();
    begin(start);
  });
}

void Engine::pauseLevel(bool on) {
  stage.pauseLevel(on);
  bus.send(message::kLevelPause, {{"pause", on ? 1 : 0}});
}

void Engine::tick(double seconds) {
  motion.tick(seconds);
  sound.tick(seconds);
  input.refresh();
  stage.bury();
}

}  // namespace engine
