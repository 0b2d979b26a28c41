// Across the river, whose current is stronger than the paddles: it carries the boat on until something stops it.
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/puzzles/glide_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/spring/modules.h"

namespace game {

namespace {

// It leads to another shore, as a way does.
class River : public MiniGame {
 public:
  using MiniGame::MiniGame;
  bool IsZoomable() const override { return false; }
};

}  // namespace

std::unique_ptr<Module> mg_swimmingext(Game& game) {
  const GlideRows river{.name = "swimmingext",
                        .map = {"#...rr..#.",  //
                                "...#..d...",  //
                                "..r....#..",  //
                                "....#....r",  //
                                "@..r.....X",  //
                                ".#.r......",  //
                                "...#....r."},
                        .drawings = {{'#', "rock"}, {'r', "reeds"}, {'d', "duck_in_the_reeds"}},
                        .startled = {{'d', "dived_duck"}},
                        .glides = "boat_on_the_lake",
                        .goal = "pier",
                        .cell = 58};
  const Action land = [&game] { game.navigation->GotoRoom("rm_sacredsourceext"); };
  return std::make_unique<River>(game, MiniGameRows{.name = river.name,
                                                    .room = "entrypointext",
                                                    .backdrop = "lake",
                                                    .steps = {win(river.name).thenBefore(land)},
                                                    .puzzle = {std::make_shared<GlidePuzzle>(game, river)}});
}

}  // namespace game
