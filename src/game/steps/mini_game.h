// A puzzle that fills the screen, with what the player finds and uses there: a room of its own that leads
// back to the one it belongs to.
#pragma once

#include "game/core/module.h"
#include "game/puzzles/puzzle.h"
#include "game/steps/place.h"

namespace game {

class MiniGame : public Module {
 public:
  MiniGame(Game& game, MiniGameRows rows, std::unique_ptr<Puzzle> puzzle);

  void Sketch() override;
  void Init() override;
  void PreOpen() override;
  void Open() override;
  void Close() override;
  void Reset() override { puzzle->Reset(); }
  void Skip() override { puzzle->Skip(); }

 protected:
  const MiniGameRows rows;
  const std::unique_ptr<Puzzle> puzzle;
};

}  // namespace game
