#include "window/places.h"

#include <algorithm>
#include <cmath>

namespace window {

namespace {

constexpr Colour kLamp = rgb(0xffd98a), kShade = rgb(0x1d1a22), kPale = rgb(0xfff8e6), kWood = rgb(0x7a5a41);
constexpr double kLeft = -kPlace.x / 2 - 10, kRight = -kLeft, kTop = -kPlace.y / 2 - 10, kBottom = -kTop;
constexpr Point kFar{0, -130};               // where lines that lead away from the player meet
constexpr Rect kBack{-440, -300, 880, 350};  // the wall across from the player

double chance(int of, std::uint32_t seed) { return noise({of * 3.0 + 1, 0}, seed); }

void sky(Canvas& canvas, Colour high, Colour low, double horizon) {
  canvas.wash([=](Point p) { return mixed(high, low, (p.y - kTop) / (horizon - kTop)); });
}

void shine(Canvas& canvas, Point at, double radius, Colour colour, double strength = 0.6) {
  canvas.fill(disc(at, radius), colour, strength, 2 * radius);
}

Shape below(double y, double rough = 0, std::uint32_t seed = 0) {
  return {[=](Point p) {
            return y + (rough > 0 ? rough * noise({p.x / 90 + 50, 0}, seed) : 0) - p.y;
          },
          {kLeft, y, kRight - kLeft, kBottom - y}};
}

void ground(Canvas& canvas, double y, Colour far, Colour near, std::uint32_t seed, double rough = 8) {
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

Shape arch(double x, double foot, double width, double height) {
  return within(box({x - width / 2, foot - height, width, height + width}, width / 2),
                box({x - width / 2, foot - height, width, height}));
}

// The joints of a wall of stones or bricks.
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

// Boards side by side.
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

// Joints of a floor that leads away from the player.
void paving(Canvas& canvas, const Shape& floor, double width, double rows, double strength = 0.25) {
  const auto distance = [=](Point p) {
    const double depth = std::max(p.y - kFar.y, 1.0);
    const double across = (p.x - kFar.x) / depth / std::max(width, 1e-3), away = rows * 180 / depth;
    const double x = width > 0 ? std::abs(across - std::round(across)) * width * depth : 1e3;
    const double y = rows > 0 ? std::abs(away - std::round(away)) * depth * depth / (rows * 180) : 1e3;
    return std::min(x, y) - 1;
  };
  canvas.fill(within(floor, {distance, floor.reach}), kShade, strength, 2);
}

// A way that winds towards the player.
void path(Canvas& canvas, double from, double narrow, double wide, double bend, Colour colour) {
  const auto distance = [=](Point p) {
    const double near = std::max(p.y - from, 0.0) / (kBottom - from);
    const double middle = bend * std::sin(7 * std::sqrt(near)) * std::sqrt(near);
    return std::max((std::abs(p.x - middle) - std::lerp(narrow, wide, near * near)) * 0.7, from - p.y);
  };
  canvas.fill({distance, below(from).reach}, colour, 0.9, 6);
}

// A room as a box that the player looks into.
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

void yard(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x8fb0bd), rgb(0xf4e2b8), 50);
  hills(canvas, 20, 100, 200, rgb(0xaab789), seed);
  ground(canvas, 50, rgb(0xc6b27c), rgb(0x8a7345), seed);
  const Colour red = rgb(0xa65a45), trim = rgb(0xf1e4c8);
  boards(canvas,
         polygon({{-670, 80}, {-670, -110}, {-620, -210}, {-490, -270}, {-360, -210}, {-310, -110}, {-310, 80}}), red,
         22, seed);
  canvas.fill(stroke({-680, -108}, {-624, -214}, 14), rgb(0x6b4a3f));
  canvas.fill(stroke({-624, -214}, {-490, -276}, 14), rgb(0x6b4a3f));
  canvas.fill(stroke({-490, -276}, {-356, -214}, 14), rgb(0x6b4a3f));
  canvas.fill(stroke({-356, -214}, {-300, -108}, 14), rgb(0x6b4a3f));
  canvas.fill(box({-550, -70, 120, 150}), rgb(0x5c3a31));
  canvas.fill(edge(box({-550, -70, 120, 150}), 7), trim);
  canvas.fill(either(stroke({-550, -70}, {-430, 80}, 6), stroke({-430, -70}, {-550, 80}, 6)), trim);
  canvas.fill(edge(box({-520, -190, 60, 52}), 6), trim);
  for (double x = -270; x < 700; x += 74) {
    canvas.fill(box({x, -20, 13, 92}, 3), rgb(0x8a6a4a));
    canvas.fill(box({x - 10, 0, 84, 9}), rgb(0x9c7b57));
    canvas.fill(box({x - 10, 32, 84, 9}), rgb(0x9c7b57));
  }
  for (const double x : {470.0, 590.0}) {
    canvas.fill(box({x, 20, 130, 90}, 40), rgb(0xdcb659));
    canvas.fill(edge(disc({x + 45, 65}, 30), 3), rgb(0xa8823a), 0.7);
    canvas.fill(edge(disc({x + 45, 65}, 16), 3), rgb(0xa8823a), 0.7);
  }
  canvas.fill(box({520, -50, 130, 80}, 36), rgb(0xe2c069));
  canvas.fill(edge(disc({565, -10}, 26), 3), rgb(0xa8823a), 0.7);
}

void prison(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x77858f), rgb(0xc9cbc2), 20);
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

