#include "game/core/level_load.h"
#include "game/services/cursors.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

TEST(Gates, ShowWhereAClickLeads) {
  SaveFolder saves;
  Playing play(
      [](Game& game, const std::string&) {
        game.level = {.name = "test",
                      .type = "std",
                      .startRoom = "rm_hall",
                      .modules = {room({.name = "hall",
                                        .exits = {"grm_hall_yard"},
                                        .zones = {{.name = "desk", .steps = {get("pen")}}}}),
                                  room({.name = "yard", .exits = {"grm_yard_hall"}})},
                      .progress_names = {"opn_hall", "get_pen", "opn_yard"}};
        LevelLoad(game);
      },
      saves.path);
  play.settle();
  for (const auto& [gate, cursor] : {std::pair("grm_hall_yard", CURSOR_UP), std::pair("gzz_hall_desk", CURSOR_LOUPE)}) {
    play.engine.input.move(play.hand.reach(gate).value());
    EXPECT_EQ(play.engine.display.cursor, cursor) << gate;
  }
}

}  // namespace
}  // namespace game
