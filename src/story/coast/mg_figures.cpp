// Six figures before the gargoyle: wolves, ravens and snakes. They move along grooves, and only where there is room.
#include <cmath>
#include <numbers>

#include "game/puzzles/slide_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/coast/modules.h"

namespace game {

std::unique_ptr<Module> mg_figures(Game& game) {
  SlideRows figures{.name = "figures",
                    .ways = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 1}, {1, 7}, {3, 7}, {5, 7}},
                    .start = {1, 3, 5, 2, 4, 6, 0},
                    .solved = {1, 2, 3, 4, 5, 6, 0},
                    .kinds = {1, 1, 2, 2, 3, 3},
                    .drawings = {"little_statue_of_a_wolf", "little_statue_of_a_raven", "little_statue_of_a_snake"},
                    .grounds = {"socket", "wolfplace", "ravenplace", "snakeplace"},
                    .size = {104, 104}};
  for (int place = 0; place < 6; ++place) {
    const double angle = place * std::numbers::pi / 3;
    figures.places.push_back({std::round(205 * std::cos(angle)), std::round(-170 * std::sin(angle))});
  }
  figures.places.push_back({});
  return std::make_unique<MiniGame>(
      game,
      MiniGameRows{.name = figures.name,
                   .room = "castle",
                   .backdrop = "hall",
                   .steps = {win(figures.name).frees({"get_wiltpotion"}).logic({reveal("spr_figures_open_middle")}),
                             get("wiltpotion")},
                   .puzzle = {std::make_shared<SlidePuzzle>(game, figures)}});
}

}  // namespace game
