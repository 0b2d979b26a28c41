// The lock of the castle: four rings, across which a golden blade lies broken. Each lever turns one ring, and drags
// the next one inside back. It bears a notch for each ring from the rim to its own.
#include "game/puzzles/turn_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/coast/modules.h"

namespace game {

std::unique_ptr<Module> mg_castlelock(Game& game) {
  const auto ring = [](double size, const char* drawing) {
    return TurnRows::Piece{.at = {}, .size = {size, size}, .faces = {drawing}};
  };
  const auto lever = [](int number, std::vector<int> turns, Point at) {
    return TurnRows::Handle{.turns = std::move(turns),
                            .object = "spr_castlelock_piece_lever_" + std::to_string(number),
                            .at = at,
                            .drawing = "lever_" + std::to_string(number),
                            .tips = true};
  };
  const TurnRows lock{
      .name = "castlelock",
      .pieces = {ring(396, "lockring"), ring(300, "lockring"), ring(208, "lockring"), ring(122, "lockheart")},
      .steps = 6,
      .start = {4, 5, 5, 2},
      .solved = {0, 0, 0, 0},
      .handles = {lever(1, {1, 5, 0, 0}, {-250, -110}), lever(2, {0, 1, 5, 0}, {250, -110}),
                  lever(3, {0, 0, 1, 5}, {-250, 110}), lever(4, {0, 0, 0, 1}, {250, 110})},
      .anyWayUp = true};
  return std::make_unique<MiniGame>(
      game,
      MiniGameRows{.name = lock.name,
                   .room = "nearcastle",
                   .backdrop = "castle",
                   .steps = {win(lock.name)
                                 .shows({reveal("spr_castlelock_open_hasp_1"), reveal("spr_castlelock_open_hasp_2"),
                                         hide("anm_castlelock_anm_win1"), hide("anm_castlelock_anm_win2")})
                                 .plays("anm_castlelock_anm_win1", "win1")
                                 .plays("anm_castlelock_anm_win2", "win2")},
                   .puzzle = {std::make_shared<TurnPuzzle>(game, lock)}});
}

}  // namespace game
