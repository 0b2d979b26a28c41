// The frame buffer, which the painter draws on: a picture as large as the window.
//
// Without a graphics card every point costs time. So the strokes of a frame are gathered first, and what is as it was
// in the frame before is not painted again.
#pragma once

#include <filesystem>
#include <vector>

#include "window/prints.h"
#include "window/sdl.h"
#include "window/stroke.h"

namespace window {

class Sheet {
 public:
  Sheet(SDL_Renderer* renderer, Prints& prints);

  void fit(int width, int height);
  SDL_Texture* paint();                               // the strokes, which are gone then
  void startOver() { settledTo_ = 0; }                // nothing is left of what was painted before
  bool save(const std::filesystem::path& png) const;  // what was painted last

  int width() const { return width_; }
  int height() const { return height_; }
  unsigned long changes() const { return changes_; }  // how often paint() gave another picture than before

  std::vector<Stroke> strokes;  // of this frame, from back to front

 private:
  Texture ground() const;
  void put(const Stroke& stroke);
  void countFades(const Stroke& stroke);

  SDL_Renderer* const renderer_;
  const bool hasCard_;
  Prints& prints_;
  int width_ = 0, height_ = 0;
  unsigned long changes_ = 0;
  Texture frame_;
  std::vector<Stroke> before_;
  Texture settled_;            // the first strokes, which have stayed the same
  std::size_t settledTo_ = 0;  // how many they are
  // What lay behind the subtrees that fade as one, in the order in which they begin. So it is still there when the next
  // frame begins with the same strokes, and one that changes nothing but how far it has faded isn't painted again.
  std::vector<Texture> behind_;
  std::size_t kept_ = 0;             // how many have begun
  std::vector<std::size_t> fading_;  // those that haven't ended, from the outermost
};

}  // namespace window
