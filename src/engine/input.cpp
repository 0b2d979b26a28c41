#include "engine/input.h"

#include <cmath>

#include "engine/engine.h"
#include "engine/keys.h"
#include "engine/letters.h"

namespace engine {

namespace {
constexpr double kClick = 8;        // a press that moves less than this is a click
constexpr double kTakenBack = 0.2;  // whoever takes something back so soon has put it down with a double click

double apart(Point one, Point other) { return std::hypot(one.x - other.x, one.y - other.y); }

bool answers(const Object& object) {
  return object.onPress || object.onRelease || object.draggable || object.kind == Kind::TextField;
}
}  // namespace

void Input::tell(std::string_view name, Handler Properties::*handler) {
  const Object* object = stage_.find(name);
  if (!object) return;
  const Handler told = object->*handler;
  if (told) calls_([&] { told({std::string(name), pointer_}); });
}

std::string Input::under() const {
  const Object* object = stage_.under(pointer_, stage_.find(held()));
  return object ? object->name : "";
}

void Input::tick(double seconds) {
  now_ += seconds;
  refresh();
}

void Input::refresh() {
  // What is carried keeps to the pointer when its parent moves. What is dragged itself stays where its own
  // handler has put it.
  if (!dragged_.empty() && (!carried_.empty() || !stage_.exists(dragged_))) follow();
  if (under() != hovered_) {
    leave();
    // The handler may have changed what lies here, or have moved the pointer itself.
    const std::string name = under();
    if (hovered_.empty() && !name.empty()) {
      hovered_ = name;
      tell(name, dragged_.empty() ? &Properties::onEnter : &Properties::onDragEnter);
    }
  }
  leaves_ = stage_[hovered_].onLeave;
}

void Input::leave() {
  const std::string left = std::exchange(hovered_, "");
  if (left.empty()) return;
  if (stage_.exists(left) || !dragged_.empty())
    return tell(left, dragged_.empty() ? &Properties::onLeave : &Properties::onDragLeave);
  // It has gone from under the pointer, but what it showed there must still end.
  if (const Handler told = std::exchange(leaves_, {})) calls_([&] { told({left, pointer_}); });
}

void Input::move(Point onField) {
  pointer_ = onField;
  moved_ = moved_ || apart(pointer_, last_.at) >= kClick;
  if (!dragged_.empty()) {
    follow();
    tell(dragged_, &Properties::onDragMove);
  }
  refresh();
  bus_.send(message::kMoved);
}

void Input::press(Point onField, double when) {
  move(onField);
  double rests = last_.rests;
  if (!dragged_.empty()) rests = kDouble;  // who takes something with a double click wants it
  else if (!answers(stage_[under()])) rests = std::max(rests, kDouble);  // one answer is enough
  if (rests > 0 && when - last_.when < rests && apart(pointer_, last_.at) < near_) {
    if (!dragged_.empty()) last_.when = std::max(last_.when, when);
    return;
  }
  before_ = std::exchange(last_, {pointer_, now_});
  if (overButton()) sendHome();
  if (dragged_.empty()) {
    press();
  } else {
    drop();
    restHere(kTakenBack);
  }
  bus_.send(message::kPressed);
}

void Input::restHere(double seconds) { last_.rests = std::max(last_.rests, seconds); }

double Input::putOff() { return std::exchange(last_, before_).when; }

void Input::press() {
  const std::string name = under();
  pressed_ = name;
  moved_ = false;
  const Object& object = stage_[name];
  if (object.draggable) focus_.clear();  // the keys are for what is held
  if (object.kind == Kind::TextField) focus_ = name;
  if (!answers(object)) bus_.send(message::kMissed);
  tell(name, &Properties::onPress);
  // The handler may have taken it away, locked it, or picked up something else.
  if (pressed_ == name && stage_[name].draggable && under() == name) drag(name);
}

void Input::release(Point onField) {
  move(onField);
  const std::string released = std::exchange(pressed_, "");
  if (released.empty()) return;
  if (released != dragged_) return tell(released, &Properties::onRelease);
  if (!moved_) return;
  last_ = {pointer_, now_};
  if (overButton()) sendHome();
  else drop();
}

// What lies beside it on the same board is where it may belong.
bool Input::overButton() const {
  const Object* const top = dragged_.empty() ? nullptr : stage_.find(under());
  return top && top->parent != stage_[dragged_].parent && isButton(*top);
}

void Input::drag(std::string_view object) {
  const std::string name(object);
  if (!dragged_.empty() || !stage_.exists(name)) return;
  pressed_ = name;
  // What lies under the pointer is left in the ordinary way, and entered again as a place to drop on.
  leave();
  if (pressed_ != name || !stage_.exists(name)) return;
  dragged_ = name;
  const Point at = stage_.toField(name);
  grip_ = stage_.covers(name, pointer_) ? Point{pointer_.x - at.x, pointer_.y - at.y} : Point{};
  home_ = stage_[name];
  homeDepth_ = stage_[name].depth;
  homeInput_ = stage_[name].input;
  homeIn_ = stage_.parent(name);
  tell(name, &Properties::onDragStart);
  if (dragged_ == name) follow();
  refresh();
}

void Input::follow() {
  Object* object = stage_.find(held());
  if (!object || !stage_.exists(dragged_)) return letGo();
  const Point at{pointer_.x - grip_.x, pointer_.y - grip_.y};
  const Point here = object->parent ? stage_.fromField(object->parent->name, at) : at;
  object->x = here.x;
  object->y = here.y;
}

void Input::drop() {
  const std::string name = dragged_;
  const Point at{stage_[name].x, stage_[name].y};
  const unsigned long attached = stage_[name].attached;
  pressed_.clear();
  tell(name, &Properties::onDrop);
  if (!carried_.empty() || dragged_ != name) return;  // still carried, or put down by the handler
  const Object* const object = stage_.find(name);
  if (object && object->attached == attached && Point{object->x, object->y} == at) return void(sendHome());
  letGo();  // the handler has put it somewhere
  refresh();
}

bool Input::sendHome() {
  if (dragged_.empty()) return false;
  const std::string name = dragged_;
  const Action way = way_;
  pressed_.clear();
  letGo();
  if (way) {
    calls_(way);
  } else if (Object* const object = stage_.find(name)) {
    static_cast<Pose&>(*object) = home_;
    object->depth = homeDepth_;
    object->input = homeInput_;
    if (stage_.parent(name) != homeIn_) stage_.attach(name, homeIn_);
  }
  refresh();
  return true;
}

void Input::letGo() {
  leave();
  dragged_.clear();
  carried_.clear();
  way_ = {};
}

void Input::carry(std::string_view object, Point beside) {
  if (dragged_.empty()) return;
  carried_ = object;
  grip_ = {-beside.x, -beside.y};
}

void Input::putDown(std::string_view object) {
  if (!dragged_.empty() && (object == carried_ || object == dragged_)) letGo();
}

bool Input::droppedOn(std::string_view object, std::string_view target) const {
  const Object* place = stage_.find(target);
  if (!place || !stage_.inPicture(*place)) return false;
  return stage_.covers(target, pointer_) || stage_.covers(target, stage_.toField(object));
}

const Object* Input::focused() const {
  const Object* const field = stage_.find(focus_);
  if (!field || !stage_.live(*field)) return nullptr;
  for (const Object* object = field; object; object = object->parent)
    if (!object->input) return nullptr;  // a window lies over it
  return field;
}

void Input::key(int code) {
  if (focused() && code == keys::kEnter) {
    tell(focus_, &Properties::onSubmit);
  } else if (focused() && code == keys::kBackspace) {
    std::string& text = stage_[focus_].text;
    if (std::exchange(stage_[focus_].marked, false)) text.clear();
    dropLastLetter(text);
  }
  bus_.send(message::kKey, {{"code", code}});
}

void Input::type(std::string_view text) {
  if (!focused()) return;
  Object& field = stage_[focus_];
  if (std::exchange(field.marked, false)) field.text.clear();
  if (field.longest == 0 || letters(field.text) + letters(text) <= field.longest) field.text += text;
}

void Input::clear() {
  hovered_.clear();
  pressed_.clear();
  focus_.clear();
  dragged_.clear();
  carried_.clear();
  way_ = {};
}

}  // namespace engine