void docks(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x6f9ab3), rgb(0xf0e0c2), -20);
  shine(canvas, {120, -110}, 190, kPale, 0.7);
  water(canvas, -20, rgb(0x9fc0c0), rgb(0x3f7480), 0.4, seed);
  canvas.fill(polygon({{350, 0}, {420, -52}, {520, -72}, {kRight, -40}, {kRight, 30}, {380, 20}}), rgb(0x7b7f78), 1, 3);
  for (int band = 0; band < 5; ++band) {
    const double top = -70 - 50 * band, wide = 46 - 5 * band;
    canvas.fill(polygon({{560 - wide, top}, {560 + wide, top}, {560 + wide - 5, top - 50}, {560 - wide + 5, top - 50}}),
                band % 2 ? rgb(0xf3ead8) : rgb(0xb9503f));
  }
  canvas.fill(box({528, -334, 64, 16}), rgb(0x4a4a50));
  canvas.fill(box({542, -362, 36, 30}), kLamp);
  canvas.fill(polygon({{534, -360}, {560, -384}, {586, -360}}), rgb(0x8c3f34));
  canvas.fill(polygon({{545, -348}, {-100, -390}, {-100, -280}}), kLamp, 0.28, 40);
  const Colour hull = rgb(0x6e4c3a), sail = rgb(0xf1e6cf);
  canvas.fill(polygon({{-640, -40}, {-300, -40}, {-345, 40}, {-600, 40}}), hull);
  canvas.fill(stroke({-636, -26}, {-304, -26}, 6), rgb(0xd0a85c));
  for (const double x : {-560.0, -430.0}) {
    canvas.fill(stroke({x, -40}, {x, -350}, 7), rgb(0x5a4334));
    for (const double y : {-320.0, -200.0}) {
      canvas.fill(polygon({{x - 46, y}, {x + 46, y}, {x + 60, y + 100}, {x, y + 84}, {x - 60, y + 100}}), sail, 0.95);
      canvas.fill(stroke({x - 52, y}, {x + 52, y}, 5), rgb(0x5a4334));
    }
  }
  canvas.fill(stroke({-300, -44}, {-215, -100}, 6), rgb(0x5a4334));
  const Shape pier = polygon({{-190, 70}, {190, 70}, {620, 400}, {-620, 400}});
  canvas.fill(pier, rgb(0xb3906a));
  paving(canvas, pier, 0, 14, 0.4);
  for (const int side : {-1, 1})
    for (const double near : {0.0, 0.2, 0.5})
      canvas.fill(box({side * (210 + 430 * near) - 10 - 8 * near, 40 + 250 * near, 20 + 16 * near, 60 + 60 * near}, 6),
                  rgb(0x6b4f3a));
}

