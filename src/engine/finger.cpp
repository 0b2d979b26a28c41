#include "engine/finger.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr double kStep = 5;
constexpr int kDirections = 24;

// How far beside it a finger may come down; less than nothing for what doesn't answer.
double room(const Stage& stage, const Object* object, double fingertip) {
  if (!object || (!object->onPress && !object->draggable)) return -1;
  const Rect area = stage.area(*object);
  const Point from = stage.toField(object->name, {area.left, area.top}),
              to = stage.toField(object->name, {area.left + area.width, area.top + area.height});
  return (fingertip - std::min(std::abs(to.x - from.x), std::abs(to.y - from.y))) / 2;
}

}  // namespace

Point aimed(const Stage& stage, Point touched, double fingertip) {
  if (room(stage, stage.under(touched), fingertip) > 0) return touched;
  for (double far = kStep; far <= fingertip / 2; far += kStep)
    for (int i = 0; i < kDirections; ++i) {
      const double angle = 2 * std::numbers::pi * i / kDirections;
      const Point beside{touched.x + far * std::cos(angle), touched.y + far * std::sin(angle)};
      if (room(stage, stage.under(beside), fingertip) >= far) return beside;
    }
  return touched;
}

}  // namespace engine
