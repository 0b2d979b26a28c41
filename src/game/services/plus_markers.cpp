#include "game/services/plus_markers.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"

namespace game {

void PlusMarkers::ArrInvPlus() {
  steps_.clear();
  for (const std::string& event : game_.level.progress_names) {
    const HintRecord* record = game_.hints->find(event);
    if (record && record->room == kItemScenes && !game_.progress->IsEventDone(event))
      steps_[record->zz_gate].push_back(event);
  }
  CheckInvPlus();
  game_.events->AddFollower(game_.level.progress_names, [this] { CheckInvPlus(); });
}

void PlusMarkers::CheckInvPlus() {
  for (const auto& [item, steps] : steps_) {
    if (!game_.ui.inventory->holds(item)) continue;
    bool pending = false, possible = false;
    for (const std::string& event : steps) {
      if (game_.progress->IsEventDone(event)) continue;
      pending = true;
      possible = possible || canBeDone(*game_.hints->find(event));
    }
    if (pending) CheckInvPlusOnOff(item, possible);
  }
}

bool PlusMarkers::canBeDone(const HintRecord& record) const {
  if (record.type == "get") return game_.stage[record.get_obj].input;
  const bool open = game_.stage[record.use_place].input;
  if (record.type != "use") return open;
  return open && game_.ui.inventory->holds(record.inv_obj) && game_.stage[record.inv_obj].draggable;
}

void PlusMarkers::CheckInvPlusOnOff(const std::string& item, bool on) {
  const std::string name = GetObjectName(item), marker = "spr_" + name + "_plus", sparkle = "fx_" + name + "_plus";
  const ProfileRecord& record = game_.player.record;
  if (!game_.stage.exists(marker)) {
    Object& plus = game_.stage.create(Kind::Sprite, marker, item);
    plus.picture = "things/plus";
    plus.width = plus.height = 26;
    plus.x = 30;
    plus.y = -32;
    plus.depth = 5;
    Object& lights = game_.stage.create(Kind::Particles, sparkle, marker);
    lights.width = lights.height = 34;
  }
  Object& plus = game_.stage[marker];
  plus.visible = record.gamemode != GameMode::Custom || record.gamemode_custom.plus_inv;
  plus.opacity = on ? 1 : 0.45;
  game_.stage[sparkle].active = game_.stage[sparkle].visible = on;
}

}  // namespace game
