#include "game/services/found_effect.h"

#include "game/core/game.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"

namespace game {

void FoundEffect::lift(const std::string& name) {
  Stage& stage = game_.stage;
  // It stays there, even if it was on its way.
  for (const Channel way : {Channel::Position, Channel::X, Channel::Y}) game_.motion.stop(name, way);
  const Point at = stage.positionIn(name, Interface::kTop);
  // Two fingers may have enlarged the picture.
  const std::string place = stage.parent(name);
  const double larger = Len(stage.toField(place), stage.toField(place, {1, 0}));
  stage.attach(name, Interface::kTop);
  Object& object = stage[name];
  object.scaleX *= larger;
  object.scaleY *= larger;
  object.depth = 1;
  object.input = false;
  object.x = at.x;
  object.y = at.y;
}

void FoundEffect::FxAnmObj(const std::string& name, Action end) {
  game_.platform.input.restHere(engine::Input::kDouble);
  lift(name);
  game_.anim->FxFind(name);
  game_.motion.animate(name, Channel::Opacity, {{0, Even, 1}, {0.3, Even, 1}, {0.6, Even, 0}}, [this, name, end] {
    game_.stage[name].visible = game_.stage[name].active = false;
    if (end) end();
  });
}

}  // namespace game
