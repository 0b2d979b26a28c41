/*
 * Paints four scenes, two out of doors and two inside, from the back to the front, so the order of
 * the calls decides what hides what. The helpers draw single things from a place and a size, and
 * the scene makes them look far or near by the numbers it passes. Indoors, beside() turns depth
 * and height along a side wall into points of the picture, and the bookcase and the fireplace are
 * built on it. The seed picks colours and feeds chance(), shifted where two things should differ.
 * Nothing is kept between calls but what is on the canvas.
 */
#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

// x is the middle of the house and foot the line it stands on. Windows are counted from left to
// right and downwards, and those whose number leaves the same remainder by 3 as lit are bright:
// with lit 0 the windows 0, 3 and 6. lit must not be negative, or its remainder might match none.
void house(Canvas& canvas, double x, double foot, double width, double height, Colour wall, Colour roof, int lit) {
  const double left = x - width / 2, top = foot - height;
  canvas.fill(box({left, top, width, height}), wall);
  canvas.fill(polygon({{left - 14, top + 4}, {x, top - width * 0.55}, {left + width + 14, top + 4}}), roof);
  // The chimney's foot is sunk into the roof, whose colour it shares. At width 100 it ends 16
  // above the wall, while the roof there is still about 25 high.
  canvas.fill(box({x + width * 0.2, top - width * 0.5, width * 0.12, width * 0.34}), roof);
  int number = 0;
  // A row is drawn where 50 still fit above the ground, so a wall of 76 or less gets no windows.
  // With foot 136 and height 340 the rows start at -178, -100, -22 and 56.
  for (double y = top + 26; y + 50 < foot; y += 78)
    for (const double side : {-0.25, 0.25})
      window(canvas, x + side * width, y + 44, width * 0.2, 40,
             number++ % 3 == lit % 3 ? kLamp : mixed(wall, kShade, 0.55), roof);
}

void fir(Canvas& canvas, double x, double foot, double height, Colour colour) {
  canvas.fill(box({x - height * 0.025, foot - height * 0.2, height * 0.05, height * 0.2}), mixed(kWood, kShade, 0.3));
  // The tiers overlap because a tip lies 0.42 above its base while the bases are 0.24 apart. For a
  // height of 300 they reach about 69, 52 and 35 to either side.
  for (const double share : {0.12, 0.36, 0.6})
    canvas.fill(polygon({{x, foot - height * (share + 0.42)},
                         {x + height * (0.26 - share * 0.24), foot - height * share},
                         {x - height * (0.26 - share * 0.24), foot - height * share}}),
                colour, 1, 3);
}

// Far behind the last houses.
void belfry(Canvas& canvas, double x) {
  canvas.fill(box({x - 29, -150, 58, 200}), rgb(0xc9bda6));
  canvas.fill(polygon({{x - 39, -148}, {x, -236}, {x + 39, -148}}), rgb(0xa8928c));
  canvas.fill(disc({x, -118}, 17), rgb(0xf3e7cc));
  for (const Point hand : {Point{0, -12}, Point{8, 4}})
    canvas.fill(stroke({x, -118}, {x + hand.x, -118 + hand.y}, 2.5), kShade, 0.6);
}

void lamppost(Canvas& canvas, double x, double foot, double height) {
  const Colour iron = rgb(0x625a58);
  canvas.fill(box({x - 4, foot - height, 8, height}), iron);
  canvas.fill(box({x - 13, foot - 12, 26, 12}, 3), iron);
  canvas.fill(polygon({{x - 12, foot - height},
                       {x + 12, foot - height},
                       {x + 17, foot - height - 40},
                       {x - 17, foot - height - 40}}),
              kLamp);
  canvas.fill(polygon({{x - 22, foot - height - 38}, {x, foot - height - 62}, {x + 22, foot - height - 38}}), iron);
  shine(canvas, {x, foot - height - 20}, 90, kLamp, 0.4);
}

// It dries on a line that sags between two windows.
void washing(Canvas& canvas, Point from, Point to, std::uint32_t seed) {
  constexpr std::array kCloth{rgb(0xf4ead2), rgb(0xb8736a), rgb(0x8fa9b8), rgb(0xd8bd82)};
  constexpr int all = 9;
  Point before = from;
  for (int i = 1; i <= all; ++i) {
    const double t = static_cast<double>(i) / all;
    // The term 90 * t * (1 - t) is zero at both ends, so the line meets its two points, and
    // largest in the middle, where it would sag by 22.5.
    const Point at{std::lerp(from.x, to.x, t), std::lerp(from.y, to.y, t) + 90 * t * (1 - t)};
    canvas.fill(stroke(before, at, 1.5), kShade, 0.6);
    before = at;
    const double wide = 20 + 14 * chance(i, seed), tall = 26 + 20 * chance(i + all, seed);
    // The last point is the fastening at the far window, so eight cloths hang on nine pieces of
    // line.
    if (i < all)
      canvas.fill(box({at.x - wide / 2, at.y, wide, tall}, 2), kCloth[(static_cast<std::uint32_t>(i) + seed) % 4], 0.9);
  }
}

