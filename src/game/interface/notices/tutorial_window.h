// The bubble that explains the controls, with arrows. It says which button was pressed; what follows is the
// tutorial's.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class TutorialWindow : public Overlay {
 public:
  explicit TutorialWindow(Game& game) : Overlay(game, "int_tutorial", {0.2, 0.2, SlowDown, SlowDown}) {}

  struct Arrow {
    double x, y;   // from the window's centre
    double angle;  // 0 points up
  };

  // Until a blocking one is answered nothing else can be done; elsewhere a click beside the window will do. One
  // that comes while another is on screen takes its place.
  void Show(const std::string& text, bool block, Point at, const std::vector<Arrow>& arrows);
  void Hide();

 private:
  struct Bubble {
    std::string text;
    bool block;
    Point at;
    std::vector<Arrow> arrows;
  };

  void build() override;
  void present(const Bubble& bubble);
  void point(const Arrow& arrow);
  void leave();
  void press(const std::string& button);

  std::optional<Bubble> next_;  // waits until the one before has gone
};

}  // namespace game
