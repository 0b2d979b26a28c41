#include "engine/finger.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr double kStep = 5;
constexpr int kDirections = 24;
constexpr double kRolls = 0.25, kLargest = 3, kLifts = 24;
constexpr double kAsLarge = 1.3;  // what is about as large as a fingertip loses nothing to what lies beside it
constexpr Point kBesideTheField{512, -100};

// How far beside it a finger may come down; less than nothing for what doesn't answer.
double room(const Stage& stage, const Object* object, double fingertip) {
  if (!object || (!object->onPress && !object->draggable)) return -1;
  const Rect area = stage.area(*object);
  const Point from = stage.toField(object->name, {area.left, area.top}),
              to = stage.toField(object->name, {area.left + area.width, area.top + area.height});
  return (fingertip - std::min(std::abs(to.x - from.x), std::abs(to.y - from.y))) / 2;
}

}  // namespace

Point aimed(const Stage& stage, Point touched, double fingertip, const Object* veil) {
  if (room(stage, stage.under(touched, veil), kAsLarge * fingertip) > 0) return touched;
  for (double far = kStep; far <= fingertip / 2; far += kStep)
    for (int i = 0; i < kDirections; ++i) {
      const double angle = 2 * std::numbers::pi * i / kDirections;
      const Point beside{touched.x + far * std::cos(angle), touched.y + far * std::sin(angle)};
      if (room(stage, stage.under(beside, veil), fingertip) >= far) return beside;
    }
  return touched;
}

void Fingers::down(long long finger, Point at) {
  down_[finger] = at;
  if (down_.size() > 1) {
    if (!pressed_) does_ = Does::Nothing;
    return;
  }
  first_ = finger;
  // What is being carried is put down just there, and not at some small thing beside it.
  const Object* const veil = engine_.stage.find(engine_.input.veil);
  meant_ = engine_.input.dragged().empty() ? aimed(engine_.stage, at, tip, veil) : at;
  missed_ = {meant_.x - at.x, meant_.y - at.y};
  does_ = Does::Rests;
  pressed_ = false;
  if (!mayEnlarge()) press();
}

void Fingers::press() {
  pressed_ = true;
  engine_.input.press(meant_);
}

void Fingers::move(long long finger, Point at) {
  const auto moved = down_.find(finger);
  if (moved == down_.end()) return;
  const Point before = std::exchange(moved->second, at);
  if (down_.size() == 2 && !pressed_ && mayEnlarge()) {
    const Point other = down_.begin()->first == finger ? down_.rbegin()->second : down_.begin()->second;
    const auto middle = [&](Point one) { return Point{(one.x + other.x) / 2, (one.y + other.y) / 2}; };
    const auto apart = [&](Point one) { return std::max(std::hypot(one.x - other.x, one.y - other.y), tip); };
    return enlarge(middle(before), middle(at), apart(at) / apart(before));
  }
  if (finger != first_) return;
  const Point now{at.x + missed_.x, at.y + missed_.y};
  if (does_ == Does::Rests && std::hypot(now.x - meant_.x, now.y - meant_.y) > kRolls * tip) {
    const Object* const thing = engine_.stage.under(meant_);
    const bool pulls = !pressed_ && picture().scaleX > 1 && !(thing && thing->draggable);
    does_ = pulls ? Does::Pulls : Does::Points;
    if (!pulls && !pressed_) press();
  }
  if (does_ == Does::Pulls) enlarge(before, at, 1);
  if (does_ == Does::Points) engine_.input.move(now);
}

void Fingers::up(long long finger) {
  const auto left = down_.extract(finger);
  if (!left || finger != first_ || does_ == Does::Nothing) return;
  if (does_ == Does::Rests && !pressed_) press();
  const Point at = does_ == Does::Rests ? meant_ : Point{left.mapped().x + missed_.x, left.mapped().y + missed_.y};
  if (pressed_) engine_.input.release(at);
  does_ = Does::Nothing;
  pressed_ = false;
  // Nothing stays lit under a finger that has gone, and what it has picked up is seen to hang there. But what moves
  // other things along keeps still.
  const std::string& held = engine_.input.dragged();
  if (held.empty()) engine_.input.move(kBesideTheField);
  else if (!engine_.stage[held].onDragMove) engine_.input.move({at.x, at.y - kLifts});
}

Object& Fingers::picture() const {
  const Value asked = engine_.bus.ask(message::kEnlarged);
  return engine_.stage[asked.is_string() ? asked.get<std::string>() : std::string(Stage::kLevel)];
}

// What lay under the one point comes to the other, and the picture still fills its frame.
void Fingers::enlarge(Point from, Point to, double larger) {
  Object& seen = picture();
  Rect frame{engine_.display.left(), 0, engine_.display.width(), Display::kHeight};
  if (seen.parent && seen.parent->clip) {
    frame = *seen.parent->clip;
    for (Point* const finger : {&from, &to}) *finger = engine_.stage.fromField(seen.parent->name, *finger);
  }
  const double scale = std::clamp(seen.scaleX * larger, 1.0, kLargest), grows = scale / seen.scaleX;
  const auto within = [&](double at, double low, double size) {
    return std::clamp(at, (low + size) * (1 - scale), low * (1 - scale));
  };
  seen.x = within(to.x - (from.x - seen.x) * grows, frame.left, frame.width);
  seen.y = within(to.y - (from.y - seen.y) * grows, frame.top, frame.height);
  seen.scaleX = seen.scaleY = scale;
}

}  // namespace engine