// Where a thing stands at the wall to the left (-1) or right of a room: how near to the player, and how high.
Point beside(double side, double near, double high) {
  return {side * (243 * near - kBack.left), std::lerp(50 + 182 * near, -300 - 73 * near, high)};
}
// The corners run round the outline, up at near and down at nearer. Both ends of such an edge
// share their x, so it stays upright.
Shape beside(double side, double near, double nearer, double low, double high) {
  return polygon(
      {beside(side, near, low), beside(side, near, high), beside(side, nearer, high), beside(side, nearer, low)});
}

void bookcase(Canvas& canvas, double side, std::uint32_t seed) {
  constexpr std::array kBacks{rgb(0x8c4a42), rgb(0x5f7a68), rgb(0xb08a4e), rgb(0x566a86), rgb(0x7a5a72)};
  canvas.fill(beside(side, 0.14, 0.9, 0, 0.74), mixed(kWood, kShade, 0.15));
  for (int row = 0; row < 4; ++row) {
    const double low = 0.04 + 0.17 * row;
    canvas.fill(beside(side, 0.18, 0.86, low, low + 0.15), mixed(kWood, kShade, 0.55));
    for (int i = 0; i < 11; ++i) {
      // Rows are 20 numbers apart and hold 11 places, so no two books share a number.
      const std::uint32_t own = seed + static_cast<std::uint32_t>(i + 20 * row);
      // The numbers in a row follow one another, so one or two of its eleven places stay empty.
      if (own % 6 == 0) continue;
      const double near = 0.19 + 0.06 * i;
      canvas.fill(beside(side, near, near + 0.05, low, low + 0.09 + 0.045 * chance(1, own)), kBacks[own % 5]);
    }
  }
}

void fireplace(Canvas& canvas, double side) {
  const Colour stone = rgb(0xa08c7a);
  canvas.fill(beside(side, 0.3, 0.66, 0.4, 1), stone, 0.35);
  canvas.fill(beside(side, 0.16, 0.82, 0, 0.38), stone);
  canvas.fill(beside(side, 0.28, 0.7, 0, 0.27), rgb(0x2e2228));
  // The mantelpiece comes last and covers the strip between 0.38 and 0.4, where the stone below
  // ends and the chimney above begins.
  canvas.fill(beside(side, 0.12, 0.88, 0.38, 0.42), mixed(kWood, kShade, 0.2));
  const Point fire = beside(side, 0.48, 0.04);
  // The further a flame leans, the lower it is: 42, 64 and 44 high from left to right.
  for (const double lean : {-22.0, 0.0, 20.0})
    canvas.fill(polygon({{fire.x + lean - 15, fire.y},
                         {fire.x + lean * 0.8, fire.y - 64 + std::abs(lean)},
                         {fire.x + lean + 15, fire.y}}),
                lean == 0 ? kLamp : rgb(0xe58a3c), 1, 4);
  shine(canvas, {fire.x, fire.y - 20}, 230, rgb(0xffb45e), 0.5);
}

}  // namespace

void street(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7f9fb4), rgb(0xf0dcb8), 40);
  clouds(canvas, -190, rgb(0xf8ead0), seed);
  hills(canvas, 20, 90, 150, rgb(0xb9bfae), seed);
  ground(canvas, 40, rgb(0xc3b291), rgb(0x857358), seed);
  paving(canvas, below(48), 0.22, 12);
  // The belfry stands at 99, -16 or -131, and goes before the houses so that they can hide it.
  belfry(canvas, 99 - 115.0 * (seed % 3));
  constexpr std::array kWalls{rgb(0xd9c09a), rgb(0xc79d7e), rgb(0xb9ab93), rgb(0xcfae84)};
  constexpr std::array kRoofs{rgb(0x8c4f3d), rgb(0x6f5a55), rgb(0x7c4a46)};
  // The furthest row goes first. near falls from 1 to 0.4, and its square draws the far houses
  // together: row 0 stands 620 from the middle with its foot at 136, row 3 about 259 with its foot
  // near 60. The colours fade towards the lower sky with the distance, and the number gives
  // neighbours different walls and windows.
  for (int row = 3; row >= 0; --row)
    for (const int side : {-1, 1}) {
      const int number = row * 2 + (side > 0);
      const double near = 1 - row * 0.2;
      house(canvas, side * (190 + 430 * near * near), 46 + 90 * near * near, 90 + 150 * near,
            110 + 230 * near * near + 40 * chance(number, seed),
            mixed(kWalls[(seed + static_cast<std::uint32_t>(number)) % 4], rgb(0xf0dcb8), row * 0.16),
            mixed(kRoofs[(seed + static_cast<std::uint32_t>(number)) % 3], rgb(0xf0dcb8), row * 0.18), number);
    }
  washing(canvas, {-500, -196}, {-330, -150}, seed);
  washing(canvas, {372, -140}, {505, -186}, seed + 3);
  for (const double side : {-1.0, 1.0}) lamppost(canvas, side * 486, 150, 190);
}

