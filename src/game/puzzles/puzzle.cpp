#include "game/puzzles/puzzle.h"

#include <utility>

#include "game/core/game.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/steps/steps.h"

namespace game {

bool Puzzle::won() const { return game.progress->IsEventDone("win_" + name); }

void Puzzle::play() {
  if (!won()) game.puzzles->MiniGameShow(name);
  if (std::exchange(shown_, true)) return;
  if (won()) return rest();
  const ProgressEntry* entry = game.progress->find("win_" + name);
  if (!entry || !restore(entry->state)) save();
  show();
}

void Puzzle::Reset() {
  if (!won()) reset();
}

void Puzzle::Skip() {
  if (!won()) skip();
}

void Puzzle::save() const {
  if (ProgressEntry* entry = game.progress->find("win_" + name)) entry->state = state();
}

void Puzzle::win() const { game.steps->perform("win_" + name); }

}  // namespace game
