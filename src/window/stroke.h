// One thing that is put on a sheet, and where.
#pragma once

#include <array>
#include <optional>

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
  bool isAskew() const;                                 // neither upright nor turned by quarters
  // Where an area of another one lies in this one, if both lean alike.
  std::optional<Rect> from(const Space& other, const Rect& area) const;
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
  unsigned long content = 0;  // what the texture shows: when it has gone, another one may get its address
  friend bool operator==(const Stroke&, const Stroke&) = default;
};

// Draws a picture, or a colour, that may lean.
void slant(SDL_Renderer* renderer, SDL_Texture* texture, const Rect& to, const Space& space, SDL_Color paint,
           const Rect& from);

}  // namespace window
