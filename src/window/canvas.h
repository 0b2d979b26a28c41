// A small sheet of paper on which sketches are drawn.
//
// A shape is a signed distance: it tells how far a point lies outside of it. So edges are smooth at every size, and a
// line drawn by a hand that trembles a little is the same line, read at points that tremble a little.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "window/letters.h"

namespace window {

inline constexpr Rect kEverywhere{-1e6, -1e6, 2e6, 2e6};

struct Shape {
  template <class Distance>
  Shape(Distance far, const Rect& area = kEverywhere) : distance(std::move(far)), reach(area) {}
  double operator()(Point p) const { return distance(p); }

  std::function<double(Point)> distance;  // below 0 inside
  Rect reach;                             // nothing of it lies beyond, so nobody needs to ask there
};

Shape disc(Point centre, double radius);
Shape box(const Rect& rect, double radius = 0);
Shape stroke(Point from, Point to, double width);
Shape polygon(const std::vector<Point>& corners);
Shape either(Shape one, Shape other);
Shape within(Shape one, Shape other);
Shape without(Shape one, Shape other);
Shape edge(Shape shape, double width);

constexpr Colour rgb(std::uint32_t code) {
  return {(code >> 16 & 255) / 255.0, (code >> 8 & 255) / 255.0, (code & 255) / 255.0};
}
Colour mixed(Colour one, Colour other, double share);

// Even, and the same on every machine: what is drawn by chance must look the same tomorrow.
double noise(Point at, std::uint32_t seed);
std::uint32_t hashOf(std::string_view text);

class Canvas {
 public:
  // The origin is the middle of the sheet. `tremble` is how far a line strays.
  Canvas(Point size, double zoom, std::uint32_t seed, double tremble);

  void fill(const Shape& shape, Colour colour, double opacity = 1, double soft = 0);
  void wash(const std::function<Colour(Point)>& colour);  // the whole sheet

  // The grain of the paper shows through everything.
  Surface finish(double grain);

 private:
  void blend(std::size_t at, Colour colour, double opacity);

  struct Pixel {
    float r = 0, g = 0, b = 0, a = 0;
  };
  int width_, height_;
  double zoom_, tremble_;
  std::uint32_t seed_;
  std::vector<Pixel> pixels_;
  std::vector<Point> points_;
};

}  // namespace window
