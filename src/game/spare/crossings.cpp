#include "game/spare/crossings.h"

#include <cmath>

namespace game {

std::optional<Point> NormalFromDotToLine(Point dot, const Segment& line, bool in_line) {
  const Point way{line.to.x - line.from.x, line.to.y - line.from.y};
  const double square = way.x * way.x + way.y * way.y;
  if (square == 0) return {};
  const double share = ((dot.x - line.from.x) * way.x + (dot.y - line.from.y) * way.y) / square;
  if (in_line && !onLine(share)) return {};
  return along(line, share);
}

std::optional<std::pair<Point, Point>> LineWithCircle(const Segment& line, Point centre, double radius) {
  const auto closest = NormalFromDotToLine(centre, line, true);
  if (!closest) return {};
  const double away = Len(centre, *closest);
  if (away > radius) return {};
  const double len = Len(line.from, line.to);
  const double middle = Len(line.from, *closest) / len, half = std::sqrt(radius * radius - away * away) / len;
  if (!onLine(middle - half) && !onLine(middle + half)) return {};
  return std::pair{along(line, middle - half), along(line, middle + half)};
}

std::optional<Point> LineWithPolygon(const Segment& line, const std::vector<Point>& polygon, bool nearest) {
  std::optional<Point> met;
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const auto at = LineWithLine(line, {polygon[i], polygon[(i + 1) % polygon.size()]}, true);
    if (at && !nearest) return at;
    if (at && (!met || Len(line.from, *at) < Len(line.from, *met))) met = at;
  }
  return met;
}

}  // namespace game
