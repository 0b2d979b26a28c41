// Where lines meet other things than lines, for puzzles that aim and reflect. No place of the story has one yet.
#pragma once

#include "game/toolkit/geometry.h"

namespace game {

// Each answers nothing when there is no such point. With `in_line` it must lie on the line as it is drawn, ends
// included; without, that goes on for ever.
std::optional<Point> NormalFromDotToLine(Point dot, const Segment& line, bool in_line);

// Where the line enters and leaves the circle, the one nearer to its start first. Both come even when only
// one of them lies on the line; a line that ends before it has come closest to the centre meets nothing.
std::optional<std::pair<Point, Point>> LineWithCircle(const Segment& line, Point centre, double radius);

// The first edge that is met in drawing order, or the one met first on the way along the line.
std::optional<Point> LineWithPolygon(const Segment& line, const std::vector<Point>& polygon, bool nearest);

}  // namespace game
