#include "window/stroke.h"

#include <algorithm>
#include <cmath>

namespace window {

namespace {

// Without a graphics card SDL multiplies four times the pixels that a picture covers by its size, in numbers of 32
// bits. If that is too much, it reads far beyond the picture.
constexpr double kMostAtOnce = 5e8;

constexpr double kStraight = 1e-6;  // as far as numbers can be

Point cornerOf(const Rect& rect, int corner) {
  return {rect.left + (corner % 2 ? rect.width : 0), rect.top + (corner / 2 ? rect.height : 0)};
}

Rect quarterOf(const Rect& rect, int corner) {
  const double width = rect.width / 2, height = rect.height / 2;
  return {rect.left + (corner % 2 ? width : 0), rect.top + (corner / 2 ? height : 0), width, height};
}

}  // namespace

Space Space::of(const engine::Object& object) const {
  const double c = std::cos(object.angle), s = std::sin(object.angle);
  const auto step = [&](double dx, double dy) { return Point{x.x * dx + y.x * dy, x.y * dx + y.y * dy}; };
  return {step(c * object.scaleX, -s * object.scaleX), step(s * object.scaleY, c * object.scaleY),
          (*this)({object.x, object.y})};
}

std::array<Point, 2> Space::around(const Rect& area) const {
  Point low{1e9, 1e9}, high{-1e9, -1e9};
  for (int i = 0; i < 4; ++i) {
    const Point p = (*this)(cornerOf(area, i));
    low = {std::min(low.x, p.x), std::min(low.y, p.y)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y)};
  }
  return {low, high};
}

bool Space::isAskew() const { return std::abs(x.x * x.y) > kStraight; }

std::optional<Rect> Space::from(const Space& other, const Rect& area) const {
  const double turns = x.x * y.y - x.y * y.x;
  if (turns == 0 || std::abs(x.x * other.x.y - x.y * other.x.x) > kStraight) return {};
  const auto here = [&](Point p) {
    const Point far{other(p).x - origin.x, other(p).y - origin.y};
    return Point{(far.x * y.y - far.y * y.x) / turns, (far.y * x.x - far.x * x.y) / turns};
  };
  const Point one = here(cornerOf(area, 0)), opposite = here(cornerOf(area, 3));
  return Rect{std::min(one.x, opposite.x), std::min(one.y, opposite.y), std::abs(opposite.x - one.x),
              std::abs(opposite.y - one.y)};
}

void slant(SDL_Renderer* renderer, SDL_Texture* texture, const Rect& to, const Space& space, SDL_Color paint,
           const Rect& from) {
  int width = 0, height = 0;
  if (texture) {
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
  }
  const double covered = to.width * to.height * std::abs(space.x.x * space.y.y - space.x.y * space.y.x);
  if (covered * std::max(width, height) > kMostAtOnce) {
    for (int i = 0; i < 4; ++i) slant(renderer, texture, quarterOf(to, i), space, paint, quarterOf(from, i));
    return;
  }
  std::array<SDL_Vertex, 4> corners;
  for (int i = 0; i < 4; ++i) {
    const Point at = space(cornerOf(to, i)), shown = cornerOf(from, i);
    corners[static_cast<std::size_t>(i)] = {{static_cast<float>(at.x), static_cast<float>(at.y)},
                                            paint,
                                            {static_cast<float>(shown.x), static_cast<float>(shown.y)}};
  }
  // Without a graphics card SDL takes two halves of an upright rectangle for a copy, which can be mirrored but not
  // turned. So what has been turned by a quarter is drawn as nearly upright.
  corners[3].position.x += 0.02f;
  constexpr std::array<int, 6> kHalves{0, 1, 2, 1, 3, 2};
  SDL_RenderGeometry(renderer, texture, corners.data(), 4, kHalves.data(), 6);
}

}  // namespace window
