// The four places of the secret game. Somebody has tipped out all that was in them, onto whatever has room for it.
#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

constexpr Colour kRed = rgb(0xb2453f), kCream = rgb(0xeadfc4);

// Under an awning: hooks, a board behind and a counter.
void stall(Canvas& canvas, double left, std::uint32_t seed, Colour cloth) {
  constexpr double wide = 448;
  canvas.fill(box({left - 10, 176, wide + 20, 34}), kShade, 0.4, 20);
  boards(canvas, box({left + 8, -190, wide - 16, 290}), mixed(kWood, kShade, 0.35), 52, seed);
  for (const double x : {left, left + wide - 16}) canvas.fill(box({x, -200, 16, 390}, 3), rgb(0xa5764d));
  canvas.fill(box({left, -172, wide, 10}), rgb(0xa5764d));
  hooks(canvas, left + 36, left + wide - 20, -164, kGold);
  shelf(canvas, left + 14, left + wide - 14, -12, rgb(0xb98a5c), 12);
  boards(canvas, box({left - 6, 90, wide + 12, 104}), rgb(0x8e6142), 64, seed + 1);
  shelf(canvas, left - 16, left + wide + 16, 78, rgb(0xc2935f), 22);
  for (int i = 0; i < 12; ++i) {
    const double x = left - 16 + 40 * i;
    canvas.fill(either(box({x, -256, 40, 62}), disc({x + 20, -196}, 20)), i % 2 ? kCream : cloth);
  }
  canvas.fill(box({left - 16, -262, 480, 14}, 4), mixed(cloth, kShade, 0.3));
}

// A drum to stand on.
void drum(Canvas& canvas, double x, double top, double wide, double foot, Colour colour) {
  canvas.fill(box({x - wide / 2, top, wide, foot - top}, 4), colour);
  for (double star = x - wide / 2 + 44; star < x + wide / 2 - 20; star += 62)
    canvas.fill(polygon({{star, top + 26}, {star + 11, top + 46}, {star, top + 66}, {star - 11, top + 46}}), kLamp,
                0.9);
  shelf(canvas, x - wide / 2 - 8, x + wide / 2 + 8, top, rgb(0xe3bb66), 14);
}

void plinth(Canvas& canvas, double x, double top, double foot) {
  const Colour marble = rgb(0xd8d0d4);
  canvas.fill(box({x - 44, foot - 8, 88, 22}), kShade, 0.4, 14);
  canvas.fill(box({x - 30, top, 60, foot - top}), marble);
  for (const double groove : {-14.0, 0.0, 14.0})
    canvas.fill(stroke({x + groove, top + 30}, {x + groove, foot - 26}, 3), kShade, 0.22, 2);
  canvas.fill(box({x - 38, foot - 16, 76, 18}, 2), marble);
  shelf(canvas, x - 40, x + 40, top, mixed(marble, kPale, 0.4), 14);
}

}  // namespace

// Two stalls before the gates of the town, and a cart that has just come in.
void market(Canvas& canvas, std::uint32_t seed) {
  gates(canvas, seed);
  stall(canvas, -688, seed, kRed);
  stall(canvas, 240, seed + 3, rgb(0x4f7a8c));
  canvas.fill(box({-190, 150, 380, 34}), kShade, 0.4, 18);
  boards(canvas, box({-184, 14, 368, 86}), rgb(0x9a6b45), 46, seed + 5);
  shelf(canvas, -196, 196, 4, rgb(0xc2935f), 16);
  for (const double x : {-118.0, 118.0}) cartwheel(canvas, {x, 112}, 58, rgb(0x5d4330));
}

