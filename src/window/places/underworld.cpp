#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

// Rocks that close in from both sides, `gap` from the middle.
void rocks(Canvas& canvas, double gap, Colour colour, std::uint32_t seed) {
  const auto distance = [=](Point p) {
    const double far =
        gap + 130 * (noise({p.y / 120 + 50, p.x > 0 ? 3.0 : 9.0}, seed) - 0.5) + 30 * noise({p.y / 24 + 50, 0}, seed);
    return (far + 0.12 * std::max(0.0, 60 - std::abs(p.y)) - std::abs(p.x)) * 0.7;
  };
  canvas.fill({distance}, colour, 1, 3);
  canvas.fill({[=](Point p) {
                return std::max(distance(p), 0.5 - noise({p.x / 60 + p.y / 90 + 50, p.y / 40 - p.x / 130 + 50}, seed));
              }},
              kShade, 0.22, 0.3);
}

void spikes(Canvas& canvas, double from, double side, Colour colour, std::uint32_t seed) {
  for (int i = 0; i < 19; ++i) {
    const double x = kLeft + 76 * i, long_ = (50 + 150 * chance(i, seed)) * (0.45 + std::abs(x) / 700);
    canvas.fill(polygon({{x - 44, from}, {x + 44, from}, {x + 6, from + side * long_}}), colour, 1, 3);
  }
}

}  // namespace

void underworld(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x3c3358), rgb(0x8fb7a6), 60);
  shine(canvas, {0, 0}, 430, rgb(0xb6f5cf), 0.5);
  spikes(canvas, kTop, 1, rgb(0x5d5478), seed + 3);
  hills(canvas, 50, 150, 60, rgb(0x5f6a80), seed);
  ground(canvas, 50, rgb(0x5f6378), rgb(0x38344c), seed, 20);
  path(canvas, 50, 10, 260, 130, rgb(0x86d9b6));
  rocks(canvas, 590, rgb(0x4b4463), seed);
  spikes(canvas, kTop, 0.6, rgb(0x463f60), seed);
  for (const int side : {-1, 1}) {
    const double x = side * 440;  // stone faces that watch
    canvas.fill(box({x - 56, -110, 112, 210}, 40), rgb(0x736d8c));
    for (const double eye : {-22.0, 22.0}) {
      shine(canvas, {x + eye, -40}, 34, rgb(0xb6ffd8), 0.8);
      canvas.fill(disc({x + eye, -40}, 9), rgb(0xe6fff0));
    }
    canvas.fill(box({x - 26, 20, 52, 13}, 6), rgb(0x39344c));
    canvas.fill(polygon({{x - 9, -20}, {x + 9, -20}, {x + 15, 6}, {x - 15, 6}}), rgb(0x565070));
  }
  for (int i = 0; i < 16; ++i)
    shine(canvas, {(chance(i, seed) - 0.5) * 1400, -200 + 340 * chance(i + 40, seed)}, 14, rgb(0xd8ffe8), 0.9);
}

void forge(Canvas& canvas, std::uint32_t seed) {
  const Colour ember = rgb(0xff9a3c), hot = rgb(0xffe08a);
  sky(canvas, rgb(0x4a2a30), rgb(0xb5583a), 60);
  stones(canvas, box({kLeft, kTop, kRight - kLeft, 440}), rgb(0x75454a), 90, 44, seed);
  shine(canvas, {0, 20}, 520, ember, 0.6);
  ground(canvas, 50, rgb(0x6f4340), rgb(0x3f282c), seed);
  canvas.fill({[=](Point p) {
                return std::max(50 - p.y, (std::abs(noise({p.x / 90 + 50, p.y / 40 + 50}, seed) - 0.5) - 0.03) * 60);
              }},
              ember, 0.9, 4);
  for (const int side : {-1, 1}) {
    const double x = side * 520;
    stones(canvas, arch(x, 110, 290, 350), rgb(0x5a3a42), 48, 26, seed + 1);
    canvas.fill(arch(x, 110, 190, 230), ember);
    canvas.fill(arch(x, 110, 130, 160), hot, 1, 30);
    for (const double bar : {-50.0, 0.0, 50.0}) canvas.fill(stroke({x + bar, -110}, {x + bar, 110}, 9), rgb(0x33222a));
    for (const int horn : {-1, 1})
      canvas.fill(polygon({{x + horn * 90.0, -220}, {x + horn * 130.0, -180}, {x + horn * 150.0, -330}}),
                  rgb(0xd8c3a8));
    canvas.fill(stroke({side * 300.0, kTop}, {side * 130.0, -210}, 9), rgb(0x33222a));
  }
  canvas.fill(polygon({{-190, -240}, {190, -240}, {130, -120}, {-130, -120}}), rgb(0x4a333c));  // the crucible
  canvas.fill(box({-205, -252, 410, 24}, 10), rgb(0x6a4a52));
  canvas.fill(box({-180, -248, 360, 12}, 6), hot);
  canvas.fill(polygon({{-16, -124}, {16, -124}, {10, 70}, {-10, 70}}), hot, 1, 5);
  shine(canvas, {0, 60}, 130, hot, 0.9);
}

}  // namespace window::places
