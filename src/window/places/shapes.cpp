#include "window/places/shapes.h"

namespace window::places {

double chance(int of, std::uint32_t seed) { return noise({of * 3.0 + 1, 0}, seed); }

void sky(Canvas& canvas, Colour high, Colour low, double horizon) {
  canvas.wash([=](Point p) { return mixed(high, low, (p.y - kTop) / (horizon - kTop)); });
}

void clouds(Canvas& canvas, double low, Colour colour, std::uint32_t seed) {
  constexpr int all = 6;
  for (int i = 0; i < all; ++i) {
    const double wide = 60 + 60 * chance(i, seed), foot = std::lerp(kTop + 70, low, chance(i + 2 * all, seed));
    const double x = kLeft + (i + 0.3 + 0.4 * chance(i + all, seed)) * (kRight - kLeft) / all;
    const auto puffs = [=](Point p) {
      double nearest = 1e3;
      for (const auto& [at, high] : {std::pair{-0.62, 0.16}, {-0.2, 0.34}, {0.22, 0.26}, {0.64, 0.13}})
        nearest = std::min(nearest, std::hypot(p.x - x - at * wide, (p.y - foot) * 1.1) - (0.2 + high) * wide);
      return std::max(nearest, (p.y - foot) * 0.6);
    };
    canvas.fill({puffs, {x - 1.3 * wide, foot - wide, 2.6 * wide, wide}}, colour, 0.5, 26);
  }
}

void shine(Canvas& canvas, Point at, double radius, Colour colour, double strength) {
  canvas.fill(disc(at, radius), colour, strength, 2 * radius);
}

Shape below(double y, double rough, std::uint32_t seed) {
  return {[=](Point p) {
            return y + (rough > 0 ? rough * noise({p.x / 90 + 50, 0}, seed) : 0) - p.y;
          },
          {kLeft, y, kRight - kLeft, kBottom - y}};
}

void ground(Canvas& canvas, double y, Colour far, Colour near, std::uint32_t seed, double rough) {
  canvas.fill(below(y, rough, seed), far, 1, 2);
  canvas.fill(below(y + 190), near, 0.9, 380);
}

void hills(Canvas& canvas, double y, double rise, double length, Colour colour, std::uint32_t seed) {
  const auto distance = [=](Point p) {
    const double along = p.x / length + 50;
    return y - rise * (noise({along, 0}, seed) + 0.4 * noise({along * 2.7, 0}, seed + 1)) - p.y;
  };
  canvas.fill({distance, {kLeft, y - rise * 1.4, kRight - kLeft, kBottom}}, colour, 1, 3);
}

void flowers(Canvas& canvas, double far, double clear, std::uint32_t seed) {
  constexpr std::array kPetals{rgb(0xf6efdc), rgb(0xd98a7a), rgb(0xe8c766), rgb(0xa99ac8)};
  for (int i = 0; i < 110; ++i) {
    const double near = std::pow(chance(i, seed), 0.7), y = std::lerp(far, kBottom - 40, near), size = 1.5 + 3 * near;
    const double x = (i % 2 ? 1 : -1) * std::lerp(clear * (1 + 2 * near), kRight, chance(i + 200, seed));
    canvas.fill(stroke({x, y}, {x + 2, y + 5 * size}, size * 0.5), rgb(0x6d8560));
    canvas.fill(disc({x, y}, size), kPetals[(static_cast<std::size_t>(i) / 2) % 4], 0.9);
  }
}

Shape arch(double x, double foot, double width, double height) {
  return within(box({x - width / 2, foot - height, width, height + width}, width / 2),
                box({x - width / 2, foot - height, width, height}));
}

Shape joints(const Rect& area, double width, double height, std::uint32_t seed) {
  const auto distance = [=](Point p) {
    const double row = std::floor(p.y / height), y = p.y - row * height;
    const double x =
        std::fmod(p.x + 9000 + width * (std::fmod(row + 900, 2) / 2 + 0.3 * noise({row + 90, 0}, seed)), width);
    return std::min({y, height - y, x, width - x}) - 1.2;
  };
  return within({distance}, box(area));
}

void stones(Canvas& canvas, const Shape& wall, Colour colour, double width, double height, std::uint32_t seed) {
  canvas.fill(wall, colour);
  canvas.fill(within(wall, {[=](Point p) {
                              return 0.55 - noise({p.x / width, p.y / height}, seed);
                            },
                            wall.reach}),
              kShade, 0.14, 0.5);
  canvas.fill(within(wall, joints(wall.reach, width, height, seed)), kShade, 0.28, 2);
}

void boards(Canvas& canvas, const Shape& wall, Colour colour, double width, std::uint32_t seed) {
  canvas.fill(wall, colour);
  const auto shades = [=](Point p) { return 0.5 - noise({std::floor(p.x / width) * 5, 0}, seed); };
  canvas.fill(within(wall, {shades, wall.reach}), kShade, 0.15, 0.4);
  const auto gaps = [=](Point p) {
    const double x = std::fmod(p.x + 9000, width);
    return std::min(x, width - x) - 1;
  };
  canvas.fill(within(wall, {gaps, wall.reach}), kShade, 0.4, 2);
}

void paving(Canvas& canvas, const Shape& floor, double width, double rows, double strength) {
  const auto distance = [=](Point p) {
    const double depth = std::max(p.y - kFar.y, 1.0);
    const double across = (p.x - kFar.x) / depth / std::max(width, 1e-3), away = rows * 180 / depth;
    const double x = width > 0 ? std::abs(across - std::round(across)) * width * depth : 1e3;
    const double y = rows > 0 ? std::abs(away - std::round(away)) * depth * depth / (rows * 180) : 1e3;
    return std::min(x, y) - 1;
  };
  canvas.fill(within(floor, {distance, floor.reach}), kShade, strength, 2);
}

void path(Canvas& canvas, double from, double narrow, double wide, double bend, Colour colour) {
  const auto distance = [=](Point p) {
    const double near = std::max(p.y - from, 0.0) / (kBottom - from);
    const double middle = bend * std::sin(7 * std::sqrt(near)) * std::sqrt(near);
    return std::max((std::abs(p.x - middle) - std::lerp(narrow, wide, near * near)) * 0.7, from - p.y);
  };
  canvas.fill({distance, below(from).reach}, colour, 0.9, 6);
}

void inside(Canvas& canvas, Colour wall, Colour floor, Colour ceiling) {
  const double left = kBack.left, right = -left, top = kBack.top, foot = top + kBack.height;
  canvas.wash([=](Point p) { return mixed(mixed(wall, kShade, 0.35), wall, 0.3 + std::abs(p.x) / 900); });
  canvas.fill(box(kBack), wall);
  canvas.fill(polygon({{left, top}, {right, top}, {right + 400, top - 120}, {left - 400, top - 120}}), ceiling);
  const Shape ground = polygon({{left, foot}, {right, foot}, {right + 800, foot + 600}, {left - 800, foot + 600}});
  canvas.fill(ground, floor);
  shine(canvas, {0, -120}, 420, kPale, 0.25);
  for (const double side : {left, right}) {
    canvas.fill(stroke({side, top}, {side, foot}, 3), kShade, 0.35, 4);
    canvas.fill(stroke({side, foot}, {side * 2.8, foot + 600}, 5), kShade, 0.4, 5);
    canvas.fill(stroke({side, top}, {side * 1.9, top - 120}, 4), kShade, 0.35, 5);
  }
  canvas.fill(stroke({left, foot}, {right, foot}, 5), kShade, 0.4, 5);
  canvas.fill(stroke({left, top}, {right, top}, 4), kShade, 0.35, 5);
}

Shape floorOf() {
  return within(below(kBack.top + kBack.height), {[](Point p) {
                  return (std::abs(p.x) + kBack.left - (p.y - kBack.top - kBack.height) * 1.333) * 0.6;
                }});
}

void window(Canvas& canvas, double x, double foot, double width, double height, Colour glass, Colour frame) {
  canvas.fill(arch(x, foot + 6, width + 12, height + 12), frame);
  canvas.fill(arch(x, foot, width, height), glass);
  canvas.fill(stroke({x, foot - height}, {x, foot}, 3), frame);
  for (const double share : {0.35, 0.7})
    canvas.fill(stroke({x - width / 2, foot - height * share}, {x + width / 2, foot - height * share}, 3), frame);
}

void deadTree(Canvas& canvas, double x, double foot, double height, Colour colour, std::uint32_t seed) {
  const double lean = (chance(1, seed) - 0.5) * 0.3 * height;
  canvas.fill(polygon({{x - height * 0.07, foot},
                       {x + height * 0.07, foot},
                       {x + lean + height * 0.02, foot - height},
                       {x + lean - height * 0.02, foot - height}}),
              colour, 1, 2);
  for (int i = 0; i < 5; ++i) {
    const double up = 0.45 + 0.12 * i, side = i % 2 ? 1 : -1;
    const Point from{x + lean * up, foot - height * up}, knee{from.x + side * height * 0.2, from.y - height * 0.06};
    canvas.fill(stroke(from, knee, height * 0.035), colour, 1, 2);
    canvas.fill(stroke(knee, {knee.x + side * height * 0.06, knee.y - height * 0.16}, height * 0.02), colour, 1, 2);
    canvas.fill(stroke(knee, {knee.x + side * height * 0.14, knee.y + height * 0.03}, height * 0.015), colour, 1, 2);
  }
}

void shelf(Canvas& canvas, double left, double right, double y, Colour colour, double thick) {
  canvas.fill(box({left + 4, y + thick, right - left - 8, 16}), kShade, 0.35, 14);
  canvas.fill(box({left, y, right - left, thick}, 3), colour);
  canvas.fill(box({left, y, right - left, 3}, 1), kPale, 0.25);
}

void hooks(Canvas& canvas, double left, double right, double y, Colour colour) {
  for (double x = left; x < right; x += 62) canvas.fill(edge(within(disc({x, y + 8}, 9), below(y + 6)), 4), colour);
}

void cartwheel(Canvas& canvas, Point at, double radius, Colour colour) {
  canvas.fill(edge(disc(at, radius), radius * 0.18), colour);
  for (int i = 0; i < 4; ++i) {
    const Point spoke{radius * std::cos(0.4 + i * 0.785), radius * std::sin(0.4 + i * 0.785)};
    canvas.fill(stroke({at.x - spoke.x, at.y - spoke.y}, {at.x + spoke.x, at.y + spoke.y}, radius * 0.12), colour);
  }
}

void ray(Canvas& canvas, const std::vector<Point>& corners, Colour colour, double strength, std::uint32_t seed) {
  const Shape light = polygon(corners);
  canvas.fill(light, colour, strength, 50);
  for (int i = 0; i < 60; ++i) {
    const Point at{light.reach.left + light.reach.width * chance(i, seed + 7),
                   light.reach.top + light.reach.height * chance(i, seed + 8)};
    if (light(at) < -12) canvas.fill(disc(at, 1.5 + 1.5 * chance(i, seed)), kPale, 0.5, 2);
  }
}

}  // namespace window::places
