// The kinds of places there are, each drawn so that it is known at a glance. Rooms, mini-games and hunts choose theirs
// by name (`backdrop` in their rows).
//
// What can be clicked lies in the middle, so that stays quiet, and the shapes that tell the place stand around it.
// A narrow field shows 1024 of the 1366 steps from left to right, and the bar covers what lies lowest.
#pragma once

#include <array>

#include "window/canvas.h"

namespace window {

inline constexpr Point kPlace{1366, 768};  // the size they are drawn for; the origin is the middle

struct Place {
  std::string_view name;
  void (*draw)(Canvas&, std::uint32_t seed);
};

const Place* placeNamed(std::string_view name);
std::vector<std::string> placeNames();

// A place looks the same in a room and in a film. The picture covers what is behind it.
Surface paint(const Place& place, double zoom);

}  // namespace window
