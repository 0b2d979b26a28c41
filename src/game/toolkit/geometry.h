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

// Each answers nothing when there is no such point. With `in_line` it must lie on the lines as they are
// drawn, ends included; without, they go on for ever.
std::optional<Point> LineWithLine(const Segment& one, const Segment& other, bool in_line);
std::optional<Point> NormalFromDotToLine(Point dot, const Segment& line, bool in_line);

// Where the line enters and leaves the circle, the one nearer to its start first. Both come even when only
// one of them lies on the line; a line that ends before it has come closest to the centre meets nothing.
std::optional<std::pair<Point, Point>> LineWithCircle(const Segment& line, Point centre, double radius);

// The first edge that is met in drawing order, or the one met first on the way along the line.
std::optional<Point> LineWithPolygon(const Segment& line, const std::vector<Point>& polygon, bool nearest);

}  // namespace game
