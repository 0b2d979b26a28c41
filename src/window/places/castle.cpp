#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

void barrel(Canvas& canvas, Point at, double size) {
  canvas.fill(box({at.x - size / 2, at.y - size * 1.2, size, size * 1.2}, size * 0.22), rgb(0x96693f));
  for (const double x : {-0.25, 0.0, 0.25})
    canvas.fill(stroke({at.x + x * size, at.y - size * 1.15}, {at.x + x * size, at.y - 4}, 2), kShade, 0.35);
  for (const double y : {0.25, 0.95}) canvas.fill(box({at.x - size / 2, at.y - size * y - 5, size, 9}), rgb(0x4f4a48));
}

}  // namespace

void castle(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x5c6488), rgb(0xecc4a4), 20);
  shine(canvas, {0, -120}, 330, rgb(0xffe2b8), 0.5);
  hills(canvas, 10, 110, 170, rgb(0xa99aa4), seed);
  const Colour stone = rgb(0x77728a), roof = rgb(0x4f4460);
  canvas.fill({[](Point p) { return (std::hypot(p.x / 1.7, p.y - 170) - 250) * 0.7; }, {-440, -90, 880, 480}},
              rgb(0x8e8a80), 1, 4);
  stones(canvas, box({-170, -170, 340, 130}), stone, 34, 16, seed);
  for (double x = -170; x < 160; x += 34) canvas.fill(box({x, -184, 18, 16}), stone);
  for (const auto& [x, top, wide] :
       {std::array{-180.0, -230.0, 62.0}, {180.0, -230.0, 62.0}, {-70.0, -280.0, 54.0}, {60.0, -310.0, 70.0}}) {
    canvas.fill(box({x - wide / 2, top, wide, -40 - top}), mixed(stone, kPale, 0.12));
    canvas.fill(polygon({{x - wide * 0.66, top + 2}, {x, top - wide * 1.3}, {x + wide * 0.66, top + 2}}), roof);
    window(canvas, x, top + 56, 12, 26, kLamp, roof);
  }
  canvas.fill(arch(0, -40, 70, 84), rgb(0x3d3547));
  ground(canvas, 60, rgb(0x9c9272), rgb(0x5c5646), seed, 20);
  path(canvas, -40, 20, 210, 90, rgb(0xcdb995));
  for (const int side : {-1, 1}) {
    stones(canvas, box({side * 600.0 - 60, -90, 120, 230}), rgb(0x8f887f), 42, 24, seed + 4);
    canvas.fill(box({side * 600.0 - 74, -106, 148, 20}, 3), rgb(0x6f6965));
    canvas.fill(disc({side * 600.0, -134}, 30), rgb(0x6f6965));
    deadTree(canvas, side * 470, 90, 230, rgb(0x6b5d62), seed + 9);
  }
}

void tower(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x4d4a6b), rgb(0xc79fa8), 40);
  for (const double y : {-300.0, -230.0, -130.0})
    canvas.fill({[=](Point p) {
                  return std::abs(p.y - y - 60 * noise({p.x / 160 + 50, y}, seed)) - 12;
                }},
                rgb(0x3d3a58), 0.4, 46);
  hills(canvas, 30, 160, 70, rgb(0x756a86), seed);
  ground(canvas, 50, rgb(0x7d7078), rgb(0x484150), seed, 20);
  const Colour stone = rgb(0x635b74);
  stones(canvas, polygon({{-210, 80}, {210, 80}, {150, -60}, {140, kTop}, {-140, kTop}, {-150, -60}}), stone, 54, 28,
         seed);
  canvas.fill(polygon({{-150, 80}, {-210, 80}, {-140, kTop}, {-100, kTop}}), kShade, 0.3, 50);
  for (const auto& [x, foot] : {std::pair{-70.0, -220.0}, {64.0, -150.0}, {-50.0, -90.0}})
    window(canvas, x, foot, 24, 54, rgb(0xb7f0a0), rgb(0x3a3348));
  canvas.fill(arch(0, 80, 124, 150), rgb(0x3a3348));
  boards(canvas, arch(0, 80, 100, 136), rgb(0x59473f), 20, seed);
  for (int step = 0; step < 3; ++step)
    canvas.fill(box({-90.0 - 22 * step, 80.0 + 14 * step, 180.0 + 44 * step, 14}),
                mixed(rgb(0x9d93a3), kShade, 0.14 * step));
  for (const int side : {-1, 1}) {
    deadTree(canvas, side * 560, 130, 380, rgb(0x3b3547), seed + static_cast<std::uint32_t>(side + 1));
    for (int i = 0; i < 4; ++i) {  // thorns
      const double x = side * (250 + 90 * i), top = 70 - 70 * chance(i, seed);
      canvas.fill(polygon({{x - 24, 110}, {x + 24, 110}, {x + side * 30, top}}), rgb(0x544b62), 1, 2);
    }
  }
}

