// A room made of rows. A room with something of its own is a class on top of this one.
#pragma once

#include "game/steps/puzzle_host.h"

namespace game {

class Room : public PuzzleHost {
 public:
  Room(Game& game, RoomRows rows);

  void Tell() override;
  void MakeObjects() override;
  void Init() override;
  void PreOpen() override;
  void Open() override;  // the first time, the room becomes part of the story
  Puzzle* puzzleIn(const std::string& zone) const override;

  RoomRows rows;  // complete before Tell()

 protected:
  // The player has been here before.
  virtual void OpenAgain() {}
  std::string openPlace() const override;

 private:
  bool isDone(const std::string& event) const;
  bool isOpening(const std::string& event) const;  // the player sees it before anything else
  const Step* opening() const;                     // that step, until it has been told to its end
  bool isDark() const;                             // nothing is to be seen yet, since a film shows it first
  void greet();
  void arrive();
};

}  // namespace game
