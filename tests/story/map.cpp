// Every room of the main game that the player has been to, visited by the map.
#include "game/interface/map/map.h"

#include <algorithm>
#include <set>

#include "game/core/rooms.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

TEST(MainGame, TheMapLeadsToEveryRoom) {
  SaveFolder saves;
  // Nearly all has been done, so nobody talks.
  bool first = true;
  const LevelDriver atTheCrows = [&first](Game& game, const std::string&) {
    StartMainGame(game, std::exchange(first, false) ? "use_firepetards" : "");
  };
  Playing play(atTheCrows, saves.path);
  Game& game = play.game();
  const auto& rooms = game.level.map.rooms;
  const auto page = [&] {
    return std::ranges::find(rooms, game.rooms->GetCurrentRoom().substr(3), &MapRoom::name)->page;
  };
  std::set<int> pages;
  for (const MapRoom& room : rooms) {
    if (!game.progress->IsEventDone("opn_" + room.name)) continue;
    SCOPED_TRACE(room.name);
    pages.insert(room.page);
    play.click("obj_int_button_map");
    for (int at = page(); at != room.page;) {
      const int next = at < room.page ? at + 1 : at - 1;
      play.click(MapPages::arrow({at, next, ""}));
      at = next;
    }
    play.click(MapPages::target(room.name));
    play.hand.wait(3.5);
    EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_" + room.name);
    EXPECT_TRUE(play.comesBack());
  }
  EXPECT_EQ(pages.size(), 3u);
}

}  // namespace
}  // namespace game
