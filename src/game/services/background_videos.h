// Videos that play again and again in the background of a place: a fire, a breathing dragon, a mill wheel.
//
// They begin when the player comes in, stop while the place is left or lies below an open zone, and then go
// on from where they were.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct BackgroundVideo {
  Names clips;                  // one of them is drawn for each play
  std::string place;            // a room or a zone
  Names from = {}, until = {};  // plays by itself from the one set of events until the other
  double least = 0, most = 0;   // seconds between two plays
  Names sounds = {};            // one for each clip that is heard
  Names reactions = {};         // videos that take its place while the story plays them
};

class BackgroundVideos {
 public:
  explicit BackgroundVideos(Game& game) : game_(game) {}

  // For Init(). From then on it is known by its first clip.
  void VidStaticInit(const BackgroundVideo& video);
  void VidStaticInitAll();  // once the level knows which zones each room has

  // Once, for the story.
  void VidPlay(const std::string& video, Action end);

  // What the story does with it. Played or shown by these, it goes on whatever has happened.
  void VidStaticPlay(const std::string& video);
  void VidStaticPause(const std::string& video);
  void VidStaticContinue(const std::string& video);
  void VidStaticShow(const std::string& video, double time = 0.5);
  void VidStaticHide(const std::string& video, double time = 0.5);
  void VidStaticAttach(const std::string& video);  // into the picture, standing still
  void VidStaticDetach(const std::string& video);  // out of it, until it plays again

 private:
  struct Running {
    BackgroundVideo video;
    std::size_t clip = 0;
    bool started = false;
    bool told = false;  // to play, by the story: the events don't matter then
    std::string name() const { return video.clips.empty() ? "" : video.clips[clip]; }
    std::string sound() const { return clip < video.sounds.size() ? video.sounds[clip] : ""; }
  };

  Running& tell(const std::string& video, bool on);
  bool isWanted(const Running& running) const;
  void follow(const std::string& video);  // the story, while the player is there
  void play(Running& running, bool draw);
  void hold(const std::string& video, bool on);
  void mute(const Running& running, bool on);

  Game& game_;
  std::map<std::string, Running> videos_;
};

}  // namespace game
