// The bubble that explains the controls, with arrows that follow what it speaks of. It says which button was pressed;
// what follows is the tutorial's.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class TutorialWindow : public Overlay {
 public:
  explicit TutorialWindow(Game& game) : Overlay(game, "int_tutorial", {0.4, 0.2, SlowDown, SlowDown}) {}

  // Until a blocking one is answered nothing else can be done. Another goes with any click, and keeps none from what
  // lies beside it. Nobody can have noticed one that is still coming, so a click only puts that off. It lies where it
  // is told to, unless that is over something that it shows. One that comes while another is on screen takes its place.
  void Show(const std::string& text, bool block, Point at, const Names& shows);
  void Hide();
  // As good as the left button. False when it was meant for what lies behind: nobody has seen the tip yet, or it goes
  // already.
  bool Back();

 private:
  struct Bubble {
    std::string text;
    bool block;
    Point at;
    Names shows;
  };

  void build() override;
  void present(const Bubble& bubble);
  std::optional<Point> placeFor(const Bubble& bubble) const;
  void darken(bool on);
  void follow();
  void leave();
  void press(const std::string& button);

  Names shows_;
  bool asks_ = false;
  std::optional<Bubble> next_;  // waits until the one before has gone
};

}  // namespace game
