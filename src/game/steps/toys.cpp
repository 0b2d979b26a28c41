#include "game/steps/toys.h"

#include "game/core/game.h"
#include "game/services/cursors.h"
#include "game/steps/objects/make_object.h"
#include "game/toolkit/anim.h"

namespace game {

void makeToys(Game& game, const std::string& place, const std::vector<Toy>& toys) {
  for (const Toy& toy : toys) {
    if (game.stage.exists(toy.object)) continue;
    Object& object = game.stage.create(Kind::Animation, toy.object, place);
    object.look = "scenery";
    object.width = object.height = 100;
    object.depth = 1;
    object.input = !toy.sequence.empty();
    for (const std::string& sequence : {toy.sequence, toy.idle}) object.clips.try_emplace(sequence);
    nameAfter(game, object, toy.object);
  }
}

void bindToys(Game& game, const std::vector<Toy>& toys) {
  for (const Toy& toy : toys) {
    const Action idle = [&game, toy] {
      if (!toy.idle.empty()) game.motion.playLoop(toy.object, toy.idle);
    };
    idle();
    if (toy.sequence.empty()) continue;
    Object& object = game.stage[toy.object];
    game.cursors->showOver(object, CURSOR_HAND);
    object.onPress = [&game, toy, idle] {
      game.stage[toy.object].input = false;
      const Action end = [&game, toy, idle] {
        if (toy.leaves) return void(game.stage[toy.object].visible = false);
        game.stage[toy.object].input = true;
        idle();
      };
      game.anim->AnimPlay(toy.object, toy.sequence, end, toy.sound);
    };
  }
}

}  // namespace game
