// The near view of a puzzle inside a close-up: a click on its spot brings it near, a click beside it puts it
// back, and the buttons of a puzzle are up as long as it is near. One with a hint of its own needs none.
//
// The names follow from the close-up and the event that wins it: the spot is the event's own place there, and
// what comes near "obj_<zone>_<event>_zoom". The room may have operations for each moment, such as
// "win_stainedglass_preopen".
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class NearView {
 public:
  explicit NearView(Game& game) : game_(game) {}

  // As soon as the puzzle can be played; nothing once it is won. `reset` comes when the zone is left with
  // the puzzle near.
  void mmgZoomInit(const std::string& win, Action reset = {});
  void mmgZoomShow(const std::string& win);  // brings it near or puts it back
  bool isNear() const { return !near_.empty(); }
  const std::string& near() const { return near_; }  // the step that wins it
  void PutBack() { mmgZoomShow(std::string(near_)); }

 private:
  struct Parts {
    std::string spot, panel, zone, room;
  };
  Parts parts(const std::string& win) const;
  void tell(const std::string& win, const char* moment) const;
  void arrive(const std::string& win, bool near);
  void showName(const std::string& zone, bool shown) const;
  void mmgZoomReset(const std::string& win, const Action& reset);

  Game& game_;
  std::string near_;
};

}  // namespace game
