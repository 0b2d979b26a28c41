// The one road by which the player goes anywhere. It remembers where they are, lets the events that
// wait for a room happen, and then hands over to rooms and zones.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Navigation {
 public:
  explicit Navigation(Game& game) : game_(game) {}

  // `record` is false for places that the next load must not start in, such as the credits.
  void GotoRoom(const std::string& room, bool record = true);
  void GotoStartRoom(const std::string& room, bool forced);

  // To one of the level's guests, which leads back by itself.
  void Visit(const std::string& screen);

  // From the given point, else from the pointer.
  void GotoSubRoom(const std::string& zone, std::optional<Point> from = {});
  void CloseSubRoom();

  // The room of the player's progress. While one room gives way to another it is the new one, and the
  // room on screen (see Rooms) still the old one.
  const std::string& GetCurrentRoom() const { return room_; }
  const std::string& GetCurrentSubRoom() const { return current_zz_; }
  bool IsInSubRoom() const { return !current_zz_.empty(); }

  // The item scene open on the viewer, else the open zone, else the room on screen.
  std::string GetCurrentPlace() const;

  // The place that an object lies in; empty when it lies in none.
  std::string ObjGetOwnerZzRmMgHo(const std::string& object) const;

 private:
  Game& game_;
  std::string room_;
  std::string current_zz_;
};

}  // namespace game
