// What the painter draws on: a picture as large as the window.
//
// Without a graphics card every point costs time. So the strokes of a frame are gathered first, and what is as it was
// in the frame before is not painted again.
#pragma once

#include <array>
#include <filesystem>
#include <vector>

#include "engine/object.h"
#include "window/letters.h"
#include "window/sdl.h"

namespace window {

// An object's space as seen from the picture: x and y are what a step to the right and one down come to.
struct Space {
  Point x{1, 0}, y{0, 1}, origin;
  Point operator()(Point p) const { return {origin.x + x.x * p.x + y.x * p.y, origin.y + x.y * p.x + y.y * p.y}; }
  Space of(const engine::Object& object) const;
  std::array<Point, 2> around(const Rect& area) const;  // the corners of the upright box that holds it
  friend bool operator==(const Space&, const Space&) = default;
};

struct Stroke {
  enum class What { Quad, Keep, Return } what = What::Quad;  // the others: what a subtree fades over
  SDL_Texture* texture = nullptr;
  Rect to, from;
  Space space;
  std::array<Uint8, 4> paint{};
  std::array<int, 4> clip{};
  SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
  friend bool operator==(const Stroke&, const Stroke&) = default;
};

class Sheet {
 public:
  explicit Sheet(SDL_Renderer* renderer);

  void fit(int width, int height);
  SDL_Texture* paint();                               // the strokes, which are gone then
  void startOver() { settledTo_ = 0; }                // a card may lose what was painted on it
  bool save(const std::filesystem::path& png) const;  // what was painted last

  int width() const { return width_; }
  int height() const { return height_; }
  bool hasCard() const { return !software_; }

  std::vector<Stroke> strokes;  // of this frame, from back to front

 private:
  // It takes long to draw a picture that leans, so one that stands still is kept as it is seen.
  struct Print {
    Stroke of;
    Texture texture;
    SDL_Rect at;
    unsigned long used;
  };

  Texture target(int width, int height) const;
  void put(const Stroke& stroke, bool still);
  void countFades(const Stroke& stroke);
  const Print* printOf(const Stroke& stroke, bool still);
  void slanted(SDL_Texture* texture, const Rect& to, const Space& space, SDL_Color paint, const Rect& from);

  SDL_Renderer* const renderer_;
  bool software_ = false;
  int width_ = 0, height_ = 0;
  unsigned long frames_ = 0;
  Texture frame_;
  std::vector<Stroke> before_;
  Texture settled_;            // the first strokes, which have stayed the same
  std::size_t settledTo_ = 0;  // how many they are
  std::vector<Print> prints_;
  // What lay behind the subtrees that fade as one, in the order in which they begin. So it is still there when the next
  // frame begins with the same strokes, and one that changes nothing but how far it has faded isn't painted again.
  std::vector<Texture> behind_;
  std::size_t kept_ = 0;              // how many have begun
  std::vector<std::size_t> fading_;  // those that haven't ended, from the outermost
};

}  // namespace window
