#include "game/interface/panels/find_panel.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_panel.h"

namespace game {

Keys slidePanel(Game& game, bool in) {
  game.ui.inventory->WidgetSetInput(!in);
  game.ui.inventory->WidgetSetVisible(!in, true);
  const double from = in ? kPanelHidden : kPanelShown, to = in ? kPanelShown : kPanelHidden;
  return {{0, Even, from}, {0.5, in ? SlowDown : SpeedUp, to}};
}

void hintAtOne(Game& game, const std::vector<Names>& groups) {
  if (groups.empty()) return game.bus.send(message::kNothingToPointAt);
  std::uniform_int_distribution<std::size_t> any(0, groups.size() - 1);
  Value targets = Value::array();
  for (const std::string& object : groups[any(game.random)]) {
    const Point at = game.stage.toField(object, game.stage[object].pictureOffset);
    const bool inPanel = game.ui.items->holds(object);
    targets.push_back({{"obj_name", object}, {"pos_x", at.x}, {"pos_y", at.y}, {"itempanel", inPanel}});
  }
  game.bus.send(message::kPointAt, {{"hint", targets}});
}

}  // namespace game
