// What a dropped item does. The hint records say where each item is needed, so no room tests drops.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Drops {
 public:
  explicit Drops(Game& game) : game_(game) {}

  bool UseItemLock = false;  // while one room gives way to another

  // Answers near misses: an item on a place that needs another one.
  struct Reaction {
    std::string place;
    std::string caption;
    std::string zz;  // only inside this item scene
  };
  std::map<std::string, std::vector<Reaction>> use_add;  // by item
  // Items and places, whose thought is named after both: bbt_inv_rasp_on_gfx_net_sharpening_net_zone.
  void nearMisses(const std::vector<std::pair<std::string, std::string>>& tries);

  void UseItem(const std::string& item);
  void SoundWrong();  // of whatever is put down where it does nothing

  // Whether the item was dropped on a place that takes it now: one of a zone only inside a zone, one
  // of the room only while no zone covers it.
  bool ApplyCheck(const std::string& item, const std::string& place, bool inZone) const;
  bool ObjIntersectCheck(const std::string& item, const std::string& place) const;  // in an item scene

 private:
  bool covered() const;  // something to read or to solve lies over the scene, so every drop is wrong
  bool besideTheScene(const std::string& item) const;  // on the bar, a button or a window: it just goes back
  bool use(const std::string& item);
  bool react(const std::string& item);

  Game& game_;
};

}  // namespace game
