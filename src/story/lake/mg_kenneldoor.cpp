// Nine plates on the door of the kennel. Whoever presses one turns over its neighbours as well; when all of them show
// their golden claws, the bolt slides back.
#include "game/puzzles/turn_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/lake/modules.h"

namespace game {

std::unique_ptr<Module> mg_kenneldoor(Game& game) {
  TurnRows plates{
      .name = "kenneldoor", .steps = 2, .start = {0, 1, 0, 0, 1, 1, 0, 1, 0}, .solved = std::vector<int>(9, 1)};
  for (int plate = 0; plate < 9; ++plate) {
    const int column = plate % 3, row = plate / 3;
    plates.pieces.push_back({{130.0 * (column - 1), 130.0 * (row - 1)}, {118, 118}, {"paw", "sign_claw"}});
    TurnRows::Handle& press = plates.handles.emplace_back();
    for (int other = 0; other < 9; ++other)
      press.turns.push_back(std::abs(other % 3 - column) + std::abs(other / 3 - row) <= 1);
  }
  return std::make_unique<MiniGame>(game, MiniGameRows{.name = plates.name,
                                                       .room = "forest",
                                                       .backdrop = "wood",
                                                       .puzzle = {std::make_shared<TurnPuzzle>(game, plates)}});
}

}  // namespace game
