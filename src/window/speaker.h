// Plays what the engine says is sounding. The engine keeps the list and the clock; what this adds to it
// is how long each file really is.
#pragma once

#include <map>
#include <string>

#include "engine/engine.h"
#include "window/sdl.h"

namespace window {

class Speaker {
 public:
  explicit Speaker(engine::Engine& engine);
  ~Speaker();
  Speaker(const Speaker&) = delete;

  void follow(bool silent);

 private:
  Mix_Chunk* load(const std::string& path);

  engine::Engine& engine_;
  std::map<std::string, Chunk> files_;
  std::map<unsigned long, int> channels_;  // by the sound's id; -1 for what has no file
};

}  // namespace window
