// Music, ambience, voices and effects, and the rules by which they follow the player.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Sounds {
 public:
  explicit Sounds(Game&) {}

  // Names are paths below the common audio folder.
  void SoundSfx(const std::string& /*name*/, double /*fade*/ = -1) {}
  void SoundSfxStop(const std::string& /*name*/, double /*fade*/ = 0.25) {}
  void SoundEnv(const std::string& /*name*/) {}                // this ambience alone
  void SoundEnvAdd(const std::string& /*name*/, bool /*on*/) {}  // beside the others
  void SoundEnvStop() {}
  void SoundEnvInit(const std::string& /*name*/, const std::string& /*owner*/, Names /*from*/ = {}, Names /*until*/ = {}) {}
  void SoundEnvInitAll() {}
  void SoundTheme(const std::string& /*name*/, bool /*loop*/ = false) {}
  void SoundVoice(const std::string& /*name*/) {}
  void SoundVid(const std::string& /*name*/) {}
  void SoundHoTheme(bool /*on*/ = true) {}
  void SoundMgTheme(bool /*on*/ = true) {}
  void SoundBackTheme() {}
  void PlayGetSound() {}
};

}  // namespace game
