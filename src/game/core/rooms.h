// Which room is on screen, and the order in which one gives way to another.
//
// Rooms, hidden-object scenes, mini-games and menu screens are all switched the same way. A room that
// is not shown rests in the room hub: out of sight, but alive.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Rooms {
 public:
  static constexpr const char* kHub = "room_hub";

  explicit Rooms(Game& game);

  // One after another: a room may send the player on as it opens, and goes when it has quite arrived.
  void Switch(const std::string& room);

  // The room on screen: through black it stays the old one until that has gone. Empty when there is
  // none yet.
  const std::string& GetCurrentRoom() const { return current_; }
  bool switching() const { return switching_; }
  bool isZoomable(const std::string& room) const;  // a close-up, entered by zooming in on its gate

  // An open zone freezes the room below it. A room on its way wakes up by itself.
  void SetCurrentRoomActive(bool on);
  void SetCurrentRoomInput(bool on);

  void SetAutosave(bool on) { autosave_ = on; }

 private:
  // A close-up is a part of the room in which its gate lies. Only between these two does the view zoom: whoever comes
  // from elsewhere, or goes there, sees nothing of the one as the other opens.
  bool isPart(const std::string& room, const std::string& whole) const;
  void execute(const std::string& room, const std::string& moment);
  void throughBlack(const std::string& next);
  void byZoom(const std::string& next);
  void enterFromBlack(const std::string& next);
  void leave(const std::string& room);
  void arrive();
  void coverWithBlack(double opacity);

  Game& game_;
  std::string current_;
  bool switching_ = false;
  std::string next_;  // where the player goes after that
  bool autosave_ = false;
};

}  // namespace game
