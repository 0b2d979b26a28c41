// What the game is called: each edition has a name of its own.
#pragma once

#include "engine/platform.h"

namespace game {

inline const char* titleOf(const engine::Config& config) {
  return config.collectorsEdition ? "window_title_ce" : "window_title";
}

}  // namespace game
