#include "game/toolkit/geometry.h"

#include <cmath>
#include <numbers>

namespace game {

namespace {

constexpr double kTurn = 2 * std::numbers::pi;
constexpr double kRounding = 1e-9;  // lines that meet at their ends must meet

double cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }

}  // namespace

Point along(const Segment& line, double share) {
  return {line.from.x + (line.to.x - line.from.x) * share, line.from.y + (line.to.y - line.from.y) * share};
}

bool onLine(double share) { return share >= -kRounding && share <= 1 + kRounding; }

double AngNorm(double ang) { return ang - kTurn * std::floor(ang / kTurn); }

double AngCloser(double ang_beg, double ang_end) {
  if (std::abs(ang_beg - ang_end) <= std::numbers::pi) return ang_beg;
  return ang_beg > ang_end ? ang_beg - kTurn : ang_beg + kTurn;
}

double Len(Point from, Point to) { return std::hypot(to.x - from.x, to.y - from.y); }

Direction AngGip(Point from, Point to) {
  const double len = Len(from, to);
  if (len == 0) return {0, 0};
  const double ang = std::atan2(from.y - to.y, to.x - from.x);
  return {ang > 0 ? ang : ang + kTurn, len};
}

std::optional<Point> LineWithLine(const Segment& one, const Segment& other, bool in_line) {
  const Point way{one.to.x - one.from.x, one.to.y - one.from.y};
  const Point otherWay{other.to.x - other.from.x, other.to.y - other.from.y};
  const double slant = cross(way, otherWay);
  if (std::abs(slant) <= kRounding * Len(way) * Len(otherWay)) return {};
  const Point between{other.from.x - one.from.x, other.from.y - one.from.y};
  const double share = cross(between, otherWay) / slant;
  if (in_line && !(onLine(share) && onLine(cross(between, way) / slant))) return {};
  return along(one, share);
}

}  // namespace game
