// The pictures of what is still to find in a hidden-object scene.
#pragma once

#include "interface/widget.h"

namespace game {

class ItemPanel : public Widget {
 public:
  explicit ItemPanel(Game& game) : Widget(game, "int_itempanel") {}

  void ItemRemove(const std::string& /*item*/) {}
  void ItemShowObject(const std::string& /*picture*/) {}  // scrolls it into view
  void HoHintShow() {}
  void Hide() {}
};

}  // namespace game
