#include "game/rules/items.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/notices/popup.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/plus_markers.h"
#include "game/steps/objects/make_object.h"

namespace game {

namespace {
std::string numberOf(const std::string& part) { return part.substr(part.find_last_not_of("0123456789") + 1); }
}  // namespace

void Items::ProcessMultiUseAll(const std::string& item, const std::string& use) {
  const std::string object = isItem(item) ? item : "inv_" + item;
  for (const auto& [event, record] : game_.hints->hint)
    if (record.type == "use" && record.inv_obj == object && event != "use_" + use &&
        !game_.progress->CheckRequirements({event}))
      return;
  game_.ui.inventory->InventoryItemRemove(object);
}

Names Items::partsOf(const std::string& item) const {
  const std::string start = "get_" + GetObjectName(item);
  Names parts;
  for (const std::string& event : game_.level.progress_names)
    if (event.starts_with(start) && event.find_last_not_of("0123456789") + 1 == start.size()) parts.push_back(event);
  return parts;
}

void Items::partArrived(const std::string& item, const std::string& event) {
  game_.stage["anm_" + GetObjectName(item)].frame += 1;
  game_.stage[item + numberOf(event)].visible = true;

  Names others = partsOf(item);
  std::erase(others, event);  // it counts as taken, whether it is played now or replayed
  const bool landed = game_.ui.inventory->InventoryItemAddFly(item).value_or(0) == 0;
  Object& picture = game_.stage[item];
  picture.draggable = landed && game_.progress->CheckRequirements(others);
  if (!picture.draggable) picture.onPress = [this] { game_.captions->ShowBbt("parts", 3); };
  if (picture.draggable) {
    nameAfter(game_, picture, item + "_all");
    game_.stage["back " + item].visible = false;
    for (const std::string& part : partsOf(item)) game_.stage[item + numberOf(part)].visible = false;
    const auto& before = whole_.try_emplace(item, picture.onEnter, picture.onLeave).first->second;
    picture.onPress = [this] { game_.ui.popup->Hide(); };  // who takes it knows what it is
    picture.onEnter = [this, item, entered = before.first](const engine::PointerEvent& event_) {
      entered(event_);
      game_.ui.popup->Show("pop_" + item + "_all");
    };
    picture.onLeave = [this, left = before.second](const engine::PointerEvent& event_) {
      left(event_);
      game_.ui.popup->Hide();
    };
  }
  game_.plusMarkers->CheckInvPlus();
}

}  // namespace game
