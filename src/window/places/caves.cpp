// Dark places, each lit by one strange light.
#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

// Rock that comes out of the wall, or floats.
void ledge(Canvas& canvas, Point wall, Point tip, double thick, Colour colour, std::uint32_t seed) {
  const Point middle{(wall.x + tip.x) / 2, (wall.y + tip.y) / 2};
  canvas.fill(polygon({wall,
                       tip,
                       {std::lerp(tip.x, wall.x, 0.06), tip.y + thick * 0.4},
                       {std::lerp(middle.x, tip.x, 0.4), middle.y + thick * 0.6},
                       {middle.x, middle.y + thick},
                       {std::lerp(wall.x, middle.x, 0.3), wall.y + thick * 0.8}}),
              colour, 1, 3);
  for (int i = 1; i < 8; ++i) {
    const Point at{std::lerp(wall.x, tip.x, i / 8.0), std::lerp(wall.y, tip.y, i / 8.0)};
    canvas.fill(stroke({at.x, at.y + 8}, {at.x + 30 * chance(i, seed) - 15, at.y + thick * 0.4}, 3), kShade, 0.3, 3);
  }
  canvas.fill(stroke(wall, tip, 8), mixed(colour, kPale, 0.3), 1, 2);
}

// What hangs from the roof of a cave.
void spikes(Canvas& canvas, double longest, Colour colour, std::uint32_t seed) {
  for (int i = 0; i < 22; ++i) {
    const double x = kLeft + 64 * i + 30 * chance(i, seed), wide = 20 + 26 * chance(i + 30, seed);
    canvas.fill(
        polygon({{x - wide, kTop}, {x + wide, kTop}, {x + 4, kTop + longest * (0.4 + 0.6 * chance(i + 60, seed))}}),
        mixed(colour, kShade, 0.3 * chance(i + 90, seed)), 1, 3);
  }
}

}  // namespace

// Three vaults. A coffin stands in the light that falls through a hole above it.
void tomb(Canvas& canvas, std::uint32_t seed) {
  const Colour stone = rgb(0x7f8796), pale = rgb(0xa9b0bd);
  stones(canvas, box(kWhole), stone, 80, 42, seed);
  for (const double x : {-472.0, 472.0}) {
    canvas.fill(arch(x, 130, 462, 440), pale);
    stones(canvas, arch(x, 130, 420, 418), mixed(stone, kShade, 0.5), 60, 30, seed + 1);
    const double left = x < 0 ? kLeft : 262;
    for (const double y : {-134.0, 1.0}) {
      shelf(canvas, left, left + 431, y, pale, 26);
      for (double name = left + 50; name < left + 400; name += 118) {
        canvas.fill(box({name, y + 7, 84, 13}, 3), mixed(pale, kShade, 0.35));
        canvas.fill(stroke({name + 12, y + 13}, {name + 70, y + 13}, 2.5), kShade, 0.5);
      }
    }
  }
  canvas.fill(arch(0, 130, 420, 470), mixed(stone, kPale, 0.1));
  canvas.fill(edge(arch(0, 130, 440, 480), 20), pale);
  canvas.fill(polygon({{-74, kTop}, {70, kTop}, {52, -338}, {18, -326}, {-30, -334}, {-64, -348}}), rgb(0xe6f2ff));
  ground(canvas, 128, rgb(0x757c8a), rgb(0x3f4452), seed, 0);
  paving(canvas, below(130), 0.3, 10, 0.35);
  canvas.fill(box({-210, 96, 420, 50}, 20), kShade, 0.5, 30);
  canvas.fill(polygon({{-166, 50}, {166, 50}, {180, 134}, {-180, 134}}), mixed(stone, kPale, 0.2));
  for (const double x : {-92.0, 0.0, 92.0}) canvas.fill(edge(box({x - 34, 64, 68, 56}, 4), 4), kShade, 0.35);
  shelf(canvas, -190, 190, 31, rgb(0xc3cad6), 22);
  ray(canvas, {{-66, kTop}, {62, kTop}, {196, 130}, {-196, 130}}, rgb(0xcfe4ff), 0.45, seed);
  shine(canvas, {0, 20}, 300, rgb(0xcfe4ff), 0.4);
}

