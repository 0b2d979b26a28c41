// The light of the tower goes over the bay from mirror to mirror. Three ships wait for it.
#include "game/puzzles/flow_puzzle.h"
#include "game/steps/mini_game.h"
#include "story/spring/modules.h"

namespace game {

std::unique_ptr<Module> mg_reflectorext(Game& game) {
  using Tile = FlowRows::Tile;
  const FlowRows bay{.name = "reflectorext",
                     .tiles = {{'.', {"", {"NS", "EW"}}},
                               {'M', {"beammirror", {"NW", "ES"}, Tile::Leads, true}},
                               {'G', {"ship", {"NS", "EW"}, Tile::Goal, false, "ship_with_a_flag"}},
                               {'R', {"rock", {}}},
                               {'S', {"lamp", {"E"}, Tile::Source}}},
                     .map = {"R..MM...",  //
                             ".M..M..M",  //
                             "R...R.MM",  //
                             "M..G....",  //
                             "S.GM..G."},
                     .turns = {"00010000", "01001000", "00000010", "10000000", "00010000"},
                     .solved = {"00001000", "00001001", "00000000", "00000000", "00000000"},
                     .width = 8,
                     .colour = {1, 0.93, 0.55}};
  return std::make_unique<MiniGame>(
      game, MiniGameRows{.name = bay.name,
                         .room = "lighthousetowerext",
                         .backdrop = "lighthouse",
                         .steps = {get("trinketbootext1"), use("mechanismext")
                                                               .end({reveal("spr_reflectorext_piece_33"),
                                                                     reveal("spr_reflectorext_mechanism")})},
                         .puzzle = {std::make_shared<FlowPuzzle>(game, bay), {"use_mechanismext"}}});
}

}  // namespace game
