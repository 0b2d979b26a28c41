#include "game/services/near_view.h"

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/place_hooks.h"
#include "game/steps/objects/make_object.h"

namespace game {

namespace {
constexpr double kTime = 0.5;
const std::string kLock = "mmgzoom";
}  // namespace

NearView::Parts NearView::parts(const std::string& win) const {
  const HintRecord* record = game_.hints->find(win);
  if (!record) return {};
  const std::string zone = record->zz.value_or("");
  return {record->use_place, "obj_" + GetObjectName(zone) + "_" + win + "_zoom", zone, record->room};
}

void NearView::tell(const std::string& win, const char* moment) const {
  const Module* room = game_.modules->Find(parts(win).room);
  const auto operation = win + "_" + moment;
  if (room && room->operations.contains(operation)) game_.modules->Call(room->name, operation);
}

// The board of a puzzle would cut the name of the place.
void NearView::showName(const std::string& zone, bool shown) const {
  Object& back = game_.stage["back " + zone];
  if (shown) nameAlways(game_, back, lastWord(zone));
  else back.label = " ";
}

void NearView::mmgZoomInit(const std::string& win, Action reset) {
  if (game_.progress->IsEventDone(win)) return;
  const Parts names = parts(win);
  Object& panel = game_.stage[names.panel];
  panel.inputArea = {-1024, -1024, 2048, 2048};  // a click anywhere beside the puzzle
  panel.input = panel.visible = false;
  panel.opacity = 0;
  panel.onPress = [this, win] { mmgZoomShow(win); };
  game_.cursors->showOver(panel, CURSOR_DOWN);
  Object& spot = game_.stage[names.spot];
  spot.onPress = [this, win] { mmgZoomShow(win); };
  game_.cursors->showOver(spot, CURSOR_LOUPE);
  game_.hooks->ZRMeventAdd("CloseAfter", names.zone, [this, win, reset] { mmgZoomReset(win, reset); });
}

void NearView::mmgZoomShow(const std::string& win) {
  const Parts names = parts(win);
  if (!game_.stage.exists(names.panel)) return;
  Object& panel = game_.stage[names.panel];
  const bool near = !panel.input;
  near_ = near ? win : "";
  game_.locks->LockCustom(kLock, true);
  panel.input = near;
  panel.visible = panel.flattened = true;
  game_.stage[names.spot].input = !near;
  showName(names.zone, !near);
  game_.motion.animate(names.panel, Channel::Opacity, {{0, Even, panel.opacity}, {kTime, Even, near ? 1.0 : 0.0}},
                       [this, win, near] { arrive(win, near); });
  if (!game_.hints->find(win)->customhint) {
    if (near) game_.puzzles->MiniGameShow(GetObjectName(win));
    else game_.puzzles->MiniGameHide(GetObjectName(win), false);
  }
  tell(win, near ? "preopen" : "preclose");
}

void NearView::arrive(const std::string& win, bool near) {
  Object& panel = game_.stage[parts(win).panel];
  panel.flattened = false;
  panel.visible = near;
  game_.locks->LockCustom(kLock, false);
  tell(win, near ? "open" : "close");
}

void NearView::mmgZoomReset(const std::string& win, const Action& reset) {
  const Parts names = parts(win);
  Object& panel = game_.stage[names.panel];
  const bool moving = game_.motion.running(names.panel, Channel::Opacity);
  game_.motion.stop(names.panel, Channel::Opacity);
  panel.opacity = 0;
  // It was on its way back: what the room has waiting for that must still come.
  if (moving && !panel.input) return arrive(win, false);
  if (!panel.input) return;
  panel.input = panel.visible = panel.flattened = false;
  game_.locks->LockCustom(kLock, false);
  game_.stage[names.spot].input = true;
  showName(names.zone, true);
  near_.clear();
  if (reset) reset();
}

}  // namespace game
