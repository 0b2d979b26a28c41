// The demoness keeps four waters, and has mixed them all. The dead water has to be parted from the rest.
#include "game/puzzles/pour_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/spring/modules.h"

namespace game {

std::unique_ptr<Module> mg_demonmgext(Game& game) {
  const PourRows waters{.name = "demonmgext",
                        .flasks = {"1232", "1242", "3414", "4313", "", ""},
                        .solved = {"", "1111", "", "4444", "2222", "3333"},
                        .colours = {{0.25, 0.22, 0.32}, {0.36, 0.66, 0.86}, {0.78, 0.26, 0.2}, {0.95, 0.87, 0.45}},
                        .bubbles = {"skull_bubble", "bubble", "bubble", "bubble"}};
  const std::string flask = "spr_demonmgext_deadwaterext";
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = waters.name,
                         .room = "underworldext",
                         .backdrop = "underworld",
                         .steps = {win(waters.name).shows({reveal(flask)}).pauses(1).logic({reveal(flask)})},
                         .puzzle = {std::make_shared<PourPuzzle>(game, waters)}});
}

}  // namespace game