void lake(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x5f7396), rgb(0xd9dbe2), -20);
  shine(canvas, {-200, -250}, 150, kPale, 0.5);
  canvas.fill(disc({-200, -250}, 40), rgb(0xfbf7ea), 1, 3);
  canvas.fill({[=](Point p) {
                return -20 - (230 * std::pow(noise({p.x / 210 + 40, 0}, seed), 1.3)) - p.y;
              }},
              rgb(0x93a3bb), 1, 3);
  hills(canvas, 0, 70, 60, rgb(0x71858f), seed + 2);
  water(canvas, -10, rgb(0xcfd9e2), rgb(0x7890a8), 0.6, seed);
  canvas.fill(polygon({{-230, -10}, {-170, -10}, {-80, 400}, {-320, 400}}), kPale, 0.35, 60);
  ground(canvas, 170, rgb(0x8d9480), rgb(0x5f6b58), seed, 26);
  for (int i = 0; i < 34; ++i) {
    const double side = i % 2 ? 1 : -1, x = side * (390 + 290 * chance(i, seed)),
                 foot = 190 + 20 * chance(i + 50, seed);
    const double tall = 120 + 130 * chance(i + 90, seed), lean = 30 * (chance(i + 130, seed) - 0.5);
    canvas.fill(stroke({x, foot}, {x + lean, foot - tall}, 4), rgb(0x5f7556));
    if (i % 3 == 0) canvas.fill(stroke({x + lean, foot - tall - 16}, {x + lean, foot - tall + 16}, 12), rgb(0x7a5638));
  }
  canvas.fill(polygon({{300, 70}, {520, 70}, {490, 104}, {330, 104}}), rgb(0x70513d));
  canvas.fill(stroke({296, 70}, {524, 70}, 6), rgb(0xb78d60));
}

// A bare trunk with crooked branches.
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

void marsh(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7d8f7c), rgb(0xd5d9b0), 0);
  hills(canvas, 0, 80, 50, rgb(0x9fac8a), seed);
  ground(canvas, 10, rgb(0x8c9a6b), rgb(0x4d5f45), seed);
  for (int i = 0; i < 9; ++i) {
    const double near = (i + 0.5) / 9, x = (chance(i, seed) - 0.5) * 1500, y = 30 + 230 * near, wide = 90 + 230 * near;
    const Shape pool{
        [=](Point p) { return (std::hypot((p.x - x) / wide, (p.y - y) / (wide * 0.16)) - 1) * wide * 0.16; },
        {x - wide, y - wide * 0.16, 2 * wide, wide * 0.32}};
    canvas.fill(pool, rgb(0xa9b992), 0.9, 3);
    canvas.fill(edge(pool, 3), rgb(0x4d5f45), 0.5, 3);
  }
  for (const auto& [x, height] :
       {std::pair{-600.0, 440.0}, {-440.0, 300.0}, {610.0, 470.0}, {455.0, 280.0}, {-250.0, 170.0}, {260.0, 150.0}})
    deadTree(canvas, x, 20 + height * 0.28, height, mixed(rgb(0x4a4a3c), rgb(0xb5bd98), 0.75 - height / 620),
             seed + static_cast<std::uint32_t>(height));
  for (const double y : {-20.0, 60.0, 150.0})
    canvas.fill({[=](Point p) {
                  return std::abs(p.y - y - 20 * noise({p.x / 200 + 50, 0}, seed)) - 14;
                }},
                rgb(0xe4e8cc), 0.35, 50);
  for (const double x : {-510.0, 530.0, 380.0}) shine(canvas, {x, 90}, 26, rgb(0xd9ff9a), 0.9);
}

