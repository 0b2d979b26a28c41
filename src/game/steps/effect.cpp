#include "game/steps/effect.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/phone/touch.h"
#include "game/rules/progress.h"
#include "game/steps/appear.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/steps.h"

namespace game {

namespace {

// An item that opens has changed in the bar as well. What is opened has that name, or has looked like the item.
void showInBar(Game& game, const Object& scenery, const std::string& before) {
  const std::string item = word(scenery.name, 1);
  if (game.stage.parent(scenery.name) != "inv_complex_" + item) return;
  std::string& drawing = game.stage["inv_" + item].drawing;
  if (scenery.name == "anm_" + item + "_anm" || drawing == before) drawing = scenery.drawing;
}

// What it has become has a drawing of its own, and the picture of what it was goes.
void become(Game& game, Object& object, const std::string& sequence) {
  const std::string state = object.name + "_" + sequence;
  if (game.platform.drawings.has(state)) object.picture.clear();
  nameAfter(game, object, state);
}

bool isInView(const Game& game, const Object& object) {
  return object.visible && object.opacity > 0 && game.stage.inPicture(object);
}

void apply(Game& game, const Effect& effect) {
  using Verb = Effect::Verb;
  Object& object = game.stage[effect.verb == Verb::Free ? game.steps->thing(effect.object) : effect.object];
  const bool before = isInView(game, object);
  switch (effect.verb) {
    case Verb::Remove: game.stage.remove(effect.object); break;
    case Verb::OpenGate: game.touch->GrmEventLightOn(effect.object + "_focus"); [[fallthrough]];
    case Verb::Free:
    case Verb::Enable: object.visible = object.active = object.input = true; break;
    case Verb::Reveal:
      object.visible = true;
      if (!game.motion.running(object.name, Channel::Opacity)) object.opacity = 1;
      break;
    case Verb::Hide:
      game.touch->GrmEventLightOff(effect.object + "_focus");
      object.visible = object.input = false;
      break;
    case Verb::Opacity: object.opacity = effect.value; break;
    case Verb::Input: object.input = effect.value != 0; break;
    case Verb::Stand: {
      const std::string drawing = object.drawing;
      game.motion.stop(effect.object, Channel::Sequence);
      object.sequence = effect.other;
      object.frame = effect.value;
      if (effect.value > 0) become(game, object, effect.other);
      showInBar(game, object, drawing);
      break;
    }
    case Verb::Loop:
      game.motion.playLoop(effect.object, effect.other);
      become(game, object, effect.other);
      break;
    case Verb::Attach: game.stage.attach(effect.object, effect.other); break;
    case Verb::Do: effect.action(); break;
  }
  // The board of a puzzle comes over what is seen there. A single picture may take the place of another one.
  if (!before && isInView(game, object) && !object.children.empty()) appear(game, object.name);
}

}  // namespace

void apply(Game& game, const Effects& effects) {
  for (const Effect& effect : effects)
    if (game.progress->CheckRequirements(effect.when)) apply(game, effect);
}

}  // namespace game
