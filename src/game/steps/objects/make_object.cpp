#include "game/steps/objects/make_object.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/steps/objects/layout.h"

namespace game {

Object& makeObject(Game& game, const std::string& name, const std::string& parent, Point at, const std::string& look) {
  if (Object* there = game.stage.find(name)) return *there;
  const std::string prefix = GetObjectPrefix(name);
  const Kind kind = prefix == "anm" ? Kind::Animation : prefix == "vid" ? Kind::Video : Kind::Sprite;
  Object& object = game.stage.create(kind, name, parent);
  object.x = at.x;
  object.y = at.y;
  object.width = object.height = kThing;
  object.look = look;
  nameAfter(game, object, name);
  return object;
}

void nameAfter(const Game& game, Object& object, const std::string& name) {
  const std::string id = "pop_" + name;
  if (game.platform.texts.has(id)) object.label = game.platform.texts.text(id);
  if (game.platform.drawings.has(name)) object.drawing = game.platform.drawings.text(name);
}

void nameAlways(const Game& game, Object& object, const std::string& name) {
  if (!game.platform.texts.has("pop_" + name)) game.platform.log.once("ERROR: strings.txt needs a text pop_" + name);
  object.label = name;
  object.drawing = drawingOf(game, name);
  nameAfter(game, object, name);
}

std::string drawingOf(const Game& game, const std::string& name) {
  const engine::Texts& drawings = game.platform.drawings;
  return drawings.has(name) ? drawings.text(name) : isItem(name) ? GetObjectName(name) : name;
}

}  // namespace game