// The way out leads to the sea. Above a pale line of salt lies what the water has lost, and below it what lives there.
void seaCave(Canvas& canvas, std::uint32_t seed) {
  const Colour rock = rgb(0x55706b), ledges = rgb(0x6f8b80), sea = rgb(0x4ba39c);
  canvas.wash([=](Point p) { return mixed(mixed(rock, kShade, 0.45), rock, 0.5 + p.y / 500); });
  canvas.fill({[=](Point p) { return 0.5 - noise({p.x / 70, p.y / 44}, seed); }, kWhole}, kShade, 0.22, 0.16);
  const Shape out =
      polygon({{-226, 110}, {-196, -60}, {-142, -176}, {-30, -226}, {74, -212}, {160, -150}, {214, -30}, {236, 110}});
  canvas.fill(out, rgb(0xf3ecc9), 1, 10);
  canvas.fill(within(out, below(-66)), sea, 1, 4);
  for (int i = 0; i < 9; ++i) {
    const double x = -170 + 300 * chance(i, seed), y = -54 + 15.0 * i;
    canvas.fill(within(out, stroke({x, y}, {x + 60, y}, 3)), kPale, 0.7, 2);
  }
  for (int i = 0; i < 11; ++i) {  // the water plays on the rock
    const double y = -250 + 36.0 * i;
    canvas.fill(without({[=](Point p) {
                           return std::abs(p.y - y - 12 * std::sin(p.x / 46 + i * 1.7) - 7 * std::sin(p.x / 21 + i)) -
                                  2.5;
                         },
                         {kLeft, y - 24, kWhole.width, 48}},
                        out),
                rgb(0xa8f0d0), 0.2, 5);
  }
  spikes(canvas, 130, rgb(0x3d5854), seed);
  for (const int side : {-1, 1}) {
    ledge(canvas, {side * 700.0, -149}, {side * 212.0, -122}, 76, ledges, seed + 3);
    ledge(canvas, {side * 700.0, -9}, {side * 176.0, 21}, 90, ledges, seed + 4);
  }
  canvas.fill({[](Point p) { return std::abs(p.y - 60 - 4 * std::sin(p.x / 70)) - 3; }, {kLeft, 48, kWhole.width, 24}},
              kPale, 0.5, 4);
  ledge(canvas, {-190, 92}, {190, 92}, 60, ledges, seed + 5);
  ground(canvas, 124, rgb(0xc4b48a), rgb(0x8f8867), seed, 26);
  for (int i = 0; i < 120; ++i)
    canvas.fill(disc({-690 + 1380 * chance(i, seed), 146 + 110 * chance(i + 200, seed)}, 2 + 3 * chance(i, seed + 1)),
                kPale, 0.35);
  canvas.fill(below(238, 26, seed + 6), kPale, 0.7, 4);
  canvas.fill(below(246, 26, seed + 6), sea, 1, 3);
  shine(canvas, {0, 150}, 420, rgb(0xe9f7d6), 0.3);
  for (int i = 0; i < 16; ++i) {
    const Point at{-660 + 1320 * chance(i, seed + 9), 284 + 90 * chance(i + 40, seed)};
    canvas.fill(stroke(at, {at.x + 60, at.y}, 3), kPale, 0.5, 3);
  }
}

