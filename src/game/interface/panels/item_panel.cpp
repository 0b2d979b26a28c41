#include "game/interface/panels/item_panel.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/panels/find_panel.h"
#include "game/rules/hidden_objects.h"

namespace game {

void ItemPanel::build() {
  SlotStrip::build();
  game.stage[skin].x = 512;
  game.stage[skin].y = kPanelHidden;
  awaitShow();
}

void ItemPanel::Show(const std::string& scene, const std::vector<HoItem>& items, std::size_t atOnce) {
  putBack();
  atOnce_ = atOnce;
  home_ = "obj_" + scene + "_items";
  for (const HoItem& item : items) {
    const std::string picture = "itm_" + scene + "_" + item.name;
    if (game.hiddenObjects->found(scene, "spr_" + scene + "_" + item.name) > 0) {
      game.stage.remove(picture);
      continue;
    }
    waiting_.push_back(picture);
    hints_[picture] = item.hint;
  }
  fill();
  open_ = true;
  appear(Channel::Y, slidePanel(game, true));
}

void ItemPanel::Hide() {
  if (!open_) return;
  open_ = false;
  vanish(Channel::Y, slidePanel(game, false), [this] { putBack(); });
}

void ItemPanel::putBack() {
  for (const std::string& picture : things()) erase(picture, home_);
  hints_.clear();
  waiting_.clear();
}

void ItemPanel::fill() {
  while (!waiting_.empty() && things().size() < atOnce_) {
    insert(waiting_.front());
    waiting_.erase(waiting_.begin());
  }
}

bool ItemPanel::ItemRemove(const std::string& picture) {
  if (!open_ || !holds(picture)) return false;
  erase(picture);
  fill();
  return things().empty();
}

void ItemPanel::HoHintShow() {
  if (!open_) return;
  std::vector<Names> groups;
  for (const std::string& picture : things()) {
    Names group;
    for (const std::string& object : hints_[picture])
      if (game.stage[object].input) group.push_back(object);
    if (group.empty()) continue;
    // What only can be freed can't be recognised by its picture yet.
    if (group.front() == hints_[picture].front()) group.insert(group.begin(), picture);
    groups.push_back(std::move(group));
  }
  hintAtOne(game, groups);
}

}  // namespace game
