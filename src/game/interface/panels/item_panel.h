// The pictures of what is still to find in a hidden-object scene, in the place of a list.
//
// The pictures are the scene's own: "itm_<scene>_<item>" rests in the group "obj_<scene>_items", and goes
// back there unless its item has been found.
#pragma once

#include "game/interface/panels/slot_strip.h"

namespace game {

struct HoItem {
  std::string name;  // "aaa" of "itm_members_aaa"
  Names hint;        // the item itself in the scene, and whatever frees it
};

class ItemPanel : public SlotStrip {
 public:
  explicit ItemPanel(Game& game) : SlotStrip(game, "int_itempanel") {}

  // What has been found on earlier visits is left out. Some scenes show only so many at once: then the next one
  // comes when one has been found.
  void Show(const std::string& scene, const std::vector<HoItem>& items, std::size_t atOnce = 99);
  void Hide();

  // The item of this picture has been found. True when now nothing is left to find.
  bool ItemRemove(const std::string& picture);
  void ItemShowObject(const std::string& picture) { ShowObject(picture); }
  void HoHintShow();

 private:
  void build() override;
  void putBack();
  void fill();

  bool open_ = false;
  std::string home_;
  std::map<std::string, Names> hints_;  // by picture
  Names waiting_;                       // pictures that come later
  std::size_t atOnce_ = 0;
};

}  // namespace game
