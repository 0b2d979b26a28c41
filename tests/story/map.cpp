// Every room of the main game that the player has been to, visited by the map.
#include "game/interface/map/map.h"

#include "game/core/rooms.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(MainGame, TheMapLeadsToEveryRoom) {
  SaveFolder saves;
  // All of the town has been done, so nobody talks.
  Playing play([](Game& game, const std::string&) { StartMainGame(game, "2"); }, saves.path, {.cheatBuild = true});
  Game& game = play.game();
  int visited = 0;
  for (const MapRoom& room : game.level.map.rooms) {
    const std::string target = MapPages::target(room.name);
    play.click("obj_int_button_map");
    if (play.hand.reach(target)) {
      ++visited;
      play.click(target);
      play.hand.wait(3.5);
      EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_" + room.name);
      EXPECT_TRUE(play.comesBack()) << room.name;
    }
    game.ui.map->Close();
    play.settle();
  }
  EXPECT_GE(visited, 3);
}

}  // namespace
}  // namespace game