void wood(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7ea385), rgb(0xe9ecc0), 40);
  ground(canvas, 40, rgb(0x9aa868), rgb(0x4f6340), seed);
  const Shape path = polygon({{-40, 44}, {50, 44}, {330, 400}, {-230, 400}});
  canvas.fill(path, rgb(0xc9b98a), 0.8, 20);
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 14 - 3 * row; ++i) {
      const double near = row / 3.0, side = i % 2 ? 1 : -1;
      const double x = side * (50 + 120 * near + (630 - 130 * near) * chance(i + 20 * row, seed)),
                   wide = 14 + 52 * near * near;
      const double foot = 50 + 110 * near;
      const Colour bark = mixed(rgb(0xb9c49a), rgb(0x5a4a3a), near);
      canvas.fill(polygon({{x - wide * 0.8, foot},
                           {x + wide * 0.8, foot},
                           {x + wide * 0.4, foot - 90},
                           {x + wide * 0.36, kTop},
                           {x - wide * 0.36, kTop},
                           {x - wide * 0.4, foot - 90}}),
                  bark, 1, 3);
      canvas.fill(stroke({x, -200 + 60 * near}, {x + side * wide * 2.2, -290 + 40 * near}, wide * 0.3), bark, 1, 3);
    }
  const auto leaves = [=](Point p) {
    return (p.y + 300 - 60 * std::abs(p.x) / 683 - 70 * noise({p.x / 60 + 50, p.y / 60 + 50}, seed) -
            26 * noise({p.x / 17 + 50, p.y / 17 + 50}, seed + 1));
  };
  canvas.fill({leaves, {kLeft, kTop, kRight - kLeft, 240}}, rgb(0x7c9a5c), 1, 6);
  canvas.fill({[=](Point p) {
                 return leaves({p.x + 40, p.y + 34});
               },
               {kLeft, kTop, kRight - kLeft, 240}},
              rgb(0x5b7c49), 1, 6);
  for (const double x : {-160.0, 60.0, 250.0})
    canvas.fill(polygon({{x, -390}, {x + 60, -390}, {x - 90, 120}, {x - 230, 120}}), rgb(0xfdf7cc), 0.22, 40);
}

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

void wheel(Canvas& canvas, Point at, double radius, int spokes, double wide, Colour colour) {
  for (int i = 0; i < spokes; ++i) {
    const double angle = 6.2832 * i / spokes, x = std::cos(angle), y = std::sin(angle);
    canvas.fill(stroke(at, {at.x + x * radius, at.y + y * radius}, wide * 0.7), colour);
    canvas.fill(stroke({at.x + x * radius * 0.96, at.y + y * radius * 0.96},
                       {at.x + x * radius * 1.14, at.y + y * radius * 1.14}, wide * 1.6),
                colour);
  }
  canvas.fill(edge(disc(at, radius), wide), colour);
  canvas.fill(edge(disc(at, radius * 0.78), wide * 0.5), colour);
  canvas.fill(disc(at, radius * 0.14), mixed(colour, kShade, 0.35));
}

