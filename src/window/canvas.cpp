#include "window/canvas.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace window {

namespace {

double smooth(double t) { return t * t * (3 - 2 * t); }

// Asked for every point of a picture. std::hypot takes several times as long, to be right for numbers that no drawing
// has.
double squared(double x, double y) { return x * x + y * y; }
double length(double x, double y) { return std::sqrt(squared(x, y)); }

// The square of the way to the nearest point between two ends.
double awayFrom(Point from, Point way, double lengthSquared, Point p) {
  const double x = p.x - from.x, y = p.y - from.y;
  const double t = std::clamp((x * way.x + y * way.y) / lengthSquared, 0.0, 1.0);
  return squared(x - way.x * t, y - way.y * t);
}

double lattice(int x, int y, std::uint32_t seed) {
  std::uint32_t h = seed + static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u;
  h = (h ^ h >> 13) * 1274126177u;
  return ((h ^ h >> 16) & 0xFFFF) / 65535.0;
}

Rect spanned(double left, double top, double right, double bottom) {
  return {left, top, std::max(right - left, 0.0), std::max(bottom - top, 0.0)};
}
Rect grown(const Rect& area, double by) {
  return {area.left - by, area.top - by, area.width + 2 * by, area.height + 2 * by};
}

}  // namespace

Shape disc(Point centre, double radius) {
  return {[=](Point p) { return length(p.x - centre.x, p.y - centre.y) - radius; },
          {centre.x - radius, centre.y - radius, 2 * radius, 2 * radius}};
}

Shape box(const Rect& rect, double radius) {
  const Point half{rect.width / 2, rect.height / 2};
  const Point centre{rect.left + half.x, rect.top + half.y};
  const double r = std::min({radius, half.x, half.y});
  const auto distance = [=](Point p) {
    const double x = std::abs(p.x - centre.x) - half.x + r, y = std::abs(p.y - centre.y) - half.y + r;
    return length(std::max(x, 0.0), std::max(y, 0.0)) + std::min(std::max(x, y), 0.0) - r;
  };
  return {distance, rect};
}

Shape stroke(Point from, Point to, double width) {
  const Point way{to.x - from.x, to.y - from.y};
  const double far = std::max(squared(way.x, way.y), 1e-9);
  const auto distance = [=](Point p) { return std::sqrt(awayFrom(from, way, far, p)) - width / 2; };
  return {distance,
          grown(spanned(std::min(from.x, to.x), std::min(from.y, to.y), std::max(from.x, to.x), std::max(from.y, to.y)),
                width / 2)};
}

Shape polygon(const std::vector<Point>& corners) {
  struct Side {
    Point from, way;
    double lengthSquared;
  };
  std::vector<Side> sides;
  Point before = corners.back(), low = before, high = before;
  for (const Point at : corners) {
    const Point way{at.x - before.x, at.y - before.y};
    sides.push_back({before, way, std::max(squared(way.x, way.y), 1e-9)});
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    before = at;
  }
  const auto distance = [sides = std::move(sides)](Point p) {
    double nearest = std::numeric_limits<double>::max();
    bool inside = false;
    for (const auto& [from, way, lengthSquared] : sides) {
      nearest = std::min(nearest, awayFrom(from, way, lengthSquared, p));
      const bool passes = (from.y > p.y) != (from.y + way.y > p.y);
      if (passes && p.x < way.x * (p.y - from.y) / way.y + from.x) inside = !inside;
    }
    return inside ? -std::sqrt(nearest) : std::sqrt(nearest);
  };
  return {distance, spanned(low.x, low.y, high.x, high.y)};
}

Shape either(Shape one, Shape other) {
  const Rect a = one.reach, b = other.reach;
  return {[one = std::move(one), other = std::move(other)](Point p) { return std::min(one(p), other(p)); },
          spanned(std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.left + a.width, b.left + b.width),
                  std::max(a.top + a.height, b.top + b.height))};
}
Shape within(Shape one, Shape other) {
  const Rect a = one.reach, b = other.reach;
  return {[one = std::move(one), other = std::move(other)](Point p) { return std::max(one(p), other(p)); },
          common(a, b)};
}
Shape without(Shape one, Shape other) {
  const Rect reach = one.reach;
  return {[one = std::move(one), other = std::move(other)](Point p) { return std::max(one(p), -other(p)); }, reach};
}
Shape edge(Shape shape, double width) {
  const Rect reach = grown(shape.reach, width / 2);
  return {[shape = std::move(shape), width](Point p) { return std::abs(shape(p)) - width / 2; }, reach};
}