// Before the dark tower the ground is torn open, and slabs of it float towards the portal.
void portal(Canvas& canvas, std::uint32_t seed) {
  const Colour violet = rgb(0xb46bff), earth = rgb(0x4c3a4a), grass = rgb(0x6d7a4e);
  tower(canvas, seed);
  canvas.fill(box(kWhole), rgb(0x8c2436), 0.34);
  for (int i = 0; i < 44; ++i) {  // all is drawn into it
    const double angle = 6.283 * chance(i, seed), from = 200 + 120 * chance(i + 50, seed);
    const double to = from + 130 + 260 * chance(i + 90, seed);
    const Point way{std::cos(angle), 0.75 * std::sin(angle)};
    canvas.fill(stroke({way.x * from, -54 + way.y * from}, {way.x * to, -54 + way.y * to}, 3), rgb(0xe9c8ff), 0.35, 4);
  }
  shine(canvas, {0, -54}, 330, violet, 0.75);
  ground(canvas, 128, rgb(0x4a3846), rgb(0x241c28), seed, 30);
  for (int i = 0; i < 7; ++i) {  // torn open
    Point at{-150 + 50.0 * i, 134};
    for (int bend = 1; bend <= 4; ++bend) {
      const Point next{at.x + (at.x - 0) * 0.42 + 90 * (chance(i * 5 + bend, seed) - 0.5), 134 + 62.0 * bend};
      canvas.fill(stroke(at, next, 5 + 4.0 * bend), rgb(0x17111c), 1, 3);
      canvas.fill(stroke(at, next, 2 + 2.0 * bend), violet, 0.75, 4);
      at = next;
    }
  }
  for (const int side : {-1, 1})
    for (const auto& [wall, tip] : {std::pair<Point, Point>{{502, -194}, {196, -219}}, {{700, -54}, {176, -29}}}) {
      const Point from{side * wall.x, wall.y}, to{side * tip.x, tip.y};
      ledge(canvas, from, to, 62, earth, seed + 2);
      canvas.fill(stroke(from, to, 14), grass, 1, 4);
      for (int i = 1; i < 12; ++i) {
        const Point at{std::lerp(from.x, to.x, i / 12.0), std::lerp(from.y, to.y, i / 12.0)};
        if (i % 2) canvas.fill(stroke({at.x, at.y + 34}, {at.x + 10, at.y + 58 + 24 * chance(i, seed)}, 3), earth);
      }
      canvas.fill(stroke({to.x, to.y + 2}, {std::lerp(to.x, from.x, 0.06), to.y + 26}, 7), violet, 0.9, 5);
    }
}

// The back of an altar has shelves like ribs, with a green light below each.
void altar(Canvas& canvas, std::uint32_t seed) {
  const Colour stone = rgb(0x675a7c), green = rgb(0x86f2b4);
  underworld(canvas, seed);
  canvas.fill(box(kWhole), kShade, 0.4);
  for (int i = 0; i < 18; ++i) {  // roots
    const double x = -680 + 80.0 * i, end = kTop + 50 + 60 * chance(i, seed);
    canvas.fill(stroke({x, kTop}, {x + 30, kTop + 30}, 16), rgb(0x5a4338));
    canvas.fill(stroke({x + 30, kTop + 30}, {x + 50 * chance(i + 40, seed), end}, 9), rgb(0x5a4338));
  }
  for (const int side : {-1, 1}) {
    canvas.fill(polygon({{side * 376.0, -34}, {side * 700.0, -64}, {side * 700.0, 170}, {side * 350.0, 170}}),
                mixed(stone, kShade, 0.25), 1, 3);
    for (const double x : {450.0, 540.0, 630.0}) {
      canvas.fill(edge(disc({side * x, 60}, 26), 5), green, 0.5, 3);
      canvas.fill(stroke({side * x, 30}, {side * x, 92}, 5), green, 0.5, 3);
    }
    canvas.fill(stroke({side * 372.0, -34}, {side * 700.0, -64}, 9), mixed(stone, kPale, 0.25), 1, 2);
  }
  stones(canvas, polygon({{-322, -148}, {322, -148}, {346, 176}, {-346, 176}}), stone, 90, 57, seed + 1);
  for (const double y : {-120.0, -8.0}) canvas.fill(box({-300, y, 600, 84}, 30), mixed(stone, kShade, 0.65));
  for (const double y : {-126.0, -12.0, 100.0}) shine(canvas, {0, y + 20}, 230, green, 0.4);
  shelf(canvas, -346, 346, -148, mixed(stone, kPale, 0.25), 22);
  shelf(canvas, -306, 306, -34, mixed(stone, kPale, 0.2), 18);
  shelf(canvas, -320, 320, 78, mixed(stone, kPale, 0.2), 18);
  ground(canvas, 150, rgb(0x4d4563), rgb(0x2a2438), seed, 8);
  paving(canvas, below(160), 0.3, 10, 0.35);
  shelf(canvas, 150, 272, 192, rgb(0x8d80a6), 22);  // somebody sits on that step
  shine(canvas, {211, 150}, 110, green, 0.7);
}

}  // namespace window::places
