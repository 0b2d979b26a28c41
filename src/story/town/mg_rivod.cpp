// Rivod has torn up his letter when the dragon came. Whoever puts it together gets his casket and the key
// of the gates.
#include "game/core/game.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/services/captions.h"
#include "game/services/place_hooks.h"
#include "game/services/tutorial.h"
#include "game/steps/mini_game.h"
#include "story/town/modules.h"

namespace game {

namespace {

SwapRows letter() {
  std::vector<Point> places;
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 3; ++column) places.push_back({150.0 * (column - 1), 78.0 * (row - 1.5)});
  return {.name = "rivod",
          .board = "obj_rivod_letter",
          .piece = "spr_rivod_piece_",
          .places = places,
          .start = {5, 11, 1, 9, 3, 7, 12, 2, 10, 4, 8, 6},
          .solved = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
          .kinds = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
          .labels = "str_rivod_letter_",
          .size = {150, 78},
          .picture = "torn_letter",
          .cut = Cut::Torn};
}

}  // namespace

std::unique_ptr<Module> mg_rivod(Game& game) {
  const auto says = [&game](const char* line) {
    return [&game, line] { game.captions->ShowBbt(line, {.speaker = "rivod"}); };
  };
  // Who has gone away before the lesson gets it next time.
  game.hooks->ZRMeventAdd("OpenAfter", "mg_rivod", [&game] { game.tutorial->first("tutorial_mg"); });
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = "rivod",
                         .room = "entrypoint",
                         .backdrop = "gates",
                         .steps = {win("rivod").frees({"get_councilcascet", "get_keygates"}).then(says("rivod_2")),
                                   get("councilcascet").opensScene(), get("keygates")},
                         .puzzle = {std::make_shared<SwapPuzzle>(game, letter())},
                         .opens = says("rivod_1")});
}

}  // namespace game
