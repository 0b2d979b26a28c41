// The bridge has a hole, and eight boards lie on the bank. They fit in one way only, and none can be turned.
#include "game/puzzles/fit_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/lake/modules.h"

namespace game {

namespace {

constexpr double kCell = 56;

// So many cells across and down, with its corner at this cell of the board.
FitRows::Piece plank(int columns, int rows, double column, double row) {
  FitRows::Piece plank{.home = {kCell * (column + columns / 2.0), kCell * (row + rows / 2.0)},
                       .drawing = "plank_" + std::to_string(columns) + "_by_" + std::to_string(rows),
                       .size = {kCell * columns, kCell * rows},
                       .covers = {}};
  for (int y = 0; y < rows; ++y)
    for (int x = 0; x < columns; ++x)
      plank.covers.push_back({kCell * (x - (columns - 1) / 2.0), kCell * (y - (rows - 1) / 2.0)});
  return plank;
}

}  // namespace

std::unique_ptr<Module> mg_bridgerepair(Game& game) {
  FitRows bridge{.name = "bridgerepair",
                 .pieces = {plank(5, 1, -5.8, 0.9), plank(1, 4, 4.8, -3.4), plank(2, 1, -0.4, 0.9),
                            plank(1, 3, -5.8, -3.4), plank(1, 3, -4.7, -3.4), plank(1, 2, 4.8, 0.9),
                            plank(3, 1, -3.9, 2.1), plank(2, 1, 0.6, 2.1)},
                 .solved = {1, 6, 7, 9, 10, 12, 13, 20},
                 .ground = "gap",
                 .placeSize = {kCell, kCell}};
  const Names hole{"######.", ".######", "#######", ".#####."};
  for (std::size_t row = 0; row < hole.size(); ++row)
    for (std::size_t column = 0; column < hole[row].size(); ++column)
      if (hole[row][column] == '#')
        bridge.places.push_back({kCell * (static_cast<double>(column) - 3), kCell * (static_cast<double>(row) - 2.9)});
  return std::make_unique<MiniGame>(game, MiniGameRows{.name = bridge.name,
                                                       .room = "nearmill",
                                                       .backdrop = "mill",
                                                       .puzzle = {std::make_shared<FitPuzzle>(game, bridge)}});
}

}  // namespace game
