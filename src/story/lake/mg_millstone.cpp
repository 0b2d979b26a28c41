// The wheels between the water and the millstone have been taken out. Once they are brought back, they want to stand
// on the right pegs.
#include "game/core/game.h"
#include "game/puzzles/gear_puzzle.h"
#include "game/steps/mini_game.h"
#include "game/toolkit/anim.h"
#include "story/lake/modules.h"

namespace game {

std::unique_ptr<Module> mg_millstone(Game& game) {
  const auto wheel = [](int number) { return "spr_millstone_piece_" + std::to_string(number); };
  const GearRows wheels{
      .fit = {.name = "millstone",
              .places = {{-132, 2}, {-112, -82}, {-44, -58}, {18, -21}, {90, -28}, {77, -173}, {128, 5}},
              .pieces = {{.home = {-240, 150}},
                         {.home = {-160, 150}},
                         {.home = {-70, 150}},
                         {.home = {40, 150}},
                         {.home = {160, 150}}},
              .solved = {2, 4, 3, 5, 1},
              .ground = "peg",
              .placeSize = {26, 26}},
      .radii = {30, 30, 42, 42, 56},
      .drives = {{-230, 0}, 42},
      .driven = {{190, -80}, 72, "millstone"}};
  return std::make_unique<MiniGame>(
      game,
      MiniGameRows{
          .name = wheels.fit.name,
          .room = "mill",
          .backdrop = "works",
          .steps = {get("watcherfolder").opensScene(),
                    win(wheels.fit.name)
                        .shows({reveal("spr_millstone_flour"), run([&game] {
                                  game.anim->Fly("spr_millstone_mouse",
                                                 {.pos_x = -320, .interpolation = Even, .t = 1.6});
                                })})
                        .pauses(1.8),
                    use("mechanismpart").end({reveal(wheel(1)), reveal(wheel(2)), reveal(wheel(3)), reveal(wheel(4))})},
          .puzzle = {std::make_shared<GearPuzzle>(game, wheels), {"use_mechanismpart"}}});
}

}  // namespace game
