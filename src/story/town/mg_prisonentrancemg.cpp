// The way through the prison at night. Torches light its 24 rooms, and the guards must not see anybody: each torch has
// to be put out, and where it is dark nobody finds the way a second time.
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/puzzles/trace_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/town/modules.h"

namespace game {

std::unique_ptr<Module> mg_prisonentrancemg(Game& game) {
  TraceRows prison{.name = "prisonentrancemg",
                   .ways = {{1, 2},   {1, 7},   {2, 3},   {3, 9},   {4, 5},   {4, 10},  {5, 6},   {5, 11},  {6, 12},
                            {7, 8},   {7, 13},  {8, 9},   {9, 15},  {10, 16}, {11, 12}, {11, 17}, {13, 14}, {13, 19},
                            {14, 20}, {15, 16}, {15, 21}, {16, 22}, {17, 18}, {17, 23}, {18, 24}, {19, 20}, {20, 21},
                            {21, 22}, {22, 23}, {23, 24}, {2, 8},   {8, 14},  {9, 10}},
                   .solved = {19, 13, 14, 20, 21, 22, 23, 24, 18, 17, 11, 12, 6, 5, 4, 10, 16, 15, 9, 8, 7, 1, 2, 3},
                   .waiting = "torchlit_room",
                   .seen = "dark_room",
                   .walker = "walker",
                   .goal = "rivod_behind_bars",
                   .size = {92, 92}};
  for (int room = 0; room < 24; ++room) prison.places.push_back({104 * (room % 6 - 2.5), 104 * (room / 6 - 1.5)});
  // Nobody goes back now: the way leads straight into the cell.
  const Action on = [&game] { game.navigation->GotoRoom("rm_prisoncell"); };
  return std::make_unique<MiniGame>(game, MiniGameRows{.name = prison.name,
                                                       .room = "nearprison",
                                                       .backdrop = "prison",
                                                       .steps = {win(prison.name).thenBefore(on)},
                                                       .puzzle = {std::make_shared<TracePuzzle>(game, prison)}});
}

}  // namespace game
