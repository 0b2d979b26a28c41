// Places as somebody remembers them: each in one colour, and the edges have faded.
#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

void fade(Canvas& canvas, Colour colour) {
  canvas.fill(box(kWhole), colour, 0.17);
  canvas.fill({[](Point p) { return 1 - std::hypot(p.x / 700, p.y / 400); }}, mixed(colour, kPale, 0.75), 0.75, 0.6);
}

}  // namespace

// Low walls on both sides of the way.
void rememberedCastle(Canvas& canvas, std::uint32_t seed) {
  castle(canvas, seed);
  for (const int side : {-1, 1}) {
    const double left = side < 0 ? kLeft : 112;
    canvas.fill(box({left, 120, 581, 26}), kShade, 0.4, 20);
    stones(canvas, box({left, 26, 581, 106}, 4), rgb(0x8d84a0), 62, 30, seed + 1);
    shelf(canvas, left, left + 581, 20, rgb(0xb7adc6), 18);
  }
  fade(canvas, rgb(0x9a7fc4));
}

// A fallen trunk, and a branch to hang something on.
void rememberedTree(Canvas& canvas, std::uint32_t seed) {
  wood(canvas, seed);
  const Colour bark = rgb(0x7a5a41);
  canvas.fill(stroke({kLeft, 104}, {-112, 84}, 40), kShade, 0.4, 24);
  canvas.fill(stroke({kLeft, 84}, {-132, 66}, 64), bark, 1, 3);
  canvas.fill(stroke({kLeft, 62}, {-132, 42}, 12), mixed(bark, kPale, 0.3), 0.8, 6);
  for (const double radius : {32.0, 22.0, 11.0})
    canvas.fill(disc({-128, 66}, radius), mixed(bark, kPale, radius > 30 ? 0.6 : radius > 20 ? 0.4 : 0.65));
  canvas.fill(stroke({kRight, -320}, {330, -286}, 30), bark, 1, 3);
  canvas.fill(stroke({340, -286}, {40, -274}, 17), bark, 1, 3);
  for (int i = 0; i < 34; ++i)
    canvas.fill(disc({30 + 660 * chance(i, seed), -318 + 26 * chance(i + 40, seed)}, 15 + 12 * chance(i + 80, seed)),
                i % 2 ? rgb(0x6f9a58) : rgb(0x84ad63), 0.95, 4);
  fade(canvas, rgb(0x9cc070));
}

// A fire burns between the dresser and the table.
void rememberedHouse(Canvas& canvas, std::uint32_t seed) {
  const Colour oak = rgb(0x9a6b45), brick = rgb(0xa8694e);
  inside(canvas, rgb(0xcfa877), rgb(0x96704e), rgb(0xd9c19a));
  paving(canvas, floorOf(), 0.2, 0, 0.4);
  stones(canvas, box({-150, kTop, 300, 300}), mixed(brick, kPale, 0.15), 46, 22, seed);
  stones(canvas, box({-176, -94, 352, 212}), brick, 46, 22, seed);
  canvas.fill(arch(0, 118, 210, 170), rgb(0x33241f));
  for (const double x : {-60.0, 0.0, 60.0}) canvas.fill(box({x - 40, 92, 80, 18}, 8), rgb(0x6a4630));
  for (int i = 0; i < 7; ++i) {
    const double x = -66 + 22.0 * i, high = 50 + 50 * chance(i, seed);
    canvas.fill(polygon({{x - 20, 100}, {x + 20, 100}, {x + 4, 100 - high}}), i % 2 ? rgb(0xff9d3c) : rgb(0xffc95c),
                0.95, 10);
  }
  shelf(canvas, -188, 188, -94, oak, 20);
  shine(canvas, {0, 60}, 420, rgb(0xffb35c), 0.6);
  canvas.fill(box({-660, -290, 400, 420}, 6), mixed(oak, kShade, 0.25));  // the dresser
  for (const double y : {-276.0, -172.0, -66.0}) canvas.fill(box({-646, y, 372, 100}, 3), mixed(oak, kShade, 0.6));
  for (const double y : {-184.0, -79.0, 36.0}) shelf(canvas, -662, -258, y, oak, 14);
  for (const double x : {-650.0, -455.0}) canvas.fill(edge(box({x, 62, 180, 60}, 4), 4), kShade, 0.4);
  canvas.fill(box({212, -272, 440, 16}, 3), oak);  // for coats
  for (double x = 240; x < 650; x += 62) canvas.fill(stroke({x, -262}, {x, -250}, 7), rgb(0xd0a24c));
  for (const double x : {250.0, 618.0}) canvas.fill(box({x, 50, 22, 150}), mixed(oak, kShade, 0.3));
  shelf(canvas, 222, 664, 46, oak, 24);
  fade(canvas, rgb(0xf0a850));
}

// A rope between two posts, where things dry, and a boat that lies on its side.
void rememberedLighthouse(Canvas& canvas, std::uint32_t seed) {
  docks(canvas, seed);
  const Colour post = rgb(0x6d5a4c), hull = rgb(0xa05a4a);
  boards(canvas, polygon({{kLeft, 130}, {kRight, 130}, {kRight, kBottom}, {kLeft, kBottom}}), rgb(0xa5896c), 90, seed);
  canvas.fill(box({kLeft, 124, kWhole.width, 14}), rgb(0xc2a581));
  for (const double x : {-660.0, -140.0}) {
    canvas.fill(box({x - 13, -110, 26, 260}, 6), post);
    canvas.fill(box({x - 17, -116, 34, 16}, 6), mixed(post, kPale, 0.3));
  }
  canvas.fill(stroke({-660, -86}, {-400, -66}, 6), rgb(0xdcc79d));
  canvas.fill(stroke({-400, -66}, {-140, -54}, 6), rgb(0xdcc79d));
  canvas.fill(box({170, 140, 520, 26}), kShade, 0.4, 20);
  canvas.fill(polygon({{214, 156}, {176, 92}, {186, 58}, {kRight, 14}, {kRight, 160}}), hull, 1, 3);
  for (const double down : {30.0, 62.0}) canvas.fill(stroke({190, 60 + down}, {kRight, 18 + down}, 4), kShade, 0.35, 3);
  canvas.fill(stroke({190, 58}, {kRight, 16}, 12), rgb(0xe4d4b4), 1, 2);
  fade(canvas, rgb(0x7fb4dc));
}

}  // namespace window::places
