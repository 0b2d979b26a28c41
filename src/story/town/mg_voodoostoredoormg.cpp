// The door of the voodoo store is held by a spell: a tangle of red threads between pins. Once no thread lies over
// another, it lets go.
#include "game/core/game.h"
#include "game/puzzles/untangle_puzzle.h"
#include "game/services/captions.h"
#include "game/steps/mini_game.h"
#include "story/town/modules.h"

namespace game {

std::unique_ptr<Module> mg_voodoostoredoormg(Game& game) {
  const UntangleRows spell{
      .name = "voodoostoredoormg",
      .threads = {{1, 2},
                  {1, 6},
                  {1, 8},
                  {2, 8},
                  {3, 4},
                  {3, 8},
                  {3, 9},
                  {4, 7},
                  {4, 8},
                  {4, 9},
                  {5, 7},
                  {5, 9},
                  {6, 8},
                  {6, 9}},
      .start = {-135, 130, 207, -96, -254, 51, 47, -148, -254, -51, 47, 148, 270, 0, -135, -130, 207, 96},
      .solved = {-180, -100, -260, 20, 100, -60, 120, 100, 260, 20, -40, -140, 240, 160, -100, 100, 220, -120},
      .bound = "bound_doll",
      .freed = "smiling_doll"};
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = spell.name,
                         .room = "street",
                         .puzzle = {std::make_shared<UntanglePuzzle>(game, spell)},
                         .opens = [&game] { game.captions->ShowBbt("voodoostoredoor_spell"); }});
}

}  // namespace game
