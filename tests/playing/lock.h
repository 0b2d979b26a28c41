// A mini-game of two pieces that change places, with a key behind it. It belongs to a room called hall.
#pragma once

#include "game/core/game.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/steps/mini_game.h"

namespace game {

struct Lock : MiniGame {
  explicit Lock(Game& game)
      : MiniGame(game,
                 {.name = "lock", .room = "hall", .steps = {win("lock").logic({enable("spr_lock_key")}), get("key")}},
                 std::make_unique<SwapPuzzle>(game, SwapRows{.name = "lock",
                                                             .board = "obj_lock_board",
                                                             .piece = "spr_lock_piece_",
                                                             .places = {{300, 300}, {500, 300}},
                                                             .start = {2, 1},
                                                             .solved = {1, 2},
                                                             .kinds = {1, 2},
                                                             .labels = {"1", "2"}})) {}
  void Sketch() override {
    MiniGame::Sketch();
    game.stage.create(Kind::Group, "obj_lock_board", name);
    static_cast<SwapPuzzle&>(*puzzle).sketch();
  }
};

}  // namespace game
