// The map: painted pages on which the player sees where to go, and goes there.
//
// It lies over whatever is on screen. A press on a room brings it under the magnifier, and letting go there leads to
// it. While the map comes or goes it takes no presses, and nothing below it does, so it needs no lock that others could
// lift.
#pragma once

#include "game/interface/map/map_lens.h"
#include "game/interface/map/map_pages.h"
#include "game/interface/overlay.h"

namespace game {

class Map : public Overlay {
 public:
  explicit Map(Game& game) : Overlay(game, "int_map", {0.3, 0.3, Both, Both}) {}

  // Leads to a screen of the menu.
  struct SideButton {
    std::string screen, drawing;
  };

  void Show();  // on the page of the room that the player is in
  void Close();

  // A room that the story has closed stays on the map, and nobody gets there. For the events of a level, which
  // lock it again after each load.
  void RoomLock(const std::string& room, bool lock) { pages_.lock(room, lock); }

 private:
  void build() override;
  void WideScreenUpdate() override;
  void buildWaysOut();
  void buildSideButton(const SideButton& row, double y);

  int pageOf(std::string place) const;
  void putAway();
  void turn(int from, int to);
  double scatter(int page, bool in, double start = 0);  // the rooms go or come one by one; answers when that is over

  void press(const std::string& room);
  void look(const std::string& room);
  void lookAway();
  void release(const std::string& room, Point at);
  void jump(const std::string& room);

  void slide(const std::string& screen, bool out);
  void putBack();

  MapPages pages_{game};
  MapLens lens_{game};
  std::string pressed_;  // the room under the magnifier
  std::string read_;     // the side button that a tap has brought out
};

}  // namespace game
