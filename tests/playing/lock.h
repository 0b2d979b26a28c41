// A mini-game of two pieces that change places, with a key behind it. It belongs to a room called hall.
#pragma once

#include "game/puzzles/swap_puzzle.h"
#include "game/steps/mini_game.h"

namespace game {

inline std::unique_ptr<Module> lock(Game& game) {
  const SwapRows pieces{.name = "lock",
                        .board = "obj_lock_board",
                        .piece = "spr_lock_piece_",
                        .places = {{-100, 0}, {100, 0}},
                        .start = {2, 1},
                        .solved = {1, 2},
                        .kinds = {1, 2}};
  return std::make_unique<MiniGame>(game, MiniGameRows{.name = "lock",
                                                       .room = "hall",
                                                       .steps = {win("lock").frees({"get_key"}), get("key")},
                                                       .puzzle = {std::make_shared<SwapPuzzle>(game, pieces)}});
}

}  // namespace game