Colour mixed(Colour one, Colour other, double share) {
  const double t = std::clamp(share, 0.0, 1.0);
  return {one.r + (other.r - one.r) * t, one.g + (other.g - one.g) * t, one.b + (other.b - one.b) * t};
}

double noise(Point at, std::uint32_t seed) {
  const double left = std::floor(at.x), top = std::floor(at.y);
  const int x = static_cast<int>(left), y = static_cast<int>(top);
  const double tx = smooth(at.x - left), ty = smooth(at.y - top);
  const double above = std::lerp(lattice(x, y, seed), lattice(x + 1, y, seed), tx);
  const double below = std::lerp(lattice(x, y + 1, seed), lattice(x + 1, y + 1, seed), tx);
  return std::lerp(above, below, ty);
}

std::uint32_t hashOf(std::string_view text) {
  std::uint32_t hash = 2166136261u;
  for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
  return hash ^ hash >> 15;
}

Canvas::Canvas(Point size, double zoom, std::uint32_t seed, double tremble)
    : width_(std::max(1, static_cast<int>(std::lround(size.x * zoom)))),
      height_(std::max(1, static_cast<int>(std::lround(size.y * zoom)))),
      zoom_(zoom),
      tremble_(tremble),
      seed_(seed),
      pixels_(static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_)) {
  points_.reserve(pixels_.size());
  for (int y = 0; y < height_; ++y)
    for (int x = 0; x < width_; ++x) {
      Point p{(x + 0.5 - width_ / 2.0) / zoom, (y + 0.5 - height_ / 2.0) / zoom};
      if (tremble > 0) {
        const Point slow{p.x / 22, p.y / 22};
        p = {p.x + (noise(slow, seed) - 0.5) * 2 * tremble, p.y + (noise(slow, seed + 1) - 0.5) * 2 * tremble};
      }
      points_.push_back(p);
    }
}

void Canvas::blend(std::size_t at, Colour colour, double opacity) {
  if (opacity <= 0) return;
  Pixel& under = pixels_[at];
  const double covered = under.a * (1 - opacity), all = opacity + covered;
  const auto one = [&](float before, double now) {
    return static_cast<float>((now * opacity + before * covered) / all);
  };
  under = {one(under.r, colour.r), one(under.g, colour.g), one(under.b, colour.b), static_cast<float>(all)};
}

void Canvas::fill(const Shape& shape, Colour colour, double opacity, double soft) {
  const double width = std::max(soft, 1 / zoom_);
  const Rect reach = grown(shape.reach, width / 2 + tremble_);
  const auto pixel = [&](double at, int all) {
    return static_cast<std::size_t>(std::clamp(at * zoom_ + all / 2.0, 0.0, static_cast<double>(all)));
  };
  const std::size_t left = pixel(reach.left, width_), right = pixel(reach.left + reach.width + 1 / zoom_, width_);
  const std::size_t top = pixel(reach.top, height_), bottom = pixel(reach.top + reach.height + 1 / zoom_, height_);
  for (std::size_t y = top; y < bottom; ++y)
    for (std::size_t i = y * static_cast<std::size_t>(width_) + left, end = i + right - left; i < end; ++i) {
      const double share = std::clamp(0.5 - shape(points_[i]) / width, 0.0, 1.0);
      blend(i, colour, opacity * (soft > 0 ? smooth(share) : share));
    }
}

void Canvas::wash(const std::function<Colour(Point)>& colour) {
  for (std::size_t i = 0; i < pixels_.size(); ++i) blend(i, colour(points_[i]), 1);
}

Surface Canvas::finish(double grain) {
  Surface surface = emptySurface(width_, height_);
  if (!surface) return surface;
  for (int y = 0; y < height_; ++y) {
    auto* row = reinterpret_cast<std::uint32_t*>(static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch);
    for (int x = 0; x < width_; ++x) {
      const std::size_t i =
          static_cast<std::size_t>(y) * static_cast<std::size_t>(width_) + static_cast<std::size_t>(x);
      const Point p = points_[i];
      const double paper =
          grain > 0 ? 1 + grain * (noise({p.x / 1.7, p.y / 1.7}, seed_) + noise({p.x / 40, p.y / 40}, seed_ + 7) - 1)
                    : 1;
      const auto byte = [](double value) {
        return static_cast<std::uint32_t>(std::clamp(value, 0.0, 1.0) * 255 + 0.5);
      };
      const Pixel& pixel = pixels_[i];
      row[x] = byte(pixel.a) << 24 | byte(pixel.r * paper) << 16 | byte(pixel.g * paper) << 8 | byte(pixel.b * paper);
    }
  }
  return surface;
}

}  // namespace window
