#include "game/steps/appear.h"

#include "game/core/game.h"

namespace game {

void appear(Game& game, const std::string& name) {
  Object& object = game.stage[name];
  object.visible = true;
  object.opacity = 0;
  object.flattened = !object.children.empty();
  game.motion.animate(name, Channel::Opacity, {{0, Even, 0}, {kChanges, Even, 1}});
}

}  // namespace game
