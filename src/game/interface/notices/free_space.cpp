#include "game/interface/notices/free_space.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"

namespace game {

std::optional<Rect> areaOnField(const Game& game, const std::string& name) {
  const Object* object = game.stage.find(name);
  if (!object || !game.stage.inPicture(*object)) return {};
  const Rect own = game.stage.area(*object);
  const Point one = game.stage.toField(name, {own.left, own.top}),
              other = game.stage.toField(name, {own.left + own.width, own.top + own.height});
  return Rect{std::min(one.x, other.x), std::min(one.y, other.y), std::abs(one.x - other.x), std::abs(one.y - other.y)};
}

bool meet(const Rect& one, const Rect& other) {
  return one.left < other.left + other.width && other.left < one.left + one.width &&
         one.top < other.top + other.height && other.top < one.top + one.height;
}

int thingsIn(const Game& game, const Rect& onField, std::string_view place) {
  constexpr double kGround = 400 * 400;  // what is as large as this lies below all others
  int things = 0;
  for (const Object* object : game.stage[place].children) {
    if (object->visible) things += thingsIn(game, onField, object->name);
    const bool isSolved = object->visible && object->opacity > 0 && object->onPress;  // and can still be read
    if ((!object->input && !isSolved) || object->kind == Kind::Group) continue;
    const std::optional<Rect> area = areaOnField(game, object->name);
    things += area && area->width * area->height < kGround && meet(*area, onField);
  }
  return things;
}

}  // namespace game
