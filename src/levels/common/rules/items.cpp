/*
 * Takes an item out of the bar once the hint records hold no other unfinished use of it.
 */
#include "levels/common/rules/items.h"

#include "interface/inventory.h"
#include "levels/common/rules/hints.h"
#include "levels/common/rules/progress.h"
#include "shared/game.h"
#include "shared/names.h"

namespace game {

void Items::ProcessMultiUseAll(const std::string& item, const std::string& use) {
  const std::string object = isItem(item) ? item : "inv_" + item;
  // The use being made is skipped by name; one other unfinished use keeps the item.
  for (const auto& [event, record] : game_.hints->hint)
    if (record.type == "use" && record.inv_obj == object && event != "use_" + use &&
        !game_.progress->CheckRequirements({event}))
      return;
  game_.ui.inventory->InventoryItemRemove(object);
}

}  // namespace game
