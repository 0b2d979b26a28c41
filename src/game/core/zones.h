// Zoom zones: close-ups of a part of a room, which open over it and stack.
//
// The room below stands still and takes no input, so that nothing moves there unseen, until the last zone has gone or
// the player clicks beside it as it closes.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// What a room does when one of its zones opens and closes; all of it optional.
struct ZoneSteps {
  Action PreOpen, Open, PreClose, Close;
};

class Zones {
 public:
  explicit Zones(Game& game);

  // A zone with an owner is nested in it: it opens in its own place and has its own way out.
  void Define(const std::string& zone, ZoneSteps steps = {}, const std::string& owner = "");

  void Open(const std::string& zone, Point from, Point to);
  void Close(const std::string& zone = "");  // the topmost, unless one is named; not while one is closing

  std::string GetSubRoomOpened() const { return open_.empty() ? "" : open_.back().name; }
  std::string GetSubRoomOwner(const std::string& zone) const;
  std::optional<Point> GetSubRoomOwnedInitPos(const std::string& zone) const;
  std::string GetSubRoomExitButton(const std::string& zone = "") const;

  bool giveWay(Point at);  // to a click beside the last zone, which is closing: the room can take it

  bool opening() const;
  bool closing() const { return !closing_.empty(); }
  bool moving() const { return opening() || closing(); }

 private:
  struct Opened {
    std::string name;
    Point from, to;
    bool shown = false;
  };
  struct Defined {
    ZoneSteps steps;
    std::string owner;
    Point home;
  };

  std::vector<Opened>::iterator find(const std::string& zone);
  void execute(const std::string& zone, const std::string& moment, Action ZoneSteps::*step);
  void shown(const std::string& zone);
  void hidden(const std::string& zone);
  void wakeRoom(bool on);

  Game& game_;
  std::map<std::string, Defined> defined_;
  std::vector<Opened> open_;
  std::string closing_;
  std::optional<double> frameDepth_;  // of the frame, while it lies among nested zones
};

}  // namespace game