// A tent fills the square. Before it stand drums, and a rope with hooks is stretched from house to house.
void bigTop(Canvas& canvas, std::uint32_t seed) {
  street(canvas, seed);
  constexpr int kStripes = 10;
  constexpr double wide = 720, stripe = wide / kStripes;
  for (int i = 0; i < kStripes; ++i) {
    const double x = -wide / 2 + stripe * i;
    const Colour cloth = i % 2 ? kCream : kRed;
    canvas.fill(box({x, -120, stripe + 1, 240}), mixed(cloth, kShade, 0.22));
    canvas.fill(polygon({{0, -330}, {x - 12, -116}, {x + stripe + 1, -116}}), cloth);
    canvas.fill(disc({x + stripe / 2, -118}, stripe / 2), cloth);
  }
  canvas.fill(stroke({0, -326}, {0, -380}, 5), kWood);
  canvas.fill(polygon({{0, -380}, {58, -364}, {0, -346}}), kGold);
  for (const int side : {-1, 1}) {
    canvas.fill(stroke({side * 700.0, -300}, {side * 60.0, -270}, 5), rgb(0xdcc79d));
    for (double x = 90; x < 690; x += 62) canvas.fill(edge(disc({side * x, -262 - 30 * x / 640}, 8), 4), kGold);
  }
  drum(canvas, 0, -58, 440, 60, rgb(0x5f6fa0));
  drum(canvas, 0, 26, 680, 140, rgb(0x8c4a7a));
  drum(canvas, 0, 112, 920, 206, rgb(0x3f7f86));
}

// Books between two windows, and a chest of drawers under each.
void study(Canvas& canvas, std::uint32_t seed) {
  room(canvas, seed);
  const Colour oak = rgb(0x8a5f40);
  canvas.fill(box({-206, 130, 412, 30}), kShade, 0.4, 18);
  canvas.fill(box({-196, -316, 392, 460}, 6), mixed(oak, kShade, 0.2));
  for (const double y : {-222.0, -126.0, -30.0, 66.0}) {
    canvas.fill(box({-180, y - 84, 360, 86}), mixed(oak, kShade, 0.62));
    shelf(canvas, -188, 188, y, oak, 12);
  }
  canvas.fill(box({-212, -330, 424, 20}, 5), mixed(oak, kPale, 0.18));
  for (const int side : {-1, 1}) {
    const double left = side < 0 ? -672 : 232;
    canvas.fill(box({left - 6, 196, 452, 30}), kShade, 0.4, 18);
    canvas.fill(box({left, 60, 440, 150}, 4), mixed(oak, kShade, 0.12));
    for (const double x : {left + 12, left + 226})
      for (const double y : {80.0, 144.0}) {
        canvas.fill(edge(box({x, y, 202, 56}, 4), 4), kShade, 0.4);
        canvas.fill(disc({x + 101, y + 28}, 7), kGold);
      }
    shelf(canvas, left - 12, left + 452, 48, mixed(oak, kPale, 0.2), 18);
    shelf(canvas, side * 330 - 90, side * 330 + 90, -66, rgb(0xf3ead6), 12);
  }
}

// Cases of glass on both sides, and the best pieces on plinths between them.
void museum(Canvas& canvas, std::uint32_t seed) {
  hall(canvas, seed);
  for (const int side : {-1, 1}) {
    const double left = side < 0 ? -680 : 250;
    canvas.fill(box({left - 8, 150, 446, 34}), kShade, 0.4, 18);
    canvas.fill(box({left, -216, 430, 330}, 4), rgb(0x3d4f63), 0.86);
    for (const double y : {-116.0, -16.0}) shelf(canvas, left + 8, left + 422, y, rgb(0xbcd3da), 9);
    canvas.fill(polygon({{left + 40, -210}, {left + 120, -210}, {left + 20, 90}, {left + 10, 90}}), kPale, 0.14, 8);
    canvas.fill(box({left - 6, 92, 442, 78}, 4), rgb(0x6b4a3c));
    shelf(canvas, left - 10, left + 440, 84, kGold, 14);
    canvas.fill(edge(box({left, -220, 430, 308}, 4), 9), kGold);
    shelf(canvas, left - 10, left + 440, -226, mixed(kGold, kPale, 0.3), 12);
  }
  for (const double x : {-172.0, -86.0, 0.0, 86.0, 172.0}) plinth(canvas, x, -110 + std::abs(x) * 0.75, 150);
}

}  // namespace window::places
