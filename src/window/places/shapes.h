// What the places are made of: skies, hills, walls, floors and windows.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>

#include "window/places/places.h"

namespace window::places {

inline constexpr Colour kLamp = rgb(0xffd98a), kShade = rgb(0x1d1a22), kPale = rgb(0xfff8e6), kWood = rgb(0x7a5a41),
                        kGold = rgb(0xd0a24c);
inline constexpr double kLeft = -kPlace.x / 2 - 10, kRight = -kLeft, kTop = -kPlace.y / 2 - 10, kBottom = -kTop;
inline constexpr Rect kWhole{kLeft, kTop, kRight - kLeft, kBottom - kTop};
inline constexpr Point kFar{0, -130};               // where lines that lead away from the player meet
inline constexpr Rect kBack{-440, -300, 880, 350};  // the wall across from the player

double chance(int of, std::uint32_t seed);
void sky(Canvas& canvas, Colour high, Colour low, double horizon);
// Flat below and round above, as on a fair day.
void clouds(Canvas& canvas, double low, Colour colour, std::uint32_t seed);
void shine(Canvas& canvas, Point at, double radius, Colour colour, double strength = 0.6);
Shape below(double y, double rough = 0, std::uint32_t seed = 0);
void ground(Canvas& canvas, double y, Colour far, Colour near, std::uint32_t seed, double rough = 8);
void hills(Canvas& canvas, double y, double rise, double length, Colour colour, std::uint32_t seed);
// On a meadow, to both sides of what lies `clear` of them.
void flowers(Canvas& canvas, double far, double clear, std::uint32_t seed);
Shape arch(double x, double foot, double width, double height);
// The joints of a wall of stones or bricks.
Shape joints(const Rect& area, double width, double height, std::uint32_t seed);
void stones(Canvas& canvas, const Shape& wall, Colour colour, double width, double height, std::uint32_t seed);
// Boards side by side.
void boards(Canvas& canvas, const Shape& wall, Colour colour, double width, std::uint32_t seed);
// Joints of a floor that leads away from the player.
void paving(Canvas& canvas, const Shape& floor, double width, double rows, double strength = 0.25);
// A way that winds towards the player.
void path(Canvas& canvas, double from, double narrow, double wide, double bend, Colour colour);
// A room as a box that the player looks into.
void inside(Canvas& canvas, Colour wall, Colour floor, Colour ceiling);
Shape floorOf();
void window(Canvas& canvas, double x, double foot, double width, double height, Colour glass, Colour frame);
// A bare trunk with crooked branches.
void deadTree(Canvas& canvas, double x, double foot, double height, Colour colour, std::uint32_t seed);

// What things stand on, with the shadow that it throws.
void shelf(Canvas& canvas, double left, double right, double y, Colour colour, double thick = 14);
void hooks(Canvas& canvas, double left, double right, double y, Colour colour);
void cartwheel(Canvas& canvas, Point at, double radius, Colour colour);
// A ray that falls into a room, and the dust in it.
void ray(Canvas& canvas, const std::vector<Point>& corners, Colour colour, double strength, std::uint32_t seed);

}  // namespace window::places
