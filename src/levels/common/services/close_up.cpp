/*
 * Fades the close-up of a puzzle in and out over its zone. The panel's input flag is the state:
 * true while it is open or coming, false while it is closed or going. mmgZoomShow flips it under a
 * lock, and the end of the fade releases that lock; mmgZoomReset puts the panel back at once when
 * the zone has closed.
 */
#include "levels/common/services/close_up.h"

#include "levels/common/rules/drops.h"
#include "levels/common/rules/hints.h"
#include "levels/common/rules/progress.h"
#include "levels/common/rules/puzzles.h"
#include "levels/common/services/cursors.h"
#include "levels/common/services/locks.h"
#include "levels/common/services/place_hooks.h"
#include "shared/game.h"
#include "shared/module.h"
#include "shared/names.h"

namespace game {

namespace {
constexpr double kTime = 0.5;
const std::string kLock = "mmgzoom";
}  // namespace

CloseUps::Parts CloseUps::parts(const std::string& win) const {
  const HintRecord* record = game_.hints->find(win);
  if (!record) return {};
  return {record->use_place, "obj_" + GetObjectName(record->zz.value_or("")) + "_" + win + "_zoom", record->room};
}

// Calls an operation of the room if it has one by that name: "win_rivod" and "preopen" give
// "win_rivod_preopen".
void CloseUps::tell(const std::string& win, const char* moment) const {
  const Module* room = game_.modules->Find(parts(win).room);
  const auto operation = win + "_" + moment;
  if (room && room->operations.contains(operation)) game_.modules->Call(room->name, operation);
}

void CloseUps::mmgZoomInit(const std::string& win, Action reset) {
  // A puzzle that is won already gets no handlers.
  if (game_.progress->IsEventDone(win)) return;
  const auto [spot, name, room] = parts(win);
  const auto cursor = [this](CursorId shape) { return [this, shape] { game_.cursors->ShCur(shape); }; };
  Object& panel = game_.stage[name];
  panel.inputArea = {-1024, -1024, 2048, 2048};  // a click anywhere beside the puzzle
  panel.input = panel.visible = false;
  panel.opacity = 0;
  panel.onPress = [this, win] { mmgZoomShow(win); };
  panel.onEnter = cursor(CURSOR_DOWN);
  panel.onLeave = cursor(CURSOR_DEFAULT);
  Object& place = game_.stage[spot];
  // Spot and panel share one toggle; mmgZoomShow leaves input on just one of them.
  place.onPress = panel.onPress;
  place.onEnter = cursor(CURSOR_LOUPE);
  place.onLeave = cursor(CURSOR_DEFAULT);
  game_.hooks->ZRMeventAdd("CloseAfter", game_.hints->find(win)->zz.value_or(""), [this, win, reset] { mmgZoomReset(win, reset); });
}

void CloseUps::mmgZoomShow(const std::string& win) {
  const auto [spot, name, room] = parts(win);
  Object& panel = game_.stage[name];
  // The flag still tells the state before this click, so its opposite is where to go.
  const bool near = !panel.input;
  game_.locks->LockCustom(kLock, true);
  panel.input = near;
  panel.flattened = true;
  // When closing, the panel has to stay visible until the fade ends, or there would be nothing to
  // see of it.
  if (near) panel.visible = true;
  game_.stage[spot].input = !near;
  game_.drops->UseItemLock = near;
  game_.motion.animate(name, Channel::Opacity, {{0, Even, panel.opacity}, {kTime, Even, near ? 1.0 : 0.0}}, [this, win, name = name, near] {
    game_.stage[name].flattened = false;
    game_.stage[name].visible = near;
    game_.locks->LockCustom(kLock, false);
    tell(win, near ? "open" : "close");
  });
  if (near) game_.puzzles->MiniGameShow(GetObjectName(win));
  else game_.puzzles->MiniGameHide(GetObjectName(win), false);
  tell(win, near ? "preopen" : "preclose");
}

void CloseUps::mmgZoomReset(const std::string& win, const Action& reset) {
  const auto [spot, name, room] = parts(win);
  Object& panel = game_.stage[name];
  // The zone may have closed while it was still coming.
  if (game_.motion.running(name, Channel::Opacity)) game_.locks->LockCustom(kLock, false);
  game_.motion.stop(name, Channel::Opacity);
  // `reset` runs only for a panel that was open or coming, not for one already closed or going.
  if (!panel.input) return;
  panel.input = panel.visible = panel.flattened = false;
  panel.opacity = 0;
  game_.stage[spot].input = true;
  game_.drops->UseItemLock = false;
  if (reset) reset();
}

}  // namespace game
