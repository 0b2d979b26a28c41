#include <tuple>

#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

// Waves that lie closer the farther off they are.
void water(Canvas& canvas, double y, Colour far, Colour near, double strength, std::uint32_t seed) {
  canvas.fill(below(y), far);
  canvas.fill(below(y + 170), near, 0.9, 340);
  const auto waves = [=](Point p) {
    const double depth = std::max(p.y - y, 0.0) + 12;
    return 0.34 - noise({p.x / depth * 0.9 + 70, 900 / depth}, seed) +
           0.32 * noise({p.x / depth * 4 + 70, 2200 / depth}, seed + 1);
  };
  canvas.fill({waves, below(y).reach}, kPale, strength, 0.12);
}

// Under sail, and far out.
void ship(Canvas& canvas, Point at, double size) {
  const Colour hull = rgb(0x6d7f84), sail = rgb(0xf4ead4);
  const auto part = [&](std::vector<Point> corners) {
    for (Point& p : corners) p = {at.x + p.x * size, at.y + p.y * size};
    return polygon(corners);
  };
  canvas.fill(part({{-1, -0.3}, {1.1, -0.34}, {0.8, 0}, {-0.7, 0}}), hull);
  canvas.fill(part({{-0.05, -0.34}, {-0.05, -2}, {-0.95, -0.5}}), sail, 0.95);
  canvas.fill(part({{0.07, -0.34}, {0.07, -1.8}, {0.8, -0.5}}), sail, 0.85);
}

void gull(Canvas& canvas, Point at, double size) {
  for (const double side : {-1.0, 1.0}) {
    const Point bend{at.x + side * size * 0.5, at.y - size * 0.36};
    canvas.fill(stroke(at, bend, 3), rgb(0xfbf6ea));
    canvas.fill(stroke(bend, {at.x + side * size, at.y - size * 0.2}, 2.4), rgb(0xfbf6ea));
  }
}

void pier(Canvas& canvas, std::uint32_t seed, bool lit) {
  sky(canvas, rgb(0x6f9ab3), rgb(0xf0e0c2), -20);
  clouds(canvas, -130, rgb(0xfbf1de), seed);
  shine(canvas, {120, -110}, 190, kPale, 0.7);
  for (const auto& [x, y, size] : {std::tuple{-300.0, -190.0, 22.0}, {-236.0, -214.0, 15.0}, {250.0, -236.0, 18.0}})
    gull(canvas, {x, y}, size);
  water(canvas, -20, rgb(0x9fc0c0), rgb(0x3f7480), 0.4, seed);
  ship(canvas, {-600, -12}, 26);
  ship(canvas, {-440, -15}, 16);
  // The bank begins at the foot of the lighthouse and comes down to the near end of the pier.
  canvas.fill(polygon({{180, 26}, {290, -6}, {420, -18}, {kRight, -26}, {kRight, kBottom}, {430, kBottom}, {250, 150}}),
              rgb(0x7b7f78), 1, 3);
  const Shape grass =
      polygon({{200, 22}, {300, -14}, {430, -30}, {kRight, -38}, {kRight, kBottom}, {470, kBottom}, {268, 130}});
  canvas.fill(grass, rgb(0x93a076), 1, 3);
  canvas.fill(within(grass, [](Point p) { return 260 - p.y; }), rgb(0x5f7548), 0.9, 400);
  const Point lamp{428, -286};
  constexpr double far = 620;
  // It is gone before the edge, however coarsely it is drawn.
  const auto beam = [=](Point p) {
    const double away = (lamp.x - p.x) / far;
    return away < 0 ? far : far * (std::abs(p.y - lamp.y) / (16 + 110 * away) + 1.5 * away - 1);
  };
  if (lit) canvas.fill({beam, {lamp.x - far, lamp.y - 130, far, 260}}, kLamp, 0.5, far);
  constexpr int bands = 6;
  const auto half = [](double height) { return 62 - 20 * height / bands; };
  for (int band = 0; band < bands; ++band) {
    const double foot = 28 - 46.0 * band, top = foot - 46;
    canvas.fill(polygon({{lamp.x - half(band), foot},
                         {lamp.x + half(band), foot},
                         {lamp.x + half(band + 1), top},
                         {lamp.x - half(band + 1), top}}),
                band % 2 ? rgb(0xb9503f) : rgb(0xf3ead8));
  }
  canvas.fill(box({lamp.x - 54, -260, 108, 14}), rgb(0x4a4a50));
  canvas.fill(box({lamp.x - 30, -306, 60, 46}), lit ? kLamp : rgb(0x4f5f6b));
  for (const double x : {-30.0, -10.0, 10.0, 30.0})
    canvas.fill(stroke({lamp.x + x, -306}, {lamp.x + x, -260}, 3), rgb(0x4a4a50));
  canvas.fill(polygon({{lamp.x - 44, -304}, {lamp.x, -340}, {lamp.x + 44, -304}}), rgb(0x8c3f34));
  const Shape pier = polygon({{-190, 70}, {190, 70}, {560, 400}, {-620, 400}});
  canvas.fill(pier, rgb(0xb3906a));
  paving(canvas, pier, 0, 14, 0.4);
  for (const double near : {0.0, 0.2, 0.5})
    canvas.fill(box({-(210 + 430 * near) - 10 - 8 * near, 40 + 250 * near, 20 + 16 * near, 60 + 60 * near}, 6),
                rgb(0x6b4f3a));
}

