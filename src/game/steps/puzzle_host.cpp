#include "game/steps/puzzle_host.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/progress.h"
#include "game/steps/puzzle.h"

namespace game {

void PuzzleHost::Reset() {
  if (Puzzle* played = puzzleIn(openPlace())) played->Reset();
}

void PuzzleHost::Skip() {
  if (Puzzle* played = puzzleIn(openPlace())) played->Skip();
}

void PuzzleHost::tell(const StepPlace& place, std::vector<Step> steps, const Playable& puzzle) {
  if (puzzle.what) {
    const std::string win = "win_" + puzzle.what->name;
    auto row = std::find_if(steps.begin(), steps.end(), [&](const Step& step) { return step.event == win; });
    if (row == steps.end()) row = steps.insert(steps.end(), game::win(puzzle.what->name));
    puzzle.what->complete(*row);
    const Action play = [this, &puzzle, where = place.zz.value_or("")] {
      if (game.navigation->GetCurrentPlace() == where) this->play(puzzle);
    };
    if (!puzzle.after.empty()) game.steps->Define(place.room, {puzzle.after, {frees(win), run(play)}, true});
  }
  for (Step& step : steps) game.steps->Define(place, std::move(step));
}

void PuzzleHost::play(const Playable& puzzle) const {
  if (puzzle.what && game.progress->CheckRequirements(puzzle.after)) puzzle.what->play();
}

}  // namespace game
