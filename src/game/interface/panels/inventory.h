// The bar of things that the player carries.
//
// What is picked up flies into it, and what is dropped in vain flies back. A player can pin the bar
// open; else it hides below the field, and comes up by itself for what flies in.
#pragma once

#include <set>

#include "game/interface/panels/slot_strip.h"

namespace game {

class Inventory : public SlotStrip {
 public:
  explicit Inventory(Game& game) : SlotStrip(game, "int_inventory") {}

  // The thing `from` leaves the scene for good, and brings one item however often it is asked to. A saved
  // game comes back without flights. `end` runs once the item is there, unless it has been removed before.
  void InventoryItemAdd(const std::string& item, const std::string& from = "", Action end = {});
  void InventoryItemRemove(const std::string& item);

  // Flights of this item that still have an end action to run; nothing when it never had one.
  std::optional<int> InventoryItemAddFly(const std::string& item) const;

  // An item that may not be dropped stays on the pointer; with `once`, for one more try.
  void InvSetDropable(const std::string& item, bool on, bool once = false);

  void InventoryShowObject(const std::string& item) { ShowObject(item); }

  // An opened bar stays for a while, then it closes by itself. Closing is a wish: a pinned bar stays open,
  // and so does one that something still flies to.
  void InventoryOpen() { open(true); }
  void InventoryClose();
  void TempLock(bool on);  // stays open as long as somebody points into it

  // Goes down below the field, and then up to where it stands beside others until it is told to go; or back.
  void ShareBottom(bool on, double seconds, double below, double beside);

  void InventoryAutoHideSet(bool on, bool atOnce = false);
  bool InventoryAutoHideGet() const { return autohide_; }
  void InventoryAutoHideSave();
  void InventoryAutoHideLoad();

 private:
  // What an item has in the air, from its arrival in the bar until its removal.
  struct Visit {
    int flights = 0;
    std::optional<int> awaited;
  };

  void build() override;
  void WideScreenUpdate() override;
  bool refuses(const std::string& item) override;
  void returned() override { InventoryClose(); }

  void fly(const std::string& item, const std::string& from, Action end);
  void open(bool stays);
  void hide();
  void slide(bool up, double time);
  void slide(bool up, Keys way);
  double restsAt(bool up) const;

  std::set<std::string> taken_;  // what has left the scenes
  std::map<std::string, std::shared_ptr<Visit>> visits_;
  std::map<std::string, bool> refused_;  // items that may not be dropped, and whether only once
  int started_ = 0, flights_ = 0;

  bool autohide_ = true;
  bool opened_ = false;
  bool stays_ = false;  // opened on purpose, and not long ago
  bool held_ = false, shared_ = false;
};

}  // namespace game
