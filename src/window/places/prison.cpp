#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

void prison(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x77858f), rgb(0xc9cbc2), 20);
  clouds(canvas, -230, rgb(0xb9bdbd), seed);
  ground(canvas, 40, rgb(0xa39d8e), rgb(0x6a645b), seed);
  paving(canvas, below(48), 0.34, 9);
  const Colour stone = rgb(0x8f8e88), iron = rgb(0x3a3a40);
  stones(canvas, box({kLeft, -170, kRight - kLeft, 220}), stone, 64, 30, seed);
  canvas.fill(box({kLeft, -182, kRight - kLeft, 14}), mixed(stone, kShade, 0.3));
  for (double x = kLeft; x < kRight; x += 34) {  // wire on the wall
    canvas.fill(edge(disc({x, -196}, 16), 2), iron, 0.7);
    canvas.fill(stroke({x - 8, -204}, {x + 8, -188}, 2), iron, 0.7);
  }
  for (const double x : {-330.0, -110.0, 110.0, 330.0}) {
    canvas.fill(box({x - 34, -140, 68, 62}), rgb(0x46464c));
    for (const double bar : {-20.0, 0.0, 20.0}) canvas.fill(stroke({x + bar, -140}, {x + bar, -78}, 5), rgb(0xa6a6a4));
  }
  for (const int side : {-1, 1}) {
    const double x = side * 570;
    stones(canvas, box({x - 70, -230, 140, 330}), mixed(stone, kShade, 0.12), 50, 28, seed + 3);
    canvas.fill(box({x - 90, -300, 180, 74}), rgb(0x6f5f50));
    canvas.fill(box({x - 74, -288, 148, 40}), side < 0 ? kLamp : rgb(0x50525a));
    canvas.fill(stroke({x, -290}, {x, -246}, 6), rgb(0x6f5f50));
    canvas.fill(polygon({{x - 108, -298}, {x, -366}, {x + 108, -298}}), rgb(0x4e4b50));
  }
  canvas.fill(polygon({{-500, -270}, {40, 230}, {330, 150}}), kPale, 0.2, 30);
}

void cell(Canvas& canvas, std::uint32_t seed) {
  inside(canvas, rgb(0x85858c), rgb(0x6f6c6a), rgb(0x55555e));
  stones(canvas, box(kBack), rgb(0x87878c), 74, 36, seed);
  paving(canvas, floorOf(), 0.34, 9);
  window(canvas, 0, -190, 110, 86, rgb(0xcfe0ea), rgb(0x4a4a52));
  for (const double x : {-36.0, -18.0, 18.0, 36.0}) canvas.fill(stroke({x, -270}, {x, -190}, 6), rgb(0x3c3c44));
  canvas.fill(polygon({{-50, -250}, {50, -250}, {330, 190}, {20, 190}}), rgb(0xe9f0ee), 0.28, 30);
  canvas.fill(box({-420, -6, 190, 16}, 3), rgb(0x7d5c42));  // a bunk on chains, and the days counted above it
  for (const double x : {-410.0, -244.0}) canvas.fill(stroke({x, 0}, {x + 0, -90}, 4), rgb(0x3c3c44), 0.8);
  for (int i = 0; i < 18; ++i)
    if (i % 6 < 5) canvas.fill(stroke({-390.0 + 9 * i, -130}, {-388.0 + 9 * i, -104}, 3), kPale, 0.6);
  for (int i = 0; i < 3; ++i) canvas.fill(stroke({-396.0 + 54 * i, -108}, {-348.0 + 54 * i, -126}, 3), kPale, 0.6);
  for (const int side : {-1, 1})
    for (int i = 0; i < 4; ++i)
      canvas.fill(stroke({side * (500.0 + 52 * i), kTop}, {side * (500.0 + 52 * i), kBottom}, 13), rgb(0x3c3c44));
  for (const double y : {-250.0, 60.0})
    for (const int side : {-1, 1}) canvas.fill(box({side > 0 ? 480 : kLeft, y, 220, 14}), rgb(0x4c4c55));
}

}  // namespace window::places