void gates(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x86a6bf), rgb(0xf2dcb4), 60);
  clouds(canvas, -220, rgb(0xfaecd2), seed);
  hills(canvas, 0, 110, 190, rgb(0xa9b79c), seed);
  ground(canvas, 50, rgb(0xb9ae84), rgb(0x7c744f), seed);
  const Shape way = polygon({{-90, 50}, {90, 50}, {420, 400}, {-420, 400}});
  canvas.fill(way, rgb(0xcdb68f), 1, 8);
  paving(canvas, way, 0.2, 12);
  const Colour stone = rgb(0xb3a48c), roof = rgb(0x87513f);
  stones(canvas, box({kLeft, -120, kRight - kLeft, 180}), stone, 46, 22, seed);
  // The battlements reach down to -118, 2 below the wall's upper edge, so no seam shows between
  // them.
  for (double x = kLeft; x < kRight; x += 52) canvas.fill(box({x, -142, 30, 24}), stone);
  canvas.fill(arch(0, 60, 210, 200), rgb(0x6a5544));
  // The lighter arch is 30 narrower and 15 lower than the one before it, which leaves a rim of 15
  // all round.
  canvas.fill(arch(0, 60, 180, 185), rgb(0xe4cda3));
  // This house stands in the opening, so it has to come after the arch and before the bars of the
  // raised grating.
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
  flowers(canvas, 90, 150, seed);
}

void room(Canvas& canvas, std::uint32_t seed) {
  constexpr std::array kPapers{rgb(0xc2b48c), rgb(0xb99a86), rgb(0x9fb0a0), rgb(0xa9a3b8)};
  const Colour paper = kPapers[seed % 4];
  inside(canvas, paper, rgb(0x96704e), mixed(paper, kPale, 0.45));
  // The value is 8 in the middle of a stripe and falls below zero more than 8 away from it, so the
  // stripes are 16 wide and 40 apart. Adding 9000 keeps the remainder from turning negative left
  // of the middle, where the stripes would be lost, and as a multiple of 40 it doesn't shift them.
  canvas.fill(within(box(kBack), {[](Point p) { return 8 - std::abs(std::fmod(p.x + 9000, 40) - 20); }}), kPale, 0.12,
              2);
  paving(canvas, floorOf(), 0.2, 0, 0.4);
  canvas.fill(box({kBack.left, -40, kBack.width, 90}), mixed(kWood, paper, 0.2), 0.8);
  for (double x = kBack.left + 44; x < 440; x += 88) canvas.fill(edge(box({x - 34, -26, 68, 62}, 3), 2.5), kShade, 0.3);
  for (const double x : {-330.0, 330.0}) {
    window(canvas, x, -64, 100, 180, rgb(0xcfe3e6), rgb(0xf3ead6));
    // A curtain is 62 wide at the top and 22 at the bottom, as if gathered.
    for (const int side : {-1, 1})
      canvas.fill(polygon({{x + side * 30, -262}, {x + side * 92, -262}, {x + side * 84, -30}, {x + side * 62, -30}}),
                  rgb(0x9c4a45), 0.9, 3);
  }
  bookcase(canvas, -1, seed);
  fireplace(canvas, 1);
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
        // The left side uses the numbers 10 to 48 above the seed and the right side 90 to 128, so
        // no two places share one. The 50 keeps the sum positive before the cast.
        const std::uint32_t own = seed + static_cast<std::uint32_t>(i + 10 * shelf + side * 40 + 50);
        // The sizes keep a bottle in its recess: at most 50 high with 9 of cork, under 62, and the
        // last ends no further than 304 of 310.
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
      // Here the name shelf is the loop's counter and hides the function shelf(), so the board is
      // filled as a plain box.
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
  // The top overlaps the boards by 4 and juts out 14 on both sides, so it has to come after them.
  canvas.fill(box({-264, 0, 528, 14}, 3), rgb(0xb98a5c));
}

}  // namespace window::places
