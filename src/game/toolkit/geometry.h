// Angles, distances and crossings on the field, for puzzles that turn, aim and reflect.
//
// A direction runs counter-clockwise on the screen, as an object's angle does: 0 points to the right and
// a quarter turn up, although y grows downward.
#pragma once

#include "game/core/words.h"

namespace game {

struct Segment {
  Point from, to;
};

double AngNorm(double ang);                        // the same angle in [0, 2π)
double AngCloser(double ang_beg, double ang_end);  // the same start, from where an even turn to the end is short

double Len(Point from, Point to = {});

// A direction is never 0 but a whole turn, so 0 says that there is none.
struct Direction {
  double ang, len;
};
Direction AngGip(Point from, Point to);

// A point of the line, by its share of the way; and whether that lies on the line as it is drawn, ends included.
Point along(const Segment& line, double share);
bool onLine(double share);

// Nothing when they don't meet. With `in_line` they must do so as they are drawn; without, they go on for ever.
std::optional<Point> LineWithLine(const Segment& one, const Segment& other, bool in_line);

}  // namespace game
