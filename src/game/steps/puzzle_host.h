// A module whose places can have something to solve: it tells the steps of a place, sees to it that its puzzle can
// be played in time, and leads the buttons to the one that the player has before them.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"
#include "game/steps/steps.h"

namespace game {

class PuzzleHost : public Module {
 public:
  using Module::Module;

  void Reset() override;
  void Skip() override;

  virtual Puzzle* puzzleIn(const std::string& place) const = 0;

 protected:
  // The row of its win, which is added where the place has none of its own.
  static Step& winOf(const Puzzle& puzzle, std::vector<Step>& steps);
  void tell(const StepPlace& place, std::vector<Step> steps, const Playable& puzzle);
  // Each time that the place opens; nothing while it is too early.
  void play(const Playable& puzzle) const;

  virtual std::string openPlace() const = 0;
};

// The one that is to be solved in a place, which may be a close-up, an item that opens or a mini-game.
Puzzle* puzzleIn(const Game& game, const std::string& place);
bool isInPlay(const Game& game, const std::string& place);  // and it can be solved now

}  // namespace game
