// The world that both stories are told in: its map, and what can be collected there.
#pragma once

#include "game/core/level.h"

namespace game {

MapRows worldMap();
std::vector<CollectibleRows> worldCollectibles();

}  // namespace game
