// A creature that comes along. Its portrait at the edge of the screen lives by itself, and the player carries it to
// where only it can help: such a place is a step like use("simon").
//
// No level has it yet. One that wants it makes it and calls Init(), as for every widget.
#pragma once

#include "game/interface/widget.h"

namespace game {

class Companion : public Widget {
 public:
  explicit Companion(Game& game) : Widget(game, "int_simon", Edge::Left) {}

  void SimonFirstVid();  // it appears
  void SimonVidStart();  // it wants to be noticed, until
  void SimonVidEnd();
  void SimonSetVisible(bool on);  // away, it only leaves a place that says so

  // For the step that it is carried to: it jumps into the scene, and comes back when it has helped.
  void SimonJump(const Action& end = {});
  void SimonReturn();

  // A video of it speaking, on its portrait: "vid_simon_hello" says "aud_simon_hello".
  void SimonVoc(const std::string& video);
  void SimonVocStop();

  void LoadAnotherPrg(const std::string& person);  // for everybody but "simon" it can be a mouse

 private:
  void build() override;
  void play(const std::string& sequence, const Action& then);
  void rest();
  void hold(bool on);
  void point();  // the arrow, from the pointer to where it can help
  void look(const std::string& drawing, const std::string& missing);
  std::string target() const;

  int played_ = 0;
  bool inScene_ = false;
  std::string speaks_;  // the video
};

}  // namespace game
