// A spoken line, and the face that moves while it is spoken.
//
// A face is a video over the speaker's still picture. Most lines have none and are only heard.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Speech {
 public:
  explicit Speech(Game& game) : game_(game) {}

  // A line that is being spoken already goes on. The end comes with the end of the face's video.
  void say(const std::string& voice, const std::string& text, const std::string& face, const std::string& parent,
           Action end = {});
  void hush();

  bool faceShown() const { return !face_.empty(); }

 private:
  Game& game_;
  std::string voice_, face_;
};

// The face for a line that is spoken in a place: "vid_street_vid_patrolman_1_voc".
std::string faceFor(const std::string& voice, const std::string& place);

}  // namespace game
