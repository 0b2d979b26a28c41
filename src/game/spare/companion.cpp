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

const std::string kPortrait = "anm_simon", kCarried = "inv_simon", kInHand = "anm_simon_cursor_state",
                  kArrow = "spr_simon_arrow", kAway = "obj_simon_no_simon", kDrawing = "squirrel";
constexpr Rect kPlace{14, 470, 90, 116};
const Names kMoods{"static_3", "static_4", "static_5"};

}  // namespace

void Companion::build() {
  Object& portrait = part(Kind::Animation, kPortrait, "thing", kPlace);
  portrait.drawing = kDrawing;
  portrait.scenery = true;
  for (const char* sequence : {"first", "start", "end", "static_1", "doready", "dobackready"})
    portrait.clips[sequence] = {2};
  for (const std::string& mood : kMoods) portrait.clips[mood] = {3};

  Object& carried = part(Kind::Sprite, kCarried, "none", kPlace);
  carried.depth = 1;
  carried.input = carried.draggable = true;
  Object& inHand = part(Kind::Animation, kInHand, "thing", {-36, -46, 72, 92}, kCarried);
  inHand.drawing = kDrawing;
  inHand.opacity = 0;
  carried.onDragStart = [this] {
    hold(true);
    game.platform.input.homeBy([this, home = engine::Pose(game.stage[kCarried])] {
      static_cast<engine::Pose&>(game.stage[kCarried]) = home;
      hold(false);
    });
  };
  carried.onDragMove = [this] { point(); };
  carried.onDrop = [this] {
    game.stage[kArrow].visible = false;
    game.drops->UseItem(kCarried);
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

// What has been broken off ends as well, and must not go on.
void Companion::play(const std::string& sequence, const Action& then) {
  game.motion.play(kPortrait, sequence, [this, then, mine = ++played_] {
    if (mine == played_) then();
  });
}

void Companion::rest() {
  std::uniform_int_distribution<std::size_t> any(0, kMoods.size() - 1);
  play("static_1", [this, mood = kMoods[any(game.random)]] { play(mood, [this] { rest(); }); });
}

// While it is in the hand, its place is only a shadow of it.
void Companion::hold(bool on) {
  game.stage[kInHand].opacity = on;
  game.stage[kPortrait].opacity = on ? 0.3 : 1;
  game.stage[kArrow].visible = false;
  if (on) play("doready", [] {});
  else play("dobackready", [this] { rest(); });
}

void Companion::SimonFirstVid() {
  WidgetSetVisible(true);
  play("first", [this] { rest(); });
}

void Companion::SimonVidStart() {
  if (game.platform.input.dragged() == kCarried) return;
  ++played_;
  game.motion.playLoop(kPortrait, "start");
}

void Companion::SimonVidEnd() {
  if (game.stage[kPortrait].sequence == "start") play("end", [this] { rest(); });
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
