#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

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

void fence(Canvas& canvas, double left, double right, double top) {
  for (double x = left; x < right; x += 74) {
    canvas.fill(box({x, top, 13, 92}, 3), rgb(0x8a6a4a));
    for (const double rail : {20.0, 52.0}) canvas.fill(box({x - 10, top + rail, 84, 9}), rgb(0x9c7b57));
  }
}

}  // namespace

void yard(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x8fb0bd), rgb(0xf4e2b8), 50);
  clouds(canvas, -150, rgb(0xfbf0d8), seed);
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
  fence(canvas, -270, 700, -20);
  for (const double x : {470.0, 590.0}) {
    canvas.fill(box({x, 20, 130, 90}, 40), rgb(0xdcb659));
    canvas.fill(edge(disc({x + 45, 65}, 30), 3), rgb(0xa8823a), 0.7);
    canvas.fill(edge(disc({x + 45, 65}, 16), 3), rgb(0xa8823a), 0.7);
  }
  canvas.fill(box({520, -50, 130, 80}, 36), rgb(0xe2c069));
  canvas.fill(edge(disc({565, -10}, 26), 3), rgb(0xa8823a), 0.7);
}

// The mill stands behind a river, so that it takes a bridge to get there.
void mill(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x86a9b8), rgb(0xf3e3bd), 40);
  clouds(canvas, -150, rgb(0xfbf0d8), seed);
  hills(canvas, 20, 120, 160, rgb(0xa7b78a), seed);
  ground(canvas, 50, rgb(0xb6b07c), rgb(0x756b45), seed);
  for (const double x : {-640.0, -560.0, -470.0}) {  // ricks of hay
    canvas.fill(polygon({{x - 46, 92}, {x - 36, 30}, {x, -16}, {x + 36, 30}, {x + 46, 92}}), rgb(0xd9bd6c), 1, 5);
    for (const double to : {-26.0, 0.0, 26.0})
      canvas.fill(stroke({x + to * 0.3, 0}, {x + to, 84}, 3), rgb(0xa8873f), 0.6);
  }
  fence(canvas, -683, -60, 40);
  flowers(canvas, 130, 60, seed);
  const Shape river = polygon({{262, 150}, {306, 104}, {700, 104}, {700, 214}, {290, 208}});
  canvas.fill(river, rgb(0x7fa9b4), 1, 6);

  const Point hub{412, -176};
  canvas.fill(polygon({{322, 90}, {502, 90}, {464, -168}, {360, -168}}), rgb(0xd8c8a8));
  canvas.fill(polygon({{342, -164}, {412, -238}, {482, -164}}), rgb(0x7c4f42));
  canvas.fill(arch(412, 90, 56, 92), rgb(0x6b4c37));
  window(canvas, 412, -50, 30, 44, kLamp, rgb(0x6b4c37));
  const Colour sail = rgb(0xefe3c6), beam = rgb(0x6b4c37);
  for (int i = 0; i < 4; ++i) {
    const double angle = 0.5 + 1.5708 * i, x = std::cos(angle), y = std::sin(angle);
    const auto at = [=](double far, double beside) {
      return Point{hub.x + x * far - y * beside, hub.y + y * far + x * beside};
    };
    canvas.fill(polygon({at(40, 0), at(175, 0), at(175, 36), at(40, 36)}), sail, 0.9);
    canvas.fill(stroke(at(0, 0), at(180, 0), 7), beam);
    for (double far = 60; far < 175; far += 26) canvas.fill(stroke(at(far, 0), at(far, 36), 3), beam);
  }
  for (const double x : {540.0, 606.0}) {
    canvas.fill(box({x, 20, 62, 76}, 26), rgb(0xdfcda2));
    canvas.fill(stroke({x + 20, 30}, {x + 42, 30}, 6), rgb(0x8a6a4a));
  }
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
  for (const double x : {-560.0, -470.0, 450.0, 540.0}) {
    canvas.fill(box({x, 40, 84, 96}, 30), rgb(0xdfcda2));
    canvas.fill(stroke({x + 26, 50}, {x + 58, 50}, 7), beam);
  }
  canvas.fill(polygon({{220, -300}, {300, -300}, {60, 160}, {-120, 160}}), rgb(0xfff0c4), 0.25, 30);
}

}  // namespace window::places
