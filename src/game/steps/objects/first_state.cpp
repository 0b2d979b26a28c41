#include "game/steps/objects/first_state.h"

#include "game/core/game.h"
#include "game/steps/steps.h"

namespace game {

namespace {

void hideWhatComes(Game& game, const Effects& effects) {
  using Verb = Effect::Verb;
  for (const Effect& effect : effects) {
    Object& object = game.stage[effect.verb == Verb::Free ? game.steps->thing(effect.object) : effect.object];
    if (effect.verb == Verb::Free || effect.verb == Verb::Enable || effect.verb == Verb::OpenGate)
      object.visible = object.input = false;
    if (effect.verb == Verb::Reveal) object.visible = false;
    if (effect.verb == Verb::Opacity && effect.value > 0) object.opacity = 0;
    if (effect.verb == Verb::Input && effect.value != 0) object.input = false;
    if (effect.verb == Verb::Attach) game.stage.detach(effect.object);
  }
}

}  // namespace

void hideWhatComes(Game& game) {
  for (const auto& [event, row] : game.steps->rows()) {
    const Step& step = row.step;
    if (step.byItself) hideWhatComes(game, {frees(event)});
    for (const Effects* effects : {&step.shown, &step.begins, &step.ends, &step.enables}) hideWhatComes(game, *effects);
    if (!step.talked) continue;
    for (const Line& line : step.talked->lines)
      if (!line.gives.empty()) hideWhatComes(game, {frees("get_" + line.gives)});
  }
  for (const Steps::Bound& bound : game.steps->consequences()) hideWhatComes(game, bound.consequence.effects);
}

}  // namespace game
