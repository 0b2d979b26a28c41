#include "game/rules/aim.h"

#include "game/core/game.h"
#include "game/core/names.h"

namespace game {

namespace {

bool isSeen(const Object& object) {
  const std::string kind = GetObjectPrefix(object.name);
  return (kind == "spr" || kind == "anm" || kind == "vid") && object.visible && object.opacity > 0 &&
         object.look != "none" && !object.picture.starts_with("places/");
}

}  // namespace

std::string thingAt(const Game& game, const std::string& place, Point onField) {
  const auto& things = engine::Stage::ordered(game.stage[place]);
  for (auto thing = things.rbegin(); thing != things.rend(); ++thing) {
    const Object& object = **thing;
    if (isSeen(object) && game.stage.covers(object.name, onField)) return object.name;
    if (!object.visible || object.opacity == 0) continue;
    if (const std::string inside = thingAt(game, object.name, onField); !inside.empty()) return inside;
  }
  return "";
}

std::string thingAround(const Game& game, const std::string& spot) {
  const Rect area = game.stage.area(game.stage[spot]);
  const Point middle{area.left + area.width / 2, area.top + area.height / 2};
  const std::string thing = thingAt(game, game.stage.parent(spot), game.stage.toField(spot, middle));
  return thing.empty() ? spot : thing;
}

}  // namespace game
