// The puzzles that lie in the zones of the bonus chapter, each solved by its own rules.
#include <algorithm>

#include "game/core/names.h"
#include "game/rules/progress.h"
#include "game/services/close_up.h"
#include "playing/players.h"
#include "playing/playing.h"
#include "story/spring/spring.h"

namespace game {
namespace {

// Near the puzzle that wins this, with everything before it done.
struct Near {
  Near(const std::string& win, const std::string& room, const std::string& zone) {
    play.beginAt(win);
    play.click("gzz_" + room + "_" + zone);
    if (!play.game().closeUps->isNear()) play.click("gfx_" + zone + "_" + win + "_zone");  // others come by themselves
  }

  Point at(const std::string& object) { return play.engine.stage.toField(object); }
  void drag(const std::vector<Point>& way, bool letsGo) {
    play.engine.input.move(way.front());
    play.engine.input.press(way.front());
    for (const Point& point : way) {
      play.engine.input.move(point);
      play.hand.wait(0.05);
    }
    if (letsGo) play.engine.input.release(way.back());
    play.settle();
  }

  SaveFolder saves;
  Playing play{StartSpring, saves.path};
};

TEST(SpringPuzzles, TheTilesOfTheBoxSlideAndTurn) {
  Near near("win_boxesext", "swampsext", "boxext");
  for (const std::string& piece :
       StringDivide("9 8 7 6 5 place_5 1 2 3 6 5 4 7 8 9 turn_2 turn_6 turn_6 turn_8 turn_9", ' '))
    near.play.click("spr_boxext_mmg_" + piece);
  EXPECT_TRUE(near.play.hand.reach("spr_boxext_fogglassesext"));
}

TEST(SpringPuzzles, TheStonesOfTheCasketFreeItsMiddle) {
  Near near("win_casketext", "voodoostoreext", "nearwindowext");
  for (const std::string& piece : StringDivide("11 4 5 13 15 14 6 7 15 9 11 3 2 1 9", ' '))
    near.play.click("spr_nearwindowext_mmg_" + piece);
  EXPECT_TRUE(near.play.hand.reach("spr_nearwindowext_clawext2"));
}

TEST(SpringPuzzles, TheGreenChainIsPulledOutOfTheOthers) {
  Near near("win_bootsext", "lighthousetowerext", "shoerackext");
  const Point middle = near.at("obj_shoerackext_mmg");
  for (const std::string pull :
       {"46 41 27", "42 45 48", "25 16 21 28", "5 2 7 16 25 30", "21 16 25", "35 14 1 4 13", "41 46 43 28 15 17",
        "0 21 42 45 46", "15 0 3 6 13", "18 15 0 3 4", "32 17 14 1", "21 16 25 30", "7 28 43 46 41 27"}) {
    std::vector<Point> way;
    for (const std::string& cell : StringDivide(pull, ' ')) {
      const int number = std::stoi(cell), columns = 7;
      way.push_back({middle.x + 53 * (number % columns - 3), middle.y + 53 * (number / columns - 3)});
    }
    near.drag(way, pull != "7 28 43 46 41 27");  // it wins as it arrives
  }
  EXPECT_TRUE(near.play.hand.reach("spr_shoerackext_umbrellaext"));
}

TEST(SpringPuzzles, EachShardHasItsPlace) {
  Near near("win_magicswordext", "crucibleext", "furnaceext");
  for (const char* shard : {"1", "2", "3", "4", "5"}) {
    const std::string piece = std::string("spr_furnaceext_sword_detail_") + shard;
    near.play.drag(piece, near.at(piece + "_shape"));
  }
  EXPECT_TRUE(near.play.game().progress->IsEventDone("win_magicswordext"));
}

// They have no buttons, so the hint is all that helps whoever has put them away.
TEST(SpringPuzzles, HintsLeadBackToTheShards) {
  Near near("win_magicswordext", "crucibleext", "furnaceext");
  near.play.game().closeUps->PutBack();
  near.play.settle();
  playByHints(near.play, {"win_magicswordext"});
}

// Whoever has a good memory, and can see only what is on the screen.
TEST(SpringPuzzles, TheCubesAreAnsweredInTheirOrder) {
  Near near("win_symbolsext", "nearprisonext", "windowjailext");
  const auto& stage = near.play.engine.stage;
  const std::string cube = "anm_windowjailext_cube_", button = "spr_windowjailext_mmg_button_";
  ASSERT_EQ(near.play.hand.click("obj_int_button_reset"), "");  // shows something new
  for (const int cubes : {3, 4, 5}) {
    Names signs;
    for (int waited = 0; waited < 200 && std::ssize(signs) < cubes; ++waited) {
      const std::string sign = cube + std::to_string(signs.size() + 1) + "_sign";
      if (stage[sign].visible) signs.push_back(stage[sign].picture);
      else near.play.hand.wait(0.05);
    }
    near.play.hand.wait(7);  // until all are closed again
    for (const std::string& sign : signs)
      for (int number = 1; number <= 12; ++number) {
        const std::string one = button + std::to_string(number);
        if (!stage[one].visible || stage[one + "_sign"].picture != sign) continue;
        EXPECT_EQ(near.play.hand.click(one), "");
        near.play.hand.wait(0.9);
        break;
      }
  }
  near.play.hand.wait(10);
  EXPECT_TRUE(near.play.hand.reach("spr_windowjailext_emblemcentaurext2"));
}

}  // namespace
}  // namespace game
