#include "game/spare/pair_scene.h"

#include <algorithm>
#include <utility>

#include "game/core/game.h"
#include "game/interface/panels/find_panel.h"
#include "game/rules/hidden_objects.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/has.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kOpens = 0.5;
std::string lightOf(const std::string& object) { return object + "_light"; }
std::string coverOf(const std::string& object) { return object + "_cover"; }
}  // namespace

PairScene::PairScene(Game& game, HiddenObjectRows given, std::string closed, std::string last)
    : HiddenObjectScene(game, std::move(given)),
      closed_(std::move(closed)),
      last_(std::move(last)),
      panel_(game, rows.name, rows.things.size(),
             closed_.empty() ? "str_int_panelhopair_associations" : "str_int_panelhopair") {}

void PairScene::MakeObjects() {
  HiddenObjectScene::MakeObjects();
  panel_.build();
  for (const HiddenThing& thing : rows.things)
    for (const std::string& object : objectsOf(rows, thing)) {
      Object& place = game.stage[object];
      place.onPress = [this, &thing, object] { pick(thing, object); };
      Object& light = game.stage.create(Kind::Sprite, lightOf(object), object);
      light.look = "glow";
      light.glow = true;
      light.width = light.height = 1.4 * place.width;
      light.opacity = 0;
      if (closed_.empty()) continue;
      Object& cover = game.stage.create(Kind::Sprite, coverOf(object), object);
      cover.picture = "things/" + closed_;
      cover.width = cover.height = 1.3 * place.width;
    }
}

std::size_t PairScene::pairsFound() const {
  return static_cast<std::size_t>(std::count_if(rows.things.begin(), rows.things.end(),
                                                [this](const HiddenThing& thing) { return isDone(thing.name); }));
}

void PairScene::refresh() {
  HiddenObjectScene::refresh();
  panel_.LoadLights(pairsFound());
}

void PairScene::open(const std::string& object, bool on) {
  game.anim->Light(lightOf(object), on);
  game.anim->Light(coverOf(object), !on, 1, kOpens);
}

// Each thing has its own, named after its drawing.
void PairScene::sound(const std::string& object) const {
  const std::string drawing = game.stage[object].picture;
  game.sounds->SoundSfx("aud_click_" + rows.name + "_" + drawing.substr(drawing.rfind('/') + 1));
}

void PairScene::pick(const HiddenThing& thing, const std::string& object) {
  if (object == picked_ || !game.locks->Lock(true)) return;
  open(object, true);
  sound(object);
  panel_.SendTask(game.stage[object].picture, thing.name == last_);
  // Both are there to be seen before they are compared.
  game.timers->StartTimer(kOpens, [this, &thing, object] {
    game.locks->Lock(false);
    if (picked_.empty()) picked_ = object;
    else compare(thing, std::exchange(picked_, ""), object);
  });
}

void PairScene::compare(const HiddenThing& thing, const std::string& first, const std::string& second) {
  const Names pair = objectsOf(rows, thing);
  const bool match = has(pair, first);
  for (const std::string& one : {first, second}) {
    if (match) {
      game.hiddenObjects->HoTaskFind(rows.name, one, thing.name);
    } else {
      open(one, false);
      sound(one);
    }
  }
  if (match) panel_.CompleteTask(pairsFound());
  else panel_.ClearTask();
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