void mill(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x86a9b8), rgb(0xf3e3bd), 40);
  hills(canvas, 20, 120, 160, rgb(0xa7b78a), seed);
  ground(canvas, 50, rgb(0xb6b07c), rgb(0x756b45), seed);
  canvas.fill(polygon({{-683, 90}, {-260, 74}, {-120, 400}, {-700, 400}}), rgb(0x86abb0), 1, 6);
  stones(canvas, box({-680, -60, 260, 170}), rgb(0xa59a88), 40, 22, seed);
  boards(canvas, box({-680, -200, 260, 142}), rgb(0xa67f58), 20, seed);
  canvas.fill(polygon({{-720, -196}, {-560, -330}, {-396, -196}}), rgb(0x7c4f42));
  window(canvas, -610, -90, 40, 66, kLamp, rgb(0x5c4334));
  wheel(canvas, {-390, 10}, 118, 12, 11, rgb(0x6b4c37));
  const Colour sail = rgb(0xefe3c6);  // and a windmill behind the yard
  canvas.fill(polygon({{500, 70}, {660, 70}, {626, -180}, {534, -180}}), rgb(0xd8c8a8));
  canvas.fill(polygon({{520, -176}, {580, -244}, {640, -176}}), rgb(0x7c4f42));
  canvas.fill(arch(580, 70, 46, 80), rgb(0x6b4c37));
  for (int i = 0; i < 4; ++i) {
    const double angle = 0.5 + 1.5708 * i, x = std::cos(angle), y = std::sin(angle);
    const auto at = [=](double far, double beside) {
      return Point{580 + x * far - y * beside, -190 + y * far + x * beside};
    };
    canvas.fill(polygon({at(40, 0), at(165, 0), at(165, 34), at(40, 34)}), sail, 0.9);
    canvas.fill(stroke(at(0, 0), at(170, 0), 7), rgb(0x6b4c37));
    for (double far = 60; far < 165; far += 26) canvas.fill(stroke(at(far, 0), at(far, 34), 3), rgb(0x6b4c37));
  }
  for (const double x : {330.0, 400.0}) {
    canvas.fill(box({x, 30, 66, 80}, 26), rgb(0xdfcda2));
    canvas.fill(stroke({x + 22, 40}, {x + 44, 40}, 6), rgb(0x8a6a4a));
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

void spring(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7fb0b5), rgb(0xf2f0cf), 0);
  shine(canvas, {0, -220}, 380, kPale, 0.6);
  hills(canvas, -40, 140, 110, rgb(0x9dbd93), seed);
  stones(canvas,
         {[=](Point p) {
            return -120 + 0.0016 * p.x * p.x - 30 * noise({p.x / 50 + 50, 0}, seed) - p.y;
          },
          {-500, -160, 1000, 260}},
         rgb(0x9aa594), 120, 60, seed);
  const Shape fall = box({-58, -136, 116, 220}, 20);
  canvas.fill(fall, rgb(0xd6f0f0), 0.95, 8);
  canvas.fill(within(fall, {[=](Point p) {
                              return 0.5 - noise({p.x / 7 + 50, p.y / 90 + 50}, seed);
                            },
                            fall.reach}),
              rgb(0x7fb9c4), 0.6, 0.3);
  ground(canvas, 60, rgb(0x8fb070), rgb(0x4f7650), seed);
  const auto pool = [](double wide) {
    return Shape{[=](Point p) { return (std::hypot(p.x / wide, (p.y - 130) / (wide * 0.22)) - 1) * wide * 0.25; },
                 {-wide, 130 - wide * 0.22, 2 * wide, wide * 0.44}};
  };
  canvas.fill(pool(420), rgb(0xb9b8a6), 1, 3);
  canvas.fill(pool(385), rgb(0x6fb4bd), 1, 3);
  for (const double wide : {120.0, 200.0, 290.0}) canvas.fill(edge(pool(wide), 3), kPale, 0.5, 3);
  shine(canvas, {0, 90}, 120, kPale, 0.7);
  for (const int side : {-1, 1}) {
    const double x = side * 560;
    stones(canvas, box({x - 34, -190, 68, 290}), rgb(0xc9c4ae), 68, 58, seed);
    canvas.fill(box({x - 50, -212, 100, 24}, 4), rgb(0xdad5bf));
    canvas.fill(box({x - 50, 94, 100, 20}, 4), rgb(0xdad5bf));
    for (int i = 0; i < 7; ++i)
      canvas.fill(disc({x + side * 20.0 + 26 * std::sin(i * 1.9), -200.0 + 40 * i}, 17), rgb(0x6c9a58), 1, 3);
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

void barrel(Canvas& canvas, Point at, double size) {
  canvas.fill(box({at.x - size / 2, at.y - size * 1.2, size, size * 1.2}, size * 0.22), rgb(0x96693f));
  for (const double x : {-0.25, 0.0, 0.25})
    canvas.fill(stroke({at.x + x * size, at.y - size * 1.15}, {at.x + x * size, at.y - 4}, 2), kShade, 0.35);
  for (const double y : {0.25, 0.95}) canvas.fill(box({at.x - size / 2, at.y - size * y - 5, size, 9}), rgb(0x4f4a48));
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
  canvas.fill(box({-110, 10, 220, 62}, 4), rgb(0xcfc6c4));  // a tomb at the far end
  canvas.fill(box({-124, -4, 248, 18}, 4), rgb(0xe5dcd6));
}

void gear(Canvas& canvas, Point at, double radius, Colour colour) {
  const int teeth = static_cast<int>(radius / 7);
  const Shape shape{[=](Point p) {
                      const double angle = std::atan2(p.y - at.y, p.x - at.x), far = std::hypot(p.x - at.x, p.y - at.y);
                      return far - radius - radius * 0.09 * std::clamp(3 * std::sin(angle * teeth), -1.0, 1.0);
                    },
                    {at.x - radius * 1.1, at.y - radius * 1.1, radius * 2.2, radius * 2.2}};
  canvas.fill(without(shape, disc(at, radius * 0.7)), colour);
  for (int i = 0; i < 3; ++i) {
    const double x = std::cos(i * 1.047 + radius) * radius * 0.8, y = std::sin(i * 1.047 + radius) * radius * 0.8;
    canvas.fill(stroke({at.x - x, at.y - y}, {at.x + x, at.y + y}, radius * 0.16), colour);
  }
  canvas.fill(disc(at, radius * 0.2), mixed(colour, kShade, 0.4));
}

void works(Canvas& canvas, std::uint32_t seed) {
  inside(canvas, rgb(0xb08c64), rgb(0x8a6847), rgb(0x6e5039));
  boards(canvas, box(kBack), rgb(0xb08c64), 46, seed);
  paving(canvas, floorOf(), 0.2, 0, 0.45);
  const Colour beam = rgb(0x6b4a33);
  canvas.fill(box({-32, kTop, 44, 420}), mixed(beam, kPale, 0.12));
  gear(canvas, {-10, -268}, 74, rgb(0x94704a));
  for (const int side : {-1, 1}) {
    gear(canvas, {side * 520.0, -170}, 150, rgb(0x8a6646));
    gear(canvas, {side * 350.0, -262}, 62, rgb(0x9f7a52));
    canvas.fill(box({side * 655.0 - 22, kTop, 44, 800}), beam);
    canvas.fill(stroke({side * 655.0, -230}, {side * 480.0, kTop}, 26), beam);
  }
  canvas.fill(box({kLeft, -372, kRight - kLeft, 34}), beam);
  for (const double y : {24.0, 60.0}) {  // the millstones
    canvas.fill(box({-160, y, 320, 34}, 12), rgb(0x8f897e));
    for (double x = -120; x < 140; x += 30) canvas.fill(stroke({x, y + 5}, {x + 8, y + 29}, 3), kShade, 0.25);
  }
  for (const double x : {-560.0, -470.0, 450.0, 540.0}) {
    canvas.fill(box({x, 40, 84, 96}, 30), rgb(0xdfcda2));
    canvas.fill(stroke({x + 26, 50}, {x + 58, 50}, 7), beam);
  }
  canvas.fill(polygon({{220, -300}, {300, -300}, {60, 160}, {-120, 160}}), rgb(0xfff0c4), 0.25, 30);
}

void spikes(Canvas& canvas, double from, double side, Colour colour, std::uint32_t seed) {
  for (int i = 0; i < 19; ++i) {
    const double x = kLeft + 76 * i, long_ = (50 + 150 * chance(i, seed)) * (0.45 + std::abs(x) / 700);
    canvas.fill(polygon({{x - 44, from}, {x + 44, from}, {x + 6, from + side * long_}}), colour, 1, 3);
  }
}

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

constexpr std::array kPlaces{
    // under the sky
    Place{"street", street},
    Place{"gates", gates},    // of a town
    Place{"yard", yard},      // of a farm
    Place{"prison", prison},  // its yard
    Place{"docks", docks},
    Place{"lake", lake},
    Place{"marsh", marsh},
    Place{"wood", wood},
    Place{"castle", castle},  // seen from the way that leads to it
    Place{"mill", mill},
    Place{"tower", tower},  // a dark one
    Place{"spring", spring},
    // under a roof
    Place{"room", room},
    Place{"shop", shop},
    Place{"cell", cell},
    Place{"cellar", cellar},
    Place{"lighthouse", lighthouse},
    Place{"hall", hall},
    Place{"works", works},  // inside a mill
    // under the earth
    Place{"underworld", underworld},
    Place{"forge", forge},
};

}  // namespace

const Place* placeNamed(std::string_view name) {
  const auto found =
      std::find_if(kPlaces.begin(), kPlaces.end(), [&](const Place& place) { return place.name == name; });
  return found == kPlaces.end() ? nullptr : &*found;
}

Surface paint(const Place& place, const std::string& subject, double zoom) {
  const std::uint32_t seed = hashOf(subject);
  Canvas canvas(kPlace, zoom / 2, seed, 0);  // it is soft anyway
  place.draw(canvas, seed);
  canvas.fill({[](Point p) { return 0.98 - std::hypot(p.x / kPlace.x, p.y / kPlace.y) * 1.25; }}, kShade, 0.35, 0.7);
  const Surface small = canvas.finish(0.06);
  Surface whole =
      emptySurface(static_cast<int>(std::lround(kPlace.x * zoom)), static_cast<int>(std::lround(kPlace.y * zoom)));
  if (small && whole) SDL_SoftStretchLinear(small.get(), nullptr, whole.get(), nullptr);
  SDL_SetSurfaceBlendMode(whole.get(), SDL_BLENDMODE_NONE);
  return whole;
}

}  // namespace window
