#include "game/steps/puzzle_host.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/hints/search.h"
#include "game/rules/progress.h"
#include "game/steps/puzzle.h"

namespace game {

void PuzzleHost::Reset() {
  if (Puzzle* played = puzzleIn(openPlace())) played->Reset();
}

void PuzzleHost::Skip() {
  if (Puzzle* played = puzzleIn(openPlace())) played->Skip();
}

Step& PuzzleHost::winOf(const Puzzle& puzzle, std::vector<Step>& steps) {
  const auto row = std::ranges::find(steps, "win_" + puzzle.name, &Step::event);
  return row != steps.end() ? *row : steps.emplace_back(win(puzzle.name));
}

void PuzzleHost::tell(const StepPlace& place, std::vector<Step> steps, const Playable& puzzle) {
  if (puzzle.what) {
    Step& win = winOf(*puzzle.what, steps);
    puzzle.what->complete(win);
    const Action play = [this, &puzzle, where = place.zz.value_or("")] {
      if (game.navigation->GetCurrentPlace() == where) this->play(puzzle);
    };
    if (!puzzle.after.empty()) game.steps->Define(place.room, {puzzle.after, {frees(win.event), run(play)}, true});
  }
  for (Step& step : steps) game.steps->Define(place, std::move(step));
}

void PuzzleHost::play(const Playable& puzzle) const {
  if (puzzle.what && game.progress->CheckRequirements(puzzle.after)) puzzle.what->play();
}

Puzzle* puzzleIn(const Game& game, const std::string& place) {
  const std::string module = isItem(place)       ? game.level.inventory()
                             : isMiniGame(place) ? place
                                                 : game.hintSearch->roomOf(place);
  const auto* const host = dynamic_cast<const PuzzleHost*>(game.modules->Find(module));
  return host ? host->puzzleIn(place) : nullptr;
}

bool isInPlay(const Game& game, const std::string& place) {
  const Puzzle* const puzzle = puzzleIn(game, place);
  return puzzle && puzzle->inPlay();
}

}  // namespace game
