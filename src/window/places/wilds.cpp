#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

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
  for (const auto& [x, foot] :
       {std::pair{-590.0, 236.0}, {-470.0, 190.0}, {-330.0, 150.0}, {390.0, 160.0}, {520.0, 214.0}, {640.0, 250.0}})
    for (int i = -4; i <= 4; ++i) {  // ferns
      const double long_ = 20 + 0.2 * foot;
      const Point bend{x + i * long_ * 0.22, foot - long_ * (1.1 - 0.13 * std::abs(i))};
      canvas.fill(stroke({x, foot}, bend, 5), rgb(0x6f8f52), 1, 2);
      canvas.fill(stroke(bend, {bend.x + i * long_ * 0.16, bend.y + std::abs(i) * 5.0}, 4), rgb(0x7fa05c), 1, 2);
    }
  for (const double x : {-160.0, 60.0, 250.0})
    canvas.fill(polygon({{x, -390}, {x + 60, -390}, {x - 90, 120}, {x - 230, 120}}), rgb(0xfdf7cc), 0.22, 40);
}

void spring(Canvas& canvas, std::uint32_t seed) {
  sky(canvas, rgb(0x7fb0b5), rgb(0xf2f0cf), 0);
  clouds(canvas, -240, rgb(0xf9f6e2), seed);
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
  flowers(canvas, 90, 330, seed);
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

}  // namespace window::places
