#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

void house(Canvas& canvas, double x, double foot, double width, double height, Colour wall, Colour roof, int lit) {
  const double left = x - width / 2, top = foot - height;
  canvas.fill(box({left, top, width, height}), wall);
  canvas.fill(polygon({{left - 14, top + 4}, {x, top - width * 0.55}, {left + width + 14, top + 4}}), roof);
  canvas.fill(box({x + width * 0.2, top - width * 0.5, width * 0.12, width * 0.34}), roof);
  int number = 0;
  for (double y = top + 26; y + 50 < foot; y += 78)
    for (const double side : {-0.25, 0.25})
      window(canvas, x + side * width, y + 44, width * 0.2, 40,
             number++ % 3 == lit % 3 ? kLamp : mixed(wall, kShade, 0.55), roof);
}

void fir(Canvas& canvas, double x, double foot, double height, Colour colour) {
  canvas.fill(box({x - height * 0.025, foot - height * 0.2, height * 0.05, height * 0.2}), mixed(kWood, kShade, 0.3));
  for (const double share : {0.12, 0.36, 0.6})
    canvas.fill(polygon({{x, foot - height * (share + 0.42)},
                         {x + height * (0.26 - share * 0.24), foot - height * share},
                         {x - height * (0.26 - share * 0.24), foot - height * share}}),
                colour, 1, 3);
}

}  // namespace

void street(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7f9fb4), rgb(0xf0dcb8), 40);
  hills(canvas, 20, 90, 150, rgb(0xb9bfae), seed);
  ground(canvas, 40, rgb(0xc3b291), rgb(0x857358), seed);
  paving(canvas, below(48), 0.22, 12);
  constexpr std::array kWalls{rgb(0xd9c09a), rgb(0xc79d7e), rgb(0xb9ab93), rgb(0xcfae84)};
  constexpr std::array kRoofs{rgb(0x8c4f3d), rgb(0x6f5a55), rgb(0x7c4a46)};
  for (int row = 3; row >= 0; --row)
    for (const int side : {-1, 1}) {
      const int number = row * 2 + (side > 0);
      const double near = 1 - row * 0.2;
      house(canvas, side * (190 + 430 * near * near), 46 + 90 * near * near, 90 + 150 * near,
            110 + 230 * near * near + 40 * chance(number, seed),
            mixed(kWalls[(seed + static_cast<std::uint32_t>(number)) % 4], rgb(0xf0dcb8), row * 0.16),
            mixed(kRoofs[(seed + static_cast<std::uint32_t>(number)) % 3], rgb(0xf0dcb8), row * 0.18), number);
    }
}

void gates(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x86a6bf), rgb(0xf2dcb4), 60);
  hills(canvas, 0, 110, 190, rgb(0xa9b79c), seed);
  ground(canvas, 50, rgb(0xb9ae84), rgb(0x7c744f), seed);
  const Shape way = polygon({{-90, 50}, {90, 50}, {420, 400}, {-420, 400}});
  canvas.fill(way, rgb(0xcdb68f), 1, 8);
  paving(canvas, way, 0.2, 12);
  const Colour stone = rgb(0xb3a48c), roof = rgb(0x87513f);
  stones(canvas, box({kLeft, -120, kRight - kLeft, 180}), stone, 46, 22, seed);
  for (double x = kLeft; x < kRight; x += 52) canvas.fill(box({x, -142, 30, 24}), stone);
  canvas.fill(arch(0, 60, 210, 200), rgb(0x6a5544));
  canvas.fill(arch(0, 60, 180, 185), rgb(0xe4cda3));
  house(canvas, 34, 60, 60, 90, rgb(0xcfae84), rgb(0xa97862), 1);
  for (double x = -75; x < 90; x += 30) canvas.fill(stroke({x, -125}, {x, -75}, 5), rgb(0x4a3a33));
  canvas.fill(stroke({-90, -88}, {90, -88}, 5), rgb(0x4a3a33));
  for (const int side : {-1, 1}) {
    stones(canvas, box({side * 190.0 - 62, -260, 124, 330}), mixed(stone, kPale, 0.15), 40, 20, seed + 1);
    for (const double x : {-62.0, -22.0, 18.0})
      canvas.fill(box({side * 190 + x, -284, 26, 26}), mixed(stone, kPale, 0.15));
    canvas.fill(polygon({{side * 190.0 - 50, -276}, {side * 190.0, -372}, {side * 190.0 + 50, -276}}), roof);
    window(canvas, side * 190, -150, 24, 56, kLamp, rgb(0x5a4a40));
    canvas.fill(polygon({{side * 190.0 - 26, -126},
                         {side * 190.0 + 26, -126},
                         {side * 190.0 + 26, -30},
                         {side * 190.0, -8},
                         {side * 190.0 - 26, -30}}),
                rgb(0x9c3f3a), 0.85);
    fir(canvas, side * 590, 110, 300, rgb(0x6d8560));
    fir(canvas, side * 460, 80, 190, rgb(0x84986f));
  }
}

