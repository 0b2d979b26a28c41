#include "game/hints/dispatcher.h"

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/hints/hint_effect.h"
#include "game/hints/search.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/panels/task_panel.h"
#include "game/rules/awards.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
const std::string kShown = "tmr_hint_shown";
constexpr double kShows = 3;  // seconds, for which no refusal may cover it
}  // namespace

void HintDispatcher::ButtonHint_Click(bool charged) {
  const std::string pause = "tmr_hint_click";
  if (game_.stage.exists(pause)) return;
  game_.timers->StartTimer(pause, 1, {});
  game_.tutorial->known("tutorial_hint");
  if (!hintsAllowed(game_)) return game_.ui.text->Show("str_dialog_hnt_hardcore");
  if (!charged && game_.stage.exists(kShown)) return;
  if (!charged) return game_.ui.text->Show("str_dialog_hnt_not_ready");
  game_.sounds->SoundSfx("reserved/aud_hint_circle");
  const std::string room = game_.rooms->GetCurrentRoom();
  if (isHiddenObjectScene(room)) return hintScene(room);
  const std::string step = game_.hintSearch->next();
  if (step.empty()) return;
  const HintRecord* record = game_.hints->find(step);
  lead(record ? *record : entrance("rm_" + GetObjectName(step)));
}

void HintDispatcher::hintScene(const std::string& scene) {
  game_.awards->CountHintHoAchievement();
  game_.notes->NoteHide();
  Module* module = game_.modules->Find(scene);
  if (!module || !module->clk_hint()) {
    game_.ui.tasks->HoHintShow();
    game_.ui.items->HoHintShow();
  }
  spend();
}

// A click on the way into a room.
HintRecord HintDispatcher::entrance(const std::string& room) const {
  HintRecord click;
  click.type = "click";
  click.room = game_.hintSearch->roomOf(room);
  click.use_place = game_.hintSearch->gateTo(room);
  return click;
}

void HintDispatcher::lead(HintRecord record) {
  for (const auto& detour : game_.hints->detours)
    if (const std::string first = detour(record); !first.empty()) return game_.hintEffect->HintShowAnm(first);
  const std::string room = game_.rooms->GetCurrentRoom(), place = game_.navigation->GetCurrentPlace();
  const bool inItem = record.room == kItemScenes;
  const auto elsewhere = [&] { return !inItem && record.room != room && record.zz != room; };
  if (elsewhere() && game_.rooms->isZoomable(record.room) && game_.hintSearch->isOpen(record.room))
    record = entrance(record.room);
  if (elsewhere()) return game_.modules->Find(record.room) ? offerTeleport(record.room) : void();

  const std::string around = game_.zones->GetSubRoomOwner(record.zz.value_or(""));
  if (!around.empty() && record.zz != place) {
    // First the zone that the nested one lies in, then the gate inside it.
    record.use_place = record.zz_gate;
    record.zz = around;
    record.zz_gate = game_.hintSearch->gateTo(around);
    record.type = "click";
    record.customhint = {};
  }

  HintEffect& effect = *game_.hintEffect;
  const std::string note = game_.notes->NoteOpened();
  if (!note.empty()) {
    effect.HintShowAnm(note);
    game_.sounds->SoundSfx("reserved/aud_hint");
  } else if (place == record.zz.value_or(record.room)) {
    show(record);
  } else if (inItem) {
    effect.HintShowAnm(record.zz_gate);
  } else if (isItem(place)) {
    effect.HintShowAnm(ItemViewer::kExit);
  } else {
    effect.HintShowAnm(isZone(place) ? game_.zones->GetSubRoomExitButton() : record.zz_gate);
  }
}

void HintDispatcher::offerTeleport(const std::string& room) {
  if (game_.stage[game_.ui.teleport->name].input) return;  // the offer stands
  game_.notes->NoteHide();
  game_.ui.viewer->Hide();
  if (!game_.zones->closing()) game_.navigation->CloseSubRoom();
  game_.ui.teleport->Show(room);
}

void HintDispatcher::show(const HintRecord& record) {
  spend();
  if (record.customhint) return record.customhint();
  HintEffect& effect = *game_.hintEffect;
  if (record.type == "get") {
    const std::string area = "gfx_" + GetObjectName(record.get_obj);
    return effect.HintShowAnm(game_.stage.exists(area) ? area : record.get_obj);
  }
  if (record.type == "use") effect.HintShowAnm(record.inv_obj);
  effect.HintShowAnm(record.use_place);
}

void HintDispatcher::spend() {
  game_.timers->StartTimer(kShown, kShows, {});
  game_.ui.hint->Reload(1);
  game_.ui.hint->StartAnimReloadBegin();
}

}  // namespace game
