// What the dialogs that tell the story have in common: something to look at behind their own things, and a
// button in the corner for who wants to go on.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class Narration : public Overlay {
 public:
  // Does what that button does, also before it is there. False when nothing is told.
  bool Skip();

 protected:
  Narration(Game& game, std::string name);
  void build() override;
  void WideScreenUpdate() override;

  // Takes a picture, a video or a group of them out of its place for as long as it is told. The button comes
  // after the delay. False when that is on already, and goes on.
  bool tell(const std::string& subject, Action skip, double skipDelay = 0);
  void end(Action gone = {});
  bool telling() const { return telling_; }

  // For build(): a page at the bottom, and how to get to the next one.
  void page(const std::string& next);
  void read(const std::string& text);  // the first
  void turn(const std::string& text);  // to another, which takes no clicks before it is there

 private:
  void offerSkip(double delay);
  void letGo();

  const std::string skip_, corner_, timer_, text_, line_;
  std::string subject_;  // until the dialog has gone
  bool telling_ = false, skipped_ = false;
  engine::Subscription subtitle_;
};

}  // namespace game
