#include "window/scissors.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>

#include "window/canvas.h"

namespace window {

namespace {

constexpr double kLine = 1.6;
constexpr std::array<double, 3> kInk{0x28, 0x2d, 0x3a};  // blue first, as it lies in memory

std::uint8_t* pixel(const SDL_Surface& surface, int x, int y) {
  return static_cast<std::uint8_t*>(surface.pixels) + y * surface.pitch + x * 4;
}

}  // namespace

Surface cutOut(const SDL_Surface& picture, const Rect& whole, const std::vector<Point>& outline) {
  const Shape piece = polygon(outline);
  const Rect& area = piece.reach;
  const double across = picture.w / whole.width, down = picture.h / whole.height;
  Surface cut =
      emptySurface(static_cast<int>(std::ceil(area.width * across)), static_cast<int>(std::ceil(area.height * down)));
  for (int y = 0; y < cut->h; ++y)
    for (int x = 0; x < cut->w; ++x) {
      const Point at{area.left + (x + 0.5) / across, area.top + (y + 0.5) / down};
      const int column = static_cast<int>(std::floor((at.x - whole.left) * across)),
                row = static_cast<int>(std::floor((at.y - whole.top) * down));
      const double within = 0.5 - piece(at) * across;
      if (within <= 0 || column < 0 || column >= picture.w || row < 0 || row >= picture.h) continue;
      const std::uint8_t* const there = pixel(picture, column, row);
      std::uint8_t* const here = pixel(*cut, x, y);
      const double ink = std::clamp(kLine * across - within + 1, 0.0, 1.0);
      for (std::size_t i = 0; i < 3; ++i) here[i] = static_cast<std::uint8_t>(std::lerp(there[i], kInk[i], ink));
      here[3] = static_cast<std::uint8_t>(there[3] * std::min(within, 1.0));
    }
  return cut;
}

}  // namespace window
