// What comes over the picture to be read or watched, and goes again.
//
// It can have a cover over the field, which keeps every press from what lies below until the overlay has
// gone or gives way: an impatient click must not do something in the room that nobody saw.
#pragma once

#include "game/interface/widget.h"

namespace game {

// How an overlay comes and goes: seconds for the whole way, so that one that turns back needs less.
struct Passage {
  double in, out;
  int easeIn = SlowDown, easeOut = SpeedUp;
  bool grows = false;
  double slides = 0;  // in from this far beside its place, instead of fading
};

class Overlay : public Widget {
 public:
  bool isOpen() const;   // from the moment that it comes until it has gone
  bool isShown() const;  // there to the full, and answers the player

 protected:
  Overlay(Game& game, std::string name, const Passage& passage, Edge edge = Edge::None)
      : Widget(game, std::move(name), edge), passage_(passage) {}

  void come(Action shown = {});
  void go(Action hidden = {});

  // For build(). What lies over the whole field sends home whatever the player holds.
  Object& cover(const std::string& object, const Rect& area = kWholeField);
  Action whenShown(Action press);  // a press on the cover that does nothing while the overlay comes or goes

  // The panel is this large, and on a phone larger, so that it can be read.
  void fitPanel(Point size);

  // Dark letters, for a panel.
  Object& words(const std::string& object, Point at, double size, double widest = 0, const std::string& parent = "");
  // In letters as large as fit.
  void write(const std::string& object, const std::string& text, double size, double height);

 private:
  std::pair<Channel, Keys> way(bool in);

  const Passage passage_;
  bool coversAll_ = false;
  double size_ = 1;
};

}  // namespace game
