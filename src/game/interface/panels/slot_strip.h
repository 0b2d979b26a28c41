// A panel with a row of things in it, of which a few can be seen at a time: what the bar of carried items
// and the panel of a hidden-object scene have in common.
//
// The things are pictures that belong to somebody else. While one is here, the strip answers its pointer:
// the thing grows under it, and a draggable one can be taken out and dropped in the scene, from where it
// flies back unless the drop has used it up. Its own handlers are called on the way, and it has them back
// when it leaves.
//
// Each thing lies in a chain of groups, named after the widget and the thing (for "inv_rope" in the bar):
// the slot hub_int_inventory_rope, in it sub_int_inventory_rope, which flights aim at, and in that
// itm_int_inventory_rope, which grows and travels. Hints, markers and tutorials look for the slot.
#pragma once

#include "game/interface/widget.h"

namespace game {

class SlotStrip : public Widget {
 public:
  bool holds(const std::string& thing) const { return find(thing) != things_.end(); }
  Names things() const;
  std::string slotOf(const std::string& thing) const { return object("hub", thing); }

  // Scrolls until the thing can be seen.
  void ShowObject(const std::string& thing);

  // This thing has the first place, whenever it comes, and the others scroll beside it.
  void KeepFirst(const std::string& thing) { kept_ = thing; }

 protected:
  SlotStrip(Game& game, std::string name) : Widget(game, std::move(name)) {}

  void build() override;             // the panel, its slots and its arrows
  void WideScreenUpdate() override;  // a wide field has room for more of them
  double reach() const;              // from the middle to either end

  void insert(const std::string& thing);  // behind the last one
  // The row closes up, and the thing goes home; without a home it is deleted with its slot.
  void erase(const std::string& thing, const std::string& home = "");

  std::string targetOf(const std::string& thing) const { return object("sub", thing); }
  std::string holderOf(const std::string& thing) const { return object("itm", thing); }

  bool flying() const;  // something is on its way back to its slot

  // A drop that is refused leaves the thing on the pointer.
  virtual bool refuses(const std::string& /*thing*/) { return false; }
  // What was taken out is in its slot again, or has been used up.
  virtual void returned() {}

  static constexpr double kScale = 0.8;  // of a thing in its slot
  double scaleOnField() const;

 private:
  struct Thing {
    std::string name;
    Handler enter, leave, dragStart, drop;  // its own
  };
  using Things = std::vector<Thing>;

  Things::const_iterator find(const std::string& thing) const;
  std::string object(const char* kind, const std::string& thing) const;
  std::string slot(int at) const;
  void own(const std::string& thing, Handler Thing::*handler, const engine::PointerEvent& event) const;

  void arrow(const std::string& side, const char* label, int step);
  void scroll(int step);
  void layout();
  void showArrows();
  // So many places never scroll.
  int keeps() const { return slots_ > 1 && !things_.empty() && things_.front().name == kept_; }
  int place(std::size_t index) const;  // -1 and the number of slots are the places beside the window
  bool seen(int place) const { return place >= 0 && place < slots_; }

  void zoom(const std::string& thing, double scale);
  void takeOut(const std::string& thing);
  void drop(const std::string& thing, const engine::PointerEvent& event);
  void goHome(const std::string& thing);

  int slots_ = 0;
  int first_ = 0;  // so many have been scrolled away
  Things things_;  // in the order in which they came
  std::string kept_;
  std::string carried_;
};

}  // namespace game
