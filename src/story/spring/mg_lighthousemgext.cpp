// The door of the lighthouse is tiled with a chart of the coast. With the three missing tiles it is complete, and quite
// out of order.
#include "game/puzzles/swap_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/spring/modules.h"

namespace game {

std::unique_ptr<Module> mg_lighthousemgext(Game& game) {
  const auto tile = [](int number) { return "spr_lighthousemgext_piece_" + std::to_string(number); };
  SwapRows chart{.name = "lighthousemgext",
                 .board = "spr_lighthousemgext_board",
                 .piece = "spr_lighthousemgext_piece_",
                 .start = {7, 12, 5, 10, 3, 1, 11, 2, 6, 9, 4, 8},
                 .solved = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                 .kinds = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                 .size = {132, 132},
                 .picture = "chart"};
  for (int place = 0; place < 12; ++place) chart.places.push_back({136 * (place % 4 - 1.5), 136 * (place / 4 - 1.0)});
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = chart.name,
                         .room = "docksext",
                         .backdrop = "docks",
                         .steps = {use("tileext").end({reveal(tile(2)), reveal(tile(7)), reveal(tile(12))})},
                         .puzzle = {std::make_shared<SwapPuzzle>(game, chart), {"use_tileext"}}});
}

}  // namespace game
