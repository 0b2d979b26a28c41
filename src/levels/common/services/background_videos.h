// Videos that play again and again in the background of a place: a fire, a breathing dragon, a mill wheel.
//
// They pause while their room is left or covered by one of its zones, and go on from where they were.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

struct BackgroundVideo {
  Names clips;               // one of them is drawn for each play
  std::string place;         // a room or a zone
  Names sounds = {};         // of each clip
  double least = 0, most = 0;  // seconds between two plays
  Names from = {}, until = {};  // plays from the one set of events until the other
};

class BackgroundVideos {
 public:
  explicit BackgroundVideos(Game& game) : game_(game) {}

  // Videos are known by their first clip.
  void VidStaticInit(const BackgroundVideo& video);  // for Init(): it is bound when the level has loaded
  void VidStaticInitAll();

  void VidStaticPause(const std::string& video);
  void VidStaticContinue(const std::string& video);
  void VidStaticHide(const std::string& video, double time = 0.5);
  void VidStaticShow(const std::string& video, double time = 0.5);

 private:
  struct Running {
    BackgroundVideo video;
    std::size_t clip = 0;
    bool started = false;
  };

  bool may(const Running& running) const;
  void play(Running& running);
  void hold(Running& running, bool on);

  Game& game_;
  std::map<std::string, Running> videos_;
};

}  // namespace game