void hall(Canvas& canvas, std::uint32_t seed) {
  inside(canvas, rgb(0x9b91a0), rgb(0x8b7d80), rgb(0x5c5468));
  stones(canvas, box(kBack), rgb(0x9b91a0), 90, 44, seed);
  paving(canvas, floorOf(), 0.3, 11, 0.3);
  const Shape carpet = polygon({{-70, 50}, {70, 50}, {230, 400}, {-230, 400}});
  canvas.fill(carpet, rgb(0x9c3f46), 0.9, 2);
  canvas.fill(edge(carpet, 8), rgb(0xd9a441), 0.8);
  for (const double x : {-130.0, 0.0, 130.0}) {
    window(canvas, x, -110, 74, 176, rgb(0xe2cfe6), rgb(0x5c5468));
    canvas.fill(disc({x, -240}, 17), rgb(0xd98a6a), 0.9);
    canvas.fill(box({x - 37, -150, 74, 40}), rgb(0x7fa0c9), 0.6);
    canvas.fill(polygon({{x - 37, -280}, {x + 37, -280}, {x - 20, 160}, {x - 150, 160}}), rgb(0xfbeedd), 0.13, 30);
  }
  for (const int side : {-1, 1})
    for (const double near : {0.0, 0.35, 1.0}) {
      const double x = side * (270 + 330 * near), wide = 38 + 46 * near, foot = 60 + 90 * near;
      canvas.fill(box({x - wide / 2, kTop, wide, foot - kTop}), mixed(rgb(0xb9aeb8), rgb(0xd6ccd0), near));
      for (const double groove : {-0.25, 0.0, 0.25})
        canvas.fill(stroke({x + groove * wide, -320}, {x + groove * wide, foot - 24}, 4), kShade, 0.18, 3);
      canvas.fill(box({x - wide * 0.72, foot - 20, wide * 1.44, 22}, 3), rgb(0xc4b8c0));
      canvas.fill(box({x - wide * 0.72, -350, wide * 1.44, 26}, 3), rgb(0xc4b8c0));
    }
  for (const int side : {-1, 1}) {
    const double x = side * 435;
    canvas.fill(polygon({{x - 44, -290}, {x + 44, -290}, {x + 44, -90}, {x, -50}, {x - 44, -90}}), rgb(0x3f5f8a));
    canvas.fill(edge(disc({x, -190}, 22), 7), rgb(0xe0b45a));
  }
}

void cellar(Canvas& canvas, std::uint32_t seed) {
  inside(canvas, rgb(0x93806a), rgb(0x79684f), rgb(0x5a4c40));
  stones(canvas, box({kLeft, kTop, kRight - kLeft, 440}), rgb(0x93806a), 60, 28, seed);
  paving(canvas, floorOf(), 0.3, 9);
  for (const double x : {-450.0, 0.0, 450.0}) {
    canvas.fill(arch(x, 50, 400, 400), rgb(0xb39c7d));
    stones(canvas, arch(x, 50, 350, 370), x == 0.0 ? rgb(0x7d6c58) : rgb(0x6a5b4b), 44, 24, seed + 2);
  }
  for (const double x : {-600.0, -500.0, -400.0, 410.0, 510.0, 610.0}) barrel(canvas, {x, 110}, 92);
  for (const double x : {-550.0, -450.0, 460.0, 560.0}) barrel(canvas, {x, 2}, 86);
  canvas.fill(stroke({0, kTop}, {0, -300}, 3), kShade);
  shine(canvas, {0, -270}, 260, kLamp, 0.7);
  canvas.fill(box({-15, -300, 30, 42}, 8), kLamp);
  canvas.fill(edge(box({-15, -300, 30, 42}, 8), 4), rgb(0x4a3a30));
}

}  // namespace window::places
