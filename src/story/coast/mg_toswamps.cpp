// Behind the mosaic a spring runs into old channels. When it reaches all three lilies, the door to the swamps gives
// way.
#include "game/puzzles/flow_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/coast/modules.h"

namespace game {

std::unique_ptr<Module> mg_toswamps(Game& game) {
  using Tile = FlowRows::Tile;
  const FlowRows channels{
      .name = "toswamps",
      .tiles = {{'I', {"channel", {"NS"}, Tile::Leads, true}},
                {'L', {"channelbend", {"NE"}, Tile::Leads, true}},
                {'T', {"channelfork", {"EW", "ES", "SW"}, Tile::Leads, true}},
                {'S', {"fish_of_stone", {"E"}, Tile::Source}},
                {'G', {"lily", {"N", "E", "S", "W"}, Tile::Goal, false, "lily_in_flower"}},
                {'F', {"lily_with_a_frog", {"N", "E", "S", "W"}, Tile::Goal, false, "lily_in_flower"}}},
      .map = {"ILLGLIG",  //
              "IILLILL",  //
              "SILTTLI",  //
              "ILLLLIL",  //
              "IILILLF"},
      .turns = {"1110210", "1221330", "0013032", "2131020", "3101220"},
      .solved = {"0000200", "0012013", "0133230", "0013112", "0001300"}};
  return std::make_unique<MiniGame>(game, MiniGameRows{.name = channels.name,
                                                       .room = "lighthouse",
                                                       .backdrop = "lighthouse",
                                                       .puzzle = {std::make_shared<FlowPuzzle>(game, channels)}});
}

}  // namespace game
