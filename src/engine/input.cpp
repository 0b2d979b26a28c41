#include "engine/input.h"

#include <cmath>

#include "engine/engine.h"

namespace engine {

namespace {
// A press that moves less than this is a click.
constexpr double kClick = 8;
constexpr int kBackspace = 8;
constexpr int kEnter = 13;
}  // namespace

void Input::tell(std::string_view name, Handler Properties::*handler) {
  const Object* object = stage_.find(name);
  if (!object) return;
  const Handler told = object->*handler;
  if (told) calls_([&] { told({std::string(name), pointer_}); });
}

void Input::refresh() {
  const Object* held = stage_.find(carried_.empty() ? dragged_ : carried_);
  const Object* now = stage_.under(pointer_, held);
  const std::string name = now ? now->name : "";
  if (name == hovered_) return;
  const std::string before = std::exchange(hovered_, name);
  const bool dragging = !dragged_.empty();
  tell(before, dragging ? &Properties::onDragLeave : &Properties::onLeave);
  if (hovered_ == name) tell(name, dragging ? &Properties::onDragEnter : &Properties::onEnter);
}

void Input::move(Point onField) {
  pointer_ = onField;
  if (!dragged_.empty()) {
    follow();
    tell(dragged_, &Properties::onDragMove);
  }
  refresh();
}

void Input::press(Point onField) {
  move(onField);
  if (!dragged_.empty()) return drop();
  const Object* object = stage_.under(pointer_);
  pressed_ = object ? object->name : "";
  pressedAt_ = pointer_;
  focus_ = object && object->kind == Kind::TextField ? object->name : "";
  tell(pressed_, &Properties::onPress);
  if (stage_[pressed_].draggable) pickUp(pressed_);
}

void Input::release(Point onField) {
  move(onField);
  const bool clicked = std::hypot(pointer_.x - pressedAt_.x, pointer_.y - pressedAt_.y) < kClick;
  const std::string released = std::exchange(pressed_, "");
  if (released.empty()) return;
  if (released != dragged_) return tell(released, &Properties::onRelease);
  if (!clicked) drop();
}

void Input::pickUp(const std::string& name) {
  // What lies under the pointer is left in the ordinary way, and entered again as a place to drop on.
  tell(std::exchange(hovered_, ""), &Properties::onLeave);
  const Object* object = stage_.find(name);
  if (!object) return;
  const Point at = stage_.toField(name);
  dragged_ = name;
  grip_ = {pointer_.x - at.x, pointer_.y - at.y};
  home_ = {object->x, object->y};
  tell(name, &Properties::onDragStart);
  follow();
  refresh();
}

void Input::follow() {
  Object* object = stage_.find(carried_.empty() ? dragged_ : carried_);
  if (!object) return letGo();
  const Point grip = carried_.empty() ? grip_ : Point{};
  const Point at{pointer_.x - grip.x, pointer_.y - grip.y};
  const Point here = object->parent ? stage_.fromField(object->parent->name, at) : at;
  object->x = here.x;
  object->y = here.y;
}

void Input::drop() {
  const std::string name = dragged_;
  const Point at{stage_[name].x, stage_[name].y};
  pressed_.clear();
  tell(name, &Properties::onDrop);
  if (!carried_.empty() || dragged_ != name) return;  // still carried, or put down by the handler
  letGo();
  // Back to where it came from, unless the handler has put it somewhere.
  if (Object* object = stage_.find(name); object && Point{object->x, object->y} == at) {
    object->x = home_.x;
    object->y = home_.y;
  }
  refresh();
}

void Input::letGo() {
  tell(std::exchange(hovered_, ""), &Properties::onDragLeave);
  dragged_.clear();
  carried_.clear();
}

void Input::carry(std::string_view object) {
  if (!dragged_.empty()) carried_ = object;
}

void Input::putDown(std::string_view object) {
  if (carried_ == object && !carried_.empty()) letGo();
}

bool Input::droppedOn(std::string_view object, std::string_view target) const {
  return stage_.covers(target, pointer_) || stage_.covers(target, stage_.toField(object));
}

void Input::key(int code) {
  Object& field = stage_[focus_];
  if (!focus_.empty() && code == kEnter) {
    tell(focus_, &Properties::onSubmit);
  } else if (!focus_.empty() && code == kBackspace) {
    const auto continues = [](char c) { return (c & 0xC0) == 0x80; };
    while (!field.text.empty() && continues(field.text.back())) field.text.pop_back();
    if (!field.text.empty()) field.text.pop_back();
  }
  bus_.send(message::kKey, {{"code", code}});
}

void Input::type(std::string_view text) {
  if (!focus_.empty()) stage_[focus_].text += text;
}

void Input::clear() {
  hovered_.clear();
  pressed_.clear();
  focus_.clear();
  dragged_.clear();
  carried_.clear();
}

}  // namespace engine
