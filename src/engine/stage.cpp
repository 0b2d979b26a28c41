#include "engine/stage.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

bool behind(const Object* one, const Object* other) {
  return one->depth != other->depth ? one->depth < other->depth : one->attached < other->attached;
}

// Nearly all things stand upright, and they are asked for all the time.
struct Turn {
  explicit Turn(double angle) {
    if (angle != 0) c = std::cos(angle), s = std::sin(angle);
  }
  double c = 1, s = 0;
};

// An object's own space as seen from its parent's, and back. The angle is counter-clockwise on the
// screen, where y points down.
Point outOf(const Object& object, Point p) {
  const double x = p.x * object.scaleX, y = p.y * object.scaleY;
  const auto [c, s] = Turn(object.angle);
  return {object.x + x * c + y * s, object.y - x * s + y * c};
}

Point into(const Object& object, Point p) {
  const double x = p.x - object.x, y = p.y - object.y;
  const auto [c, s] = Turn(object.angle);
  // Nothing can be hit in an object that is scaled to nothing.
  const double far = 1e9;
  return {object.scaleX ? (x * c - y * s) / object.scaleX : far, object.scaleY ? (x * s + y * c) / object.scaleY : far};
}

Point toField(const Object& object, Point p) {
  for (const Object* at = &object; at; at = at->parent) p = outOf(*at, p);
  return p;
}

Point fromField(const Object& object, Point p) {
  if (object.parent) p = fromField(*object.parent, p);
  return into(object, p);
}

// What has been cut out of a picture can be pressed only there.
bool isCut(const Object& object) { return object.kind == Kind::Sprite && !object.corners.empty(); }

bool within(const std::vector<Point>& outline, Point p) {
  bool inside = false;
  for (std::size_t i = 0, before = outline.size() - 1; i < outline.size(); before = i++) {
    const Point a = outline[before], b = outline[i];
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
  }
  return inside;
}

}  // namespace

Stage::Stage() { clear(); }

void Stage::clear() {
  for (auto& [name, object] : objects_) {
    object->removed = true;
    buried_.push_back(std::move(object));
  }
  objects_.clear();
  // The level hangs under a gate of its own, so that a pause never touches the level's own flag.
  create(Kind::Group, kRoot);
  create(Kind::Group, "level pause", kRoot);
  create(Kind::Group, kLevel, "level pause");
  create(Kind::Group, kRooms, kLevel);
  create(Kind::Group, kInterfaceRoot, kRoot).depth = 1;
  create(Kind::Group, kInterface, kInterfaceRoot);
}

void Stage::pauseLevel(bool on) { (*this)["level pause"].active = !on; }

Object& Stage::create(Kind kind, std::string_view name, std::string_view parent) {
  remove(name);
  auto created = std::make_unique<Object>(kind, std::string(name));
  Object& object = *created;
  // A group has no area of its own, so letting input through it is all that its flag does.
  object.input = kind == Kind::Group;
  objects_.emplace(object.name, std::move(created));
  if (!parent.empty()) attach(name, parent);
  return object;
}

void Stage::remove(std::string_view name) {
  Object* object = find(name);
  if (!object) return;
  unhook(*object);
  forget(*object);
}

void Stage::forget(Object& object) {
  for (Object* child : object.children) forget(*child);
  object.removed = true;
  const auto found = objects_.find(object.name);
  buried_.push_back(std::move(found->second));
  objects_.erase(found);
}

void Stage::unhook(Object& object) {
  if (object.parent) std::erase(object.parent->children, &object);
  object.parent = nullptr;
}

void Stage::attach(std::string_view name, std::string_view parent) {
  Object* object = find(name);
  Object* to = find(parent);
  if (!object || !to) return;
  for (const Object* above = to; above; above = above->parent)
    if (above == object) return;  // nothing can hang below itself
  unhook(*object);
  object->parent = to;
  object->attached = ++attached_;
  to->children.push_back(object);
}

void Stage::detach(std::string_view name) {
  if (Object* object = find(name)) unhook(*object);
}

Object* Stage::find(std::string_view name) const {
  const auto found = objects_.find(name);
  return found == objects_.end() ? nullptr : found->second.get();
}

Object& Stage::operator[](std::string_view name) const {
  if (Object* object = find(name)) return *object;
  Properties nothing;
  nothing.visible = nothing.active = false;
  nothing.scaleX = nothing.scaleY = nothing.opacity = 0;
  nobody_.copy(nothing);
  return nobody_;
}

