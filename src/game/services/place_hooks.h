// Hooks on the moments at which a room, scene or zone opens and closes.
//
// Ambient sounds, background videos and notes follow the player through these, without the rooms
// knowing of them.
#pragma once

#include "game/core/words.h"

namespace game {

class PlaceHooks {
 public:
  explicit PlaceHooks(engine::Calls& calls) : calls_(calls) {}

  // Moments are "PreOpen", "Open", "PreClose" and "Close", each with "Before" or "After".
  void ZRMeventAdd(const std::string& moment, const std::string& place, Action hook) {
    hooks_[{moment, place}].push_back(std::move(hook));
  }

  void ZRMeventRun(const std::string& moment, const std::string& place) const {
    const auto found = hooks_.find({moment, place});
    if (found == hooks_.end()) return;
    const std::vector<Action> hooks = found->second;  // a hook may add others
    for (const Action& hook : hooks) calls_(hook);
  }

  // A place's own step of its life, between the hooks on it.
  void around(const std::string& moment, const std::string& place, const Action& step) const {
    ZRMeventRun(moment + "Before", place);
    calls_(step);
    ZRMeventRun(moment + "After", place);
  }

 private:
  engine::Calls& calls_;
  std::map<std::pair<std::string, std::string>, std::vector<Action>> hooks_;
};

}  // namespace game
