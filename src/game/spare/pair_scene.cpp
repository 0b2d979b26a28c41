#include "game/spare/pair_scene.h"

#include <algorithm>
#include <utility>

#include "game/core/game.h"
#include "game/interface/panels/find_panel.h"
#include "game/rules/hidden_objects.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
std::string lightOf(const std::string& object) { return object + "_light"; }
}  // namespace

void PairScene::Sketch() {
  HiddenObjectScene::Sketch();
  for (const HiddenThing& thing : rows.things)
    for (const std::string& object : objectsOf(rows, thing)) {
      Object& place = game.stage[object];
      place.onPress = [this, &thing, object] { pick(thing, object); };
      Object& light = game.stage.create(Kind::Sprite, lightOf(object), object);
      light.look = "glow";
      light.glow = true;
      light.width = light.height = 1.4 * place.width;
      light.opacity = 0;
    }
}

void PairScene::pick(const HiddenThing& thing, const std::string& object) {
  if (object == picked_) return;
  if (picked_.empty()) {
    picked_ = object;
    return void(game.anim->Light(lightOf(object), true));
  }
  const std::string first = std::exchange(picked_, "");
  const Names pair = objectsOf(rows, thing);
  const bool match = std::find(pair.begin(), pair.end(), first) != pair.end();
  for (const std::string& one : {first, object})
    if (match) game.hiddenObjects->HoTaskFind(one, thing.name);
    else if (one == object) game.anim->LightBlink(lightOf(one));
    else game.anim->Light(lightOf(one), false);
}

bool PairScene::clk_hint() {
  std::vector<Names> pairs;
  for (const HiddenThing& thing : rows.things) {
    Names pair = objectsOf(rows, thing);
    const bool open = std::erase(pair, picked_) > 0;
    if (game.hiddenObjects->found(rows.name, thing.name) == 0 && (open || picked_.empty())) pairs.push_back(pair);
  }
  hintAtOne(game, pairs);
  return true;
}

}  // namespace game
