// The beginning of the main game.
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "playing/players.h"
#include "story/main_game.h"

namespace game {
namespace {

const Names kLast{"clk_streetgate", "get_portraitpart1", "get_portraitpart2", "use_keyfavn"};

TEST(Beginning, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  playByHints(play, kLast);
}

TEST(Beginning, CanBePlayedInAnyOrder) {
  for (const unsigned seed : {1u, 2u, 3u}) {
    SaveFolder saves;
    Playing play(StartMainGame, saves.path);
    playAtRandom(play, kLast, seed);
    if (HasFailure()) return;
  }
}

// The town is left behind long before it is used.
TEST(Beginning, GivesTheKeyWithTheFaunAlsoToWhoeverLeavesIt) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt("clk_writingtable");
  playLeaving(play, "get_keyfavn", "use_dragonmedicine");
}

TEST(Beginning, WhoeverTakesRivodsKeyWithADoubleClickOpensNothingInTheNextRoom) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  play.beginAt("get_keygates");
  play.settle();
  if (play.game().rooms->GetCurrentRoom() != "mg_rivod") play.click("gmg_entrypoint_rivod");
  const Point key = play.engine.stage.toField("spr_rivod_keygates");
  for (int click = 0; click < 2; ++click) {
    play.hand.clickAt(key);
    play.hand.wait(0.15);
  }
  play.settle();
  EXPECT_EQ(play.game().navigation->GetCurrentPlace(), "rm_entrypoint");
}

TEST(FirstChapter, CanBePlayedByAFingerThatMisses) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path, {.platform = "android"});
  playByFinger(play, {"clk_outro1"});
}

}  // namespace
}  // namespace game
