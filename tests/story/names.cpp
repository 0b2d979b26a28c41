// A wrong name is told, by name; and so are words that a player would read and nobody has written.
#include "game/tools/wrong_names.h"

#include <gmock/gmock.h>

#include <fstream>

#include "game/core/level_load.h"
#include "game/puzzles/zone_hunt.h"
#include "playing/playing.h"
#include "story/main_game.h"
#include "story/menu/menu.h"
#include "story/secret/secret.h"
#include "story/spring/spring.h"
#include "window/looks.h"

namespace game {
namespace {

TEST(Names, AreRightInTheWholeStory) {
  EXPECT_EQ(wrongNames(ASSETS,
                       {{"menu", StartMenu},
                        {"level", StartMainGame},
                        {"levelext", StartSpring},
                        {"levelscr", StartSecretRoom},
                        {"levelsgm", StartSecretGame}},
                       window::looks()),
            Names());
}

RoomRows cellar(Game& game) {
  const ZoneHuntRows hunt{.name = "trunk", .reward = "key", .things = {{"aaa", "lantren"}, {"bbb", "key", 1, {"aab"}}}};
  return {.name = "cellar",
          .exits = {"grm_cellar_atic"},
          .backdrop = "celar",
          .steps = {get("old_lamp"), get("lamp").frees({"use_lmap"}).end({remove("spr_cellar_lmap")}), use("lamp"),
                    use("lanp"), click("door").plays("anm_cellar_door", "open").film({"vid_square_vid_atack1"}),
                    click("door_end"), talk("cellar_mouse", {.lines = {{}}, .figure = "anm_cellar_mouse"})},
          .zones = {{.name = "trunk", .puzzle = {std::make_shared<ZoneHunt>(game, hunt), {"clk_dor"}}}}};
}

TEST(Names, AreToldWithWhatWasMeant) {
  const SaveFolder folder;
  const auto drawings = folder.path / "drawings.txt";
  std::ofstream(drawings) << "trunk = leathr_trunk\nanm_cellar_door_open = opn_door\n";
  const LevelDriver broken = [&](Game& game, const std::string&) {
    game.platform.drawings.load(drawings, game.platform.log);
    game.level = {.name = "test",
                  .type = "std",
                  .startRoom = "rm_cellar",
                  .modules = {[](Game& its) { return std::make_unique<Room>(its, cellar(its)); },
                              room({.name = "attic", .exits = {"grm_attic_cellar"}, .zones = {{.name = "trunk"}}}),
                              [](Game& its) {
                                return std::make_unique<HiddenObjectScene>(
                                    its, HiddenObjectRows{.name = "shelf", .room = "cellar"});
                              },
                              room({.name = "attic"})},
                  .progress_names = {"opn_cellar", "opn_attic", "use_lamp", "get_lamp", "clk_door", "win_trunk"},
                  .map = {.rooms = {{"attic", 1, {}, "lantern"}}}};
    LevelLoad(game);
    game.stage.create(Kind::Sprite, "spr_cellar_sak", "rm_cellar");
  };
  const Names told = wrongNames(ASSETS, {{"test", broken}}, window::looks());
  for (const char* line : {
           "rm_cellar.cpp: get_lamp speaks of use_lmap, but no row is that step; is it use_lamp?",
           "rm_cellar.cpp: get_lamp speaks of spr_cellar_lmap, but neither drawings.txt nor pop_spr_cellar_lmap in "
           "strings.txt says what that is; is it spr_cellar_lamp?",
           "rm_cellar.cpp: use_lanp needs inv_lanp, but nobody gets that; is it inv_lamp?",
           "rm_cellar.cpp: use_lamp comes before get_lamp in the list of its chapter",
           "rm_cellar: spr_cellar_sak can't be seen: it has no picture, and no drawing is called like it",
           "rm_cellar.cpp: clk_door would set off clk_door_end, which needs another name",
           "inv_old_lamp: rooms, close-ups and items have names of one word, such as oldlamp",
           "rm_cellar.cpp: what comes of clk_dor waits for clk_dor, but no list has that step; is it clk_door?",
           "rm_cellar.cpp: dlg_cellar_mouse is missing in the list of its chapter",
           "the bar: inv_old_lamp can't be told from inv_lamp",
           "rm_cellar.cpp: grm_cellar_atic leads nowhere; is it rm_attic?",
           "rm_cellar.cpp: zz_trunk bbb waits for aab, which is not to be found there",
           "ho_shelf.cpp: ho_shelf speaks of gho_cellar_shelf, but no room has that exit",
           "world.cpp: the map has no row for rm_cellar",
           "back rm_cellar: there is no look celar; is it cellar?",
           "rm_cellar.cpp: clk_door shows vid_square_vid_atack1, which has neither a file in assets/films nor a text "
           "str_vid_square_vid_atack1; is it str_vid_square_vid_attack1?",
           "rm_cellar.cpp: dlg_cellar_mouse has a figure anm_cellar_mouse, which is the name of its portrait",
           "ERROR: there are two rm_attic",
           "ERROR: there are two zz_trunk",
           "assets/things/lantren.svg: is missing, for spr_trunk_aaa",
           "drawings.txt: trunk looks like leathr_trunk, but nobody has drawn that",
           "drawings.txt: anm_cellar_door_open looks like opn_door, but nobody has drawn that",
           "strings.txt: dlg_cellar_mouse in rm_cellar needs a text str_cellar_mouse_1",
           "strings.txt: use_lamp in rm_cellar needs a text bbt_need_lamp",
           "strings.txt: txt_trunk_task_1 needs a text tsk_trunk_aaa",
           "strings.txt: nothing has the sentence bbt_early_keygates",
           "films/vid_square_vid_attack1.xml: nothing is called vid_square_vid_attack1; is it vid_square_vid_atack1?",
       })
    EXPECT_THAT(told, testing::Contains(line));
}

}  // namespace
}  // namespace game
