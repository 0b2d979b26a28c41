// Objects of a pool that belong to a purpose for a while, such as the highlight of a tile. No place of the story needs
// them yet.
#pragma once

#include "game/toolkit/pool.h"

namespace game {

class UniqueObjects {
 public:
  explicit UniqueObjects(ObjectPool& pool) : pool_(pool) {}

  // The same object for the same purpose, for as long as it is locked: a highlight is taken with a lock when it
  // lights up and without one when it fades, and put back once it is dark.
  std::string unique_get(const std::string& rule, const std::string& purpose, bool locked) {
    std::string& held = held_[{rule, purpose}];
    if (held.empty()) held = pool_.obj_get(rule);
    const std::string obj = held;
    if (!locked) held_.erase({rule, purpose});
    return obj;
  }

 private:
  ObjectPool& pool_;
  std::map<std::pair<std::string, std::string>, std::string> held_;
};

}  // namespace game
