// Plays what the engine says is sounding. The engine keeps the list and the clock; what this adds to it
// is how long each sound really is.
//
// A sound that has no file is sketched from its name. Files and sketches are mixed in one place, where every
// change of loudness is a short slope and the sum stays below full scale: so nothing clicks, however it is stopped.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "engine/engine.h"
#include "window/sdl.h"
#include "window/sounds/hall.h"

namespace window {

class Speaker {
 public:
  using Source = std::function<void(float* stereo, int frames)>;

  explicit Speaker(engine::Engine& engine);
  ~Speaker();
  Speaker(const Speaker&) = delete;

  void open();  // the machine's own device, which then asks for all that is to be heard; again, if it has gone
  void follow(bool silent);
  void write(float* stereo, int frames);                                                // what is heard next
  bool record(const std::string& path, int seconds, const std::filesystem::path& wav);  // whatever is heard meanwhile

 private:
  void close();

  struct Part {
    Source play;
    bool endless = false;
    double hall = 0;
    bool behind = false;  // what is done and said: music and ambience
    double loudness = 0, wanted = 0;
    bool over = false;
  };

  Part begin(const engine::Playing& sound);
  double loudness(const engine::Playing& sound, bool endless) const;

  engine::Engine& engine_;
  const engine::Subscription recordings_;
  std::map<unsigned long, Part> parts_, added_;  // by the sound's id; the latter aren't heard yet
  std::timed_mutex mutex_;                       // the device has a thread of its own
  Hall hall_;
  SDL_AudioDeviceID device_ = 0;
};

}  // namespace window
