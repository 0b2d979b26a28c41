// A video that tells the story over the whole field. The room stays dark and stands still below it, and the bar
// and the buttons are away.
//
// A row of data, like a conversation, and part of the step that it belongs to (see film() in step.h).
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct CutScene {
  std::string video;
  std::string sound = "";  // where it isn't named after the video
  std::string voice = "";
  std::string text = "";  // what the voice says, where it isn't named after the video either
  double skipAfter = 3;   // seconds until the player may skip it
  // What is shown can be a group that plays in a way of its own, and says when it is over.
  std::function<void(Action over)> plays = {};
};

class CutScenes {
 public:
  explicit CutScenes(Game& game) : game_(game) {}

  // Neither the room nor what lies around it is to be seen: a film comes first.
  void Darken(const std::string& room);

  // The end comes exactly once, whether the player watches all or skips. No lock may be up: it would cover the
  // skip button.
  void Start(const CutScene& scene, Action end);

 private:
  void hold(const std::string& room);
  void finish(const CutScene& scene, const std::string& room, const Action& end);

  Game& game_;
  Action stop_;  // what ends the one that is playing
};

}  // namespace game
