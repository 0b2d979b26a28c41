// A room made of rows. A room with something of its own is a class on top of this one.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

class Room : public Module {
 public:
  Room(Game& game, RoomRows rows);

  void Sketch() override;
  void Init() override;
  void Open() override;  // the first time, the room becomes part of the story

 protected:
  // The player has been here before.
  virtual void OpenAgain() {}

  RoomRows rows;  // complete before Sketch()
};

}  // namespace game