std::vector<const Object*> Stage::all() const {
  std::vector<const Object*> objects;
  for (const auto& [name, object] : objects_) objects.push_back(object.get());
  std::ranges::sort(objects, {}, &Object::name);
  return objects;
}

std::vector<std::string> Stage::children(std::string_view name) const {
  std::vector<std::string> names;
  if (const Object* object = find(name))
    for (const Object* child : ordered(*object)) names.push_back(child->name);
  return names;
}

std::string Stage::parent(std::string_view name) const {
  const Object* object = find(name);
  return object && object->parent ? object->parent->name : "";
}

const std::vector<Object*>& Stage::ordered(const Object& object) {
  // Depths change far more seldom than the tree is walked, so the order is kept and only mended.
  auto& children = const_cast<Object&>(object).children;
  if (!std::is_sorted(children.begin(), children.end(), behind)) std::sort(children.begin(), children.end(), behind);
  return children;
}

bool Stage::live(const Object& object) const {
  const Object* at = &object;
  for (; at->active; at = at->parent)
    if (!at->parent) return at->name == kRoot;
  return false;
}

bool Stage::inPicture(const Object& object) const {
  const Object* at = &object;
  while (at->parent && at->parent->visible) at = at->parent;
  return at->name == kRoot;
}

Point Stage::toField(std::string_view name, Point inObject) const {
  const Object* object = find(name);
  return object ? engine::toField(*object, inObject) : Point{};
}

Point Stage::fromField(std::string_view name, Point onField) const {
  const Object* object = find(name);
  return object ? engine::fromField(*object, onField) : Point{};
}

Point Stage::positionIn(std::string_view name, std::string_view space) const { return fromField(space, toField(name)); }

double Stage::angleOnField(std::string_view name) const {
  double angle = 0;
  for (const Object* at = find(name); at; at = at->parent) angle += at->angle;
  return angle;
}

Point Stage::size(std::string_view name) const {
  const Object* object = find(name);
  return object ? size(*object) : Point{};
}

Point Stage::size(const Object& object) const {
  if (object.width > 0 || object.height > 0) return {object.width, object.height};
  if (object.kind == Kind::Text || object.kind == Kind::TextField) return measureText(object);
  return object.picture.empty() ? Point{} : measurePicture(object.picture);
}

Rect Stage::area(const Object& object) const {
  if (object.inputArea) return *object.inputArea;
  if (isCut(object)) {
    const auto [left, right] = std::ranges::minmax(object.corners, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(object.corners, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
  }
  const Point drawn = size(object);
  return {object.pictureOffset.x - drawn.x / 2, object.pictureOffset.y - drawn.y / 2, drawn.x, drawn.y};
}

bool Stage::covers(std::string_view name, Point onField) const {
  const Object* object = find(name);
  return object && area(*object).contains(engine::fromField(*object, onField));
}

bool Stage::overlap(std::string_view one, std::string_view other) const {
  const auto bounds = [&](const Object& object) {
    const Rect area = this->area(object);
    Point low{1e9, 1e9}, high{-1e9, -1e9};
    for (const double x : {area.left, area.left + area.width})
      for (const double y : {area.top, area.top + area.height}) {
        const Point corner = engine::toField(object, {x, y});
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
      }
    return std::pair(low, high);
  };
  const Object *a = find(one), *b = find(other);
  if (!a || !b) return false;
  const auto [lowA, highA] = bounds(*a);
  const auto [lowB, highB] = bounds(*b);
  return lowA.x < highB.x && lowB.x < highA.x && lowA.y < highB.y && lowB.y < highA.y;
}

Object* Stage::under(Point onField, const Object* except) const {
  struct Search {
    const Stage& stage;
    const Object* except;
    Object* at(Object& object, Point inParent) const {
      if (!object.input || !object.active || &object == except) return nullptr;
      const Point here = into(object, inParent);
      if (object.clip && !object.clip->contains(here)) return nullptr;
      if (object.visible) {
        const auto& children = ordered(object);
        for (auto child = children.rbegin(); child != children.rend(); ++child)
          if (Object* found = at(**child, here)) return found;
      }
      if (!stage.area(object).contains(here)) return nullptr;
      return !isCut(object) || object.inputArea || within(object.corners, here) ? &object : nullptr;
    }
  };
  return Search{*this, except}.at(*find(kRoot), onField);
}

}  // namespace engine
