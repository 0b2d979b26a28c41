#include "engine/hand.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {
constexpr double kStep = 1.0 / 60;
}

std::optional<Point> Hand::reach(const std::string& name) const {
  const Object* object = engine_.stage.find(name);
  if (!object || !object->input || !engine_.stage.live(*object) || !engine_.stage.inPicture(*object)) return {};
  const Rect area = engine_.stage.area(*object);
  const double left = engine_.display.left(), right = left + engine_.display.width();
  // The middle first, as a person would, then wherever a corner looks out.
  constexpr std::array<double, 9> shares{0.5, 0.4, 0.6, 0.25, 0.75, 0.1, 0.9, 0.02, 0.98};
  for (const double down : shares)
    for (const double across : shares) {
      const Point at = engine_.stage.toField(name, {area.left + area.width * across, area.top + area.height * down});
      const bool onScreen = at.x >= left && at.x < right && at.y >= 0 && at.y < Display::kHeight;
      if (onScreen && engine_.stage.under(at) == object) return at;
    }
  return {};
}

std::string Hand::whyNot(const std::string& name) const {
  if (!engine_.stage.exists(name)) return "there is no " + name;
  const Object& object = engine_.stage[name];
  if (!engine_.stage.live(object)) return name + " is not on screen, or stands still";
  if (!object.input) return name + " takes no input";
  const Rect area = engine_.stage.area(object);
  const Point middle = engine_.stage.toField(name, {area.left + area.width / 2, area.top + area.height / 2});
  const Object* above = engine_.stage.under(middle);
  return name + " can't be reached: " + (above ? above->name + " lies there" : "nothing can be pressed there");
}

std::string Hand::press(const std::string& name, Point meant) {
  const Point at = aim(meant);
  const bool hits = engine_.stage.under(at) == engine_.stage.find(name);
  engine_.input.press(at);
  return hits ? "" : name + " is missed";
}

std::string Hand::click(const std::string& name) {
  const auto at = reach(name);
  if (!at) return whyNot(name);
  const std::string problem = press(name, *at);
  engine_.input.release(engine_.input.pointer());
  return problem;
}

void Hand::clickAt(Point onField) {
  engine_.input.press(onField);
  engine_.input.release(onField);
}

std::string Hand::drop(const std::string& item, const std::string& target) {
  const std::string problem = pickUp(item);
  if (!problem.empty()) return problem;
  wait(kStep);
  return putOn(target);
}

std::string Hand::pickUp(const std::string& item) {
  const auto at = reach(item);
  return at ? press(item, *at) : whyNot(item);
}

std::string Hand::putOn(const std::string& target) {
  if (const auto at = reach(target)) {
    const Point dropped = aim(*at);
    const bool hits = engine_.stage.covers(target, dropped);
    engine_.input.release(dropped);
    return hits ? "" : target + " is missed";
  }
  const std::string problem = whyNot(target);
  letGo();
  return problem;
}

void Hand::letGo() {
  engine_.input.release(engine_.input.pointer());
  engine_.input.sendHome();
}

std::string Hand::settle(double most) {
  for (double waited = 0; waited < most; waited += kStep) {
    engine_.tick(kStep);
    if (engine_.motion.still()) return "";
  }
  return engine_.motion.moving() + " still moves after " + std::to_string(static_cast<int>(most)) + " s";
}

void Hand::wait(double seconds) {
  for (double waited = 0; waited < seconds; waited += kStep) engine_.tick(std::min(kStep, seconds - waited));
}

}  // namespace engine
