// Music, ambience, voices and effects, and the rules by which they follow the player.
//
// Effects pile up, but there is one voice and one theme at a time. Where nothing else is playing, music
// goes on by itself from one track to the next; hidden-object scenes and puzzles have their own.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// A sound that goes on and on in a room or zone, but not while something lies over it: from the one set of events
// until the other.
struct Ambience {
  std::string name, place;
  Names from = {}, until = {};
};

class Sounds {
 public:
  explicit Sounds(Game& game);

  // Names are paths below the common audio folder. Each of these operations stops what it plays when
  // it is given no name.
  //
  // With a fade, the same sound is cut off first and comes in over that time; without, it sounds twice.
  void SoundSfx(const std::string& name = "", double fade = -1);
  void SoundSfxStop(const std::string& name, double fade = 0.25);
  // For quick clicking: once in an interval. With a range, one of the numbered sounds.
  bool SoundSfxGame(const std::string& name, double interval = 0.04, int from = 0, int to = 0);
  // The text is what the voice says.
  void SoundVoice(const std::string& name = "", double fade = 0, const std::string& text = "");
  // Of a video, whose name will do. The music is silent until the sound is stopped, and one of them ends the other.
  void SoundVid(const std::string& name = "", double fade = 0.5);
  void PlayGetSound();

  void SoundEnv(const std::string& name = "");         // this ambience alone
  void SoundEnvAdd(const std::string& name, bool on);  // beside the others
  void SoundEnvInit(Ambience ambience);                // for Init(): it is bound when the level has loaded
  void SoundEnvInitAll();

  // Unless it loops, other music follows.
  void SoundTheme(const std::string& name = "", bool loop = false);
  void SoundHoTheme(bool on = true);
  void SoundMgTheme(bool on = true);
  void SoundBackTheme();  // asked for after each step and room: music must not stay silent

  // While somebody talks, music and ambience stay below the voice.
  void VolumeFadingOn();
  void VolumeFadingOff();

 private:
  void stopOthers(engine::SoundChannel channel, double fade, const std::string& but = "");
  void goOn();

  Game& game_;
  engine::Sound& sound_;
  std::vector<Ambience> ambiences_;
  std::string film_;                     // what the last video sounds like
  bool scene_ = false, puzzle_ = false;  // whose own music is on
  bool background_ = false;              // the tracks are on, though a theme may have interrupted them
  int track_ = 0;
};

}  // namespace game