void room(Canvas& canvas, std::uint32_t seed) {
  constexpr std::array kPapers{rgb(0xc2b48c), rgb(0xb99a86), rgb(0x9fb0a0), rgb(0xa9a3b8)};
  const Colour paper = kPapers[seed % 4];
  inside(canvas, paper, rgb(0x96704e), mixed(paper, kPale, 0.45));
  canvas.fill(within(box(kBack), {[](Point p) { return 8 - std::abs(std::fmod(p.x + 9000, 40) - 20); }}), kPale, 0.12,
              2);
  paving(canvas, floorOf(), 0.2, 0, 0.4);
  canvas.fill(box({kBack.left, -40, kBack.width, 90}), mixed(kWood, paper, 0.2), 0.8);
  for (double x = kBack.left + 44; x < 440; x += 88) canvas.fill(edge(box({x - 34, -26, 68, 62}, 3), 2.5), kShade, 0.3);
  for (const double x : {-330.0, 330.0}) {
    window(canvas, x, -64, 100, 180, rgb(0xcfe3e6), rgb(0xf3ead6));
    for (const int side : {-1, 1})
      canvas.fill(polygon({{x + side * 30, -262}, {x + side * 92, -262}, {x + side * 84, -30}, {x + side * 62, -30}}),
                  rgb(0x9c4a45), 0.9, 3);
  }
}

void shop(Canvas& canvas, std::uint32_t seed) {
  inside(canvas, rgb(0x8d6f78), rgb(0x7c5a45), rgb(0x5d4756));
  paving(canvas, floorOf(), 0.2, 0, 0.4);
  constexpr std::array kGlass{rgb(0x6fae8f), rgb(0xc9823f), rgb(0x9c5f9e), rgb(0xc2504a), rgb(0x5f93b5), rgb(0xd9c06a)};
  for (const int side : {-1, 1})
    for (int shelf = 0; shelf < 4; ++shelf) {
      const double y = -210 + 78 * shelf, left = side < 0 ? -640 : 330;
      canvas.fill(box({left, y - 62, 310, 66}), rgb(0x4c3540), 0.75);
      for (int i = 0; i < 9; ++i) {
        const std::uint32_t own = seed + static_cast<std::uint32_t>(i + 10 * shelf + side * 40 + 50);
        const double x = left + 22 + 33.5 * i, tall = 24 + 26 * chance(1, own), wide = 20 + 8 * chance(2, own);
        if (own % 7 == 0) {  // a skull among the bottles
          canvas.fill(disc({x, y - 18}, 13), rgb(0xece0c8));
          canvas.fill(box({x - 8, y - 12, 16, 12}, 3), rgb(0xece0c8));
          for (const double eye : {-5.0, 5.0}) canvas.fill(disc({x + eye, y - 18}, 3.4), kShade);
          continue;
        }
        canvas.fill(box({x - wide / 2, y - tall, wide, tall}, 6), kGlass[own % 6], 0.95);
        canvas.fill(box({x - 4, y - tall - 9, 8, 11}, 2), rgb(0xd8c29c));
        canvas.fill(box({x - wide / 2 + 3, y - tall + 6, 3, tall * 0.5}, 1), kPale, 0.5);
      }
      canvas.fill(box({left - 6, y, 322, 9}), rgb(0xa57a50));
    }
  for (int i = 0; i < 9; ++i) {  // what hangs from the beam
    const double x = -280 + 70 * i, end = -300 + 40 * chance(i, seed);
    canvas.fill(stroke({x, -384}, {x, end}, 2), kShade, 0.7);
    if (i % 3 == 1) canvas.fill(box({x - 13, end, 26, 34}, 9), kLamp);
    else
      for (const double lean : {-10.0, 0.0, 10.0})
        canvas.fill(stroke({x, end}, {x + lean, end + 36}, 6), i % 3 ? rgb(0x7d8f57) : rgb(0xb5836a));
    if (i % 3 == 1) shine(canvas, {x, end + 16}, 80, kLamp, 0.5);
  }
  boards(canvas, box({-250, 10, 500, 76}), rgb(0x8e6142), 50, seed);
  canvas.fill(box({-264, 0, 528, 14}, 3), rgb(0xb98a5c));
}

}  // namespace window::places
