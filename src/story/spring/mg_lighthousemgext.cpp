// The door of the lighthouse is tiled with a chart of the coast. With the three missing tiles it is complete, and quite
// out of order.
#include "game/puzzles/swap_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/spring/modules.h"

namespace game {

std::unique_ptr<Module> mg_lighthousemgext(Game& game) {
  SwapRows chart{.name = "lighthousemgext",
                 .board = "spr_lighthousemgext_board",
                 .piece = "spr_lighthousemgext_piece_",
                 .start = {7, 12, 5, 10, 3, 1, 11, 2, 6, 9, 4, 8},
                 .solved = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                 .kinds = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                 .size = {132, 132},
                 .picture = "chart"};
  for (int tile = 0; tile < 12; ++tile) chart.places.push_back({136 * (tile % 4 - 1.5), 136 * (tile / 4 - 1.0)});
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = chart.name,
                         .room = "docksext",
                         .steps = {use("tileext")},
                         .puzzle = {std::make_shared<SwapPuzzle>(game, chart), {"use_tileext"}}});
}

}  // namespace game
