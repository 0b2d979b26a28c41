#include "game/spare/companion.h"

#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/rules/drops.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"

namespace game {

namespace {

const std::string kPortrait = "anm_simon", kCarried = "inv_simon", kArrow = "spr_simon_arrow",
                  kAway = "obj_simon_no_simon";
constexpr Rect kPlace{14, 470, 90, 116};
const Names kMoods{"static_3", "static_4", "static_5"};

}  // namespace

void Companion::build() {
  Object& portrait = part(Kind::Animation, kPortrait, "character", kPlace);
  portrait.scenery = true;
  for (const char* sequence : {"first", "start", "end", "static_1", "doready", "dobackready"})
    portrait.clips[sequence] = {2};
  for (const std::string& mood : kMoods) portrait.clips[mood] = {3};

  Object& carried = part(Kind::Sprite, kCarried, "none", kPlace);
  carried.depth = 1;
  carried.input = carried.draggable = true;
  carried.onDragStart = [this] { game.motion.play(kPortrait, "doready"); };
  carried.onDragMove = [this] { point(); };
  carried.onDrop = [this] {
    game.stage[kArrow].visible = false;
    game.drops->UseItem(kCarried);
    game.motion.play(kPortrait, "dobackready", [this] { rest(); });
  };
  Object& arrow = game.stage.create(Kind::Sprite, kArrow, Interface::kTop);
  arrow.look = "button";
  arrow.label = "◄";
  arrow.width = arrow.height = 40;
  arrow.visible = false;

  Object& away = part(Kind::Sprite, kAway, "place", kPlace);
  away.visible = false;
  away.onPress = [this] { game.captions->ShowBbt("no_simonbbt"); };
  pauseWithLevel();
  rest();
}

void Companion::rest() {
  std::uniform_int_distribution<std::size_t> any(0, kMoods.size() - 1);
  game.motion.play(kPortrait, "static_1",
                   [this, mood = kMoods[any(game.random)]] { game.motion.play(kPortrait, mood, [this] { rest(); }); });
}

void Companion::SimonFirstVid() {
  WidgetSetVisible(true);
  game.motion.play(kPortrait, "first", [this] { rest(); });
}

void Companion::SimonVidStart() {
  if (game.platform.input.dragged() != kCarried) game.motion.playLoop(kPortrait, "start");
}

void Companion::SimonVidEnd() {
  if (game.stage[kPortrait].sequence == "start") game.motion.play(kPortrait, "end", [this] { rest(); });
}

void Companion::SimonSetVisible(bool on) {
  for (const std::string& part : {kPortrait, kCarried}) game.stage[part].visible = on;
  game.stage[kCarried].input = on;
  game.stage[kAway].visible = game.stage[kAway].input = !on;
}

std::string Companion::target() const {
  const std::string here = game.navigation->GetCurrentPlace();
  for (const std::string& event : game.level.progress_names) {
    const HintRecord* record = game.hints->find(event);
    if (!record || record->inv_obj != kCarried || game.progress->IsEventDone(event)) continue;
    const std::string& place = record->zz.value_or(record->room) == here ? record->use_place : record->zz_gate;
    if ((record->room == here || record->zz == here) && game.stage[place].input) return place;
  }
  return "";
}

void Companion::point() {
  const std::string to = target();
  Object& arrow = game.stage[kArrow];
  arrow.visible = !to.empty();
  const Point from = game.platform.input.pointer(), at = game.stage.toField(to);
  arrow.x = from.x + 60;
  arrow.y = from.y - 40;
  arrow.angle = std::atan2(at.y - from.y, from.x - at.x);
}

}  // namespace game
