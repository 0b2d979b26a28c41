// A puzzle that fills the screen, with what the player finds and uses there: a room of its own that leads
// back to the one it belongs to.
#pragma once

#include "game/steps/puzzle_host.h"

namespace game {

class MiniGame : public PuzzleHost {
 public:
  MiniGame(Game& game, MiniGameRows rows);

  void Tell() override;
  void MakeObjects() override;
  void PreOpen() override;
  void Open() override;
  void Close() override;
  bool IsZoomable() const override { return true; }  // it is a part of its room, seen from near
  Puzzle* puzzleIn(const std::string&) const override { return rows.puzzle.what.get(); }

 protected:
  std::string openPlace() const override { return name; }

  const MiniGameRows rows;
};

}  // namespace game
