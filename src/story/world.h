// The world that both stories are told in: its map, what can be collected there, and what was filmed too small.
#pragma once

#include "game/core/level.h"

namespace game {

MapRows worldMap();
std::vector<CollectibleRows> worldCollectibles();
std::map<std::string, Names> smallVideos();

}  // namespace game
