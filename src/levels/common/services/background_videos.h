// Videos that loop in the background of a room or zone: water, fire, a waiting dragon.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class BackgroundVideos {
 public:
  explicit BackgroundVideos(Game&) {}

  void VidStaticInit(const std::string& /*video*/, const std::string& /*owner*/, Names /*from*/ = {}, Names /*until*/ = {}) {}
  void VidStaticInitAll() {}
  void VidStaticPause(const std::string& /*video*/) {}
  void VidStaticContinue(const std::string& /*video*/) {}
};

}  // namespace game
