// A cache of pictures that lean, as they are seen.
//
// Without a graphics card it takes long to draw them, and their edges are ragged. So one that stands still is drawn
// once and with care, and from then on it is only copied.
#pragma once

#include <vector>

#include "window/sdl.h"
#include "window/stroke.h"

namespace window {

class Prints {
 public:
  // Who is in a hurry makes only a few in each frame.
  Prints(SDL_Renderer* renderer, bool hurried);

  void beginFrame();
  bool settle(const Stroke& stroke);  // false as long as it has to wait for its print

  struct Print {
    Stroke of;
    Texture texture;
    SDL_Rect at;
    unsigned long used;
  };
  const Print* find(const Stroke& stroke);

 private:
  bool wants(const Stroke& stroke) const;
  Texture sheet(int width, int height) const;

  SDL_Renderer* const renderer_;
  const bool hasCard_;
  const int atOnce_;
  int made_ = 0;  // in this frame
  unsigned long frames_ = 0;
  std::vector<Print> prints_;
};

}  // namespace window
