// The bar of things that the player carries.
#pragma once

#include "interface/widget.h"

namespace game {

class Inventory : public Widget {
 public:
  explicit Inventory(Game& game) : Widget(game, "int_inventory") {}

  void InventoryItemAdd(const std::string& /*item*/, const std::string& /*from*/ = "", Action /*end*/ = {}) {}
  void InventoryItemRemove(const std::string& /*item*/) {}
  void InventoryShowObject(const std::string& /*item*/) {}
  void InventoryOpen() {}
  void InventoryClose() {}
  void InventoryAutoHideSet(bool /*on*/, bool /*atOnce*/ = false) {}
  bool InventoryAutoHideGet() const { return true; }
  void InventoryAutoHideSave() {}
  void InventoryAutoHideLoad() {}
  void TempLock(bool /*on*/) {}
  void InvSetDropable(const std::string& /*item*/, bool /*on*/, bool /*once*/ = false) {}
  // Flights of this item that still have an end action to run; nothing when it never had one.
  std::optional<int> InventoryItemAddFly(const std::string& /*item*/) const { return {}; }
  bool holds(const std::string& /*item*/) const { return false; }
};

}  // namespace game