// The sun comes through the morning haze where at night the moon has stood.
void silverLake(Canvas& canvas, std::uint32_t seed, bool night) {
  sky(canvas, night ? rgb(0x5f7396) : rgb(0x8fb0b8), night ? rgb(0xd9dbe2) : rgb(0xf3ecd2), -20);
  for (int i = 0; night && i < 60; ++i) {
    const double high = chance(i + 200, seed);
    canvas.fill(
        disc({kLeft + (kRight - kLeft) * chance(i, seed), kTop + 210 * high}, 0.8 + 1.4 * chance(i + 400, seed)), kPale,
        0.9 * (1 - high), 2);
  }
  shine(canvas, {-200, -250}, 150, kPale, 0.5);
  canvas.fill(disc({-200, -250}, 40), rgb(0xfbf7ea), 1, 3);
  canvas.fill({[=](Point p) {
                return -20 - (230 * std::pow(noise({p.x / 210 + 40, 0}, seed), 1.3)) - p.y;
              }},
              night ? rgb(0x93a3bb) : rgb(0xa9bcbc), 1, 3);
  hills(canvas, 0, 70, 60, night ? rgb(0x71858f) : rgb(0x7f9a88), seed + 2);
  water(canvas, -10, rgb(0xcfd9e2), rgb(0x7890a8), 0.6, seed);
  canvas.fill(polygon({{-230, -10}, {-170, -10}, {-80, 400}, {-320, 400}}), kPale, 0.35, 60);
  canvas.fill(polygon({{300, 70}, {520, 70}, {490, 104}, {330, 104}}), rgb(0x70513d));
  canvas.fill(stroke({296, 70}, {524, 70}, 6), rgb(0xb78d60));
  ground(canvas, 170, night ? rgb(0x8d9480) : rgb(0x98a67c), night ? rgb(0x5f6b58) : rgb(0x66794f), seed, 26);
  for (int i = 0; i < 34; ++i) {
    const double side = i % 2 ? 1 : -1, x = side * (390 + 290 * chance(i, seed)),
                 foot = 190 + 20 * chance(i + 50, seed);
    const double tall = 120 + 130 * chance(i + 90, seed), lean = 30 * (chance(i + 130, seed) - 0.5);
    canvas.fill(stroke({x, foot}, {x + lean, foot - tall}, 4), rgb(0x5f7556));
    if (i % 3 == 0) canvas.fill(stroke({x + lean, foot - tall - 16}, {x + lean, foot - tall + 16}, 12), rgb(0x7a5638));
  }
}

}  // namespace

void docks(Canvas& canvas, std::uint32_t seed) { pier(canvas, seed, true); }
void darkDocks(Canvas& canvas, std::uint32_t seed) { pier(canvas, seed, false); }

void lake(Canvas& canvas, std::uint32_t seed) { silverLake(canvas, seed, false); }
void moonlitLake(Canvas& canvas, std::uint32_t seed) { silverLake(canvas, seed, true); }

// The inside of a round tower, with stairs that wind up its wall.
void lighthouse(Canvas& canvas, std::uint32_t) {
  const Colour wall = rgb(0xc9c2ae);
  canvas.wash([=](Point p) { return mixed(wall, rgb(0x5f6468), std::pow(std::abs(p.x) / 700, 2)); });
  canvas.fill({[=](Point p) {
                const double turn = std::asin(std::clamp(p.x / 720, -1.0, 1.0)) * 620, row = std::floor(p.y / 34),
                             y = p.y - row * 34;
                const double x = std::fmod(turn + 9000 + 36 * std::fmod(row + 900, 2), 72);
                return std::min({y, 34 - y, x, 72 - x}) - 1.2;
              }},
              kShade, 0.22, 2);
  for (const double x : {-300.0, 300.0}) {
    window(canvas, x, -110, 84, 140, rgb(0xa5d3dc), rgb(0x7b7566));
    canvas.fill(within(arch(x, -110, 84, 140), below(-150)), rgb(0x5c95a3), 0.8);
  }
  shine(canvas, {0, kTop}, 300, kLamp, 0.8);
  const Shape floor{[](Point p) { return (1 - std::hypot(p.x / 900, (p.y - 420) / 350)) * -300; },
                    {kLeft, 60, kRight - kLeft, 400}};
  canvas.fill(floor, rgb(0x9a8468), 1, 3);
  paving(canvas, floor, 0.24, 0, 0.35);
  for (const double x : {-610.0, -545.0, 600.0}) {
    const double foot = 175 + 0.25 * std::abs(x) - 130;
    canvas.fill(box({x - 32, foot - 84, 64, 84}, 14), rgb(0x7d5d43));
    for (const double y : {-68.0, -18.0}) canvas.fill(box({x - 34, foot + y, 68, 7}, 2), rgb(0x54595e));
  }
  const Shape ring = edge(disc({590, 10}, 36), 20);
  canvas.fill(ring, rgb(0xf3ead8));
  for (const double turn : {0.0, 1.571, 3.142, 4.712})
    canvas.fill(within(ring, disc({590 + 36 * std::cos(turn), 10 + 36 * std::sin(turn)}, 15)), rgb(0xb9503f));
  const auto stair = [](double t) { return Point{620 * std::sin(t * 4.4 - 2.5), 120 - t * 520}; };
  for (int i = 0; i < 40; ++i) {
    const double t = i / 39.0, front = std::cos(t * 4.4 - 2.5);
    const Point at = stair(t);
    if (front < -0.45) continue;
    const double wide = 40 + 30 * std::abs(front);
    canvas.fill(box({at.x - wide / 2, at.y, wide, 13}, 2), rgb(0x7d5d43));
    canvas.fill(stroke({at.x, at.y}, {at.x, at.y - 58}, 4), rgb(0x454a50));
    if (i > 0)
      canvas.fill(stroke({at.x, at.y - 58}, {stair((i - 1) / 39.0).x, stair((i - 1) / 39.0).y - 58}, 6), rgb(0x454a50));
  }
}

}  // namespace window::places
