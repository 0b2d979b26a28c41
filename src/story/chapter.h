// A chapter of a story: its places and its events. A level is told by one or several of them.
#pragma once

#include "game/core/level.h"
#include "game/steps/place.h"

namespace game {

struct Chapter {
  // Every event, in the order in which a player can meet them, divided by white space.
  //
  // The order counts: a saved game is brought back in it, and the first event that still waits is what a hint and
  // the map name next. An event that is missing here is never saved.
  std::string events;
  std::vector<ModuleMaker> modules;                             // rooms, hidden-object scenes and mini-games
  std::function<std::vector<ItemSceneRows>(Game&)> items = {};  // that open
};

void tell(Level& level, std::vector<Chapter> chapters);

}  // namespace game
