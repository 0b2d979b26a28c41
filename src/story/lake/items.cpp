// The items of the lake that open.
#include "game/core/game.h"
#include "game/puzzles/trace_puzzle.h"
#include "story/lake/modules.h"

namespace game {

namespace {

// The mermaid's recipe, tied up with a rope. Whatever it names is put in here, and comes out as a broth.
ItemSceneRows antidoterecipe() {
  const std::string rope = "anm_antidoterecipe_recept_rope", pot = "anm_antidoterecipe_recept_cauldron";
  const Names all{"use_pot", "use_maplejuice", "use_lizardsquama"};
  const auto layer = [](const std::string& number) { return reveal("inv_antidoterecipe_st_" + number); };
  return {.name = "antidoterecipe",
          .steps =
              {
                  click("lariat")
                      .plays(rope, "rope")
                      .sounds("aud_inv_plate_off_rope")
                      .end({remove("inv_antidoterecipe_back"), layer("1")})
                      .frees({"get_lariat"})
                      .leadsTo("get_lariat"),
                  get("lariat").end({stand(rope, "hh_rope", 0)}).frees({"use_pot"}),
                  use("pot")
                      .plays(pot, "cauldron")
                      .touched(rope, "hh_rope")
                      .touchSounds("aud_xx_inv_plate_plate")
                      .end({layer("3"), layer("5")})
                      .frees({"use_maplejuice", "use_lizardsquama"}),
                  use("maplejuice")
                      .plays(pot, "bottle")
                      .touched(pot, "hh_cauldron")
                      .touchSounds("aud_xx_inv_plate_plate")
                      .end({when(all, stand(pot, "scales_open2")), layer("2"), layer("6"), when(all, layer("7"))})
                      .logic({when(all, frees("get_coldbroth"))}),
                  use("lizardsquama")
                      .begin({stand(pot, "scales_open1"), when({"use_maplejuice"}, stand(pot, "bottle"))})
                      .playsLast({"use_maplejuice"}, pot, "scales_open2")
                      .touched(pot, "hh_cauldron")
                      .touchSounds("aud_xx_inv_plate_plate")
                      .end({layer("4"), when(all, layer("7"))})
                      .logic({when(all, frees("get_coldbroth"))}),
                  get("coldbroth").end({remove(pot)}),
              },
          .nearMisses = {
              {"gfx_antidoterecipe_pot_zone", {"pollenflask"}},
              {"gfx_antidoterecipe_pot_zone",
               {"maplejuice", "lizardsquama"},
               "inv_maplejuice_on_gfx_antidoterecipe_pot_zone"},
          }};
}

ItemSceneRows closedflusk() {
  const std::string flask = "anm_closedflusk_anm_closedflusk_open";
  return {.name = "closedflusk",
          .steps = {
              use("corkscrew")
                  .plays(flask, "open")
                  .end({stand(flask, "click_open", 0), remove("inv_closedflusk_back"), reveal("inv_closedflusk_st_1")})
                  .frees({"clk_closedflusk"}),
              click("closedflusk")
                  .plays(flask, "click_open")
                  .sounds("aud_inv_closedflusk_off_bung")
                  .end({remove("inv_closedflusk_st_1"), reveal("inv_closedflusk_st_2")})
                  .frees({"get_pollenflask"}),
              get("pollenflask"),
          }};
}

ItemSceneRows brokensaw() {
  const std::string saw = "anm_brokensaw_anm";
  return {.name = "brokensaw",
          .steps = {
              click("brokensaw")
                  .plays(saw, "click")
                  .sounds("aud_inv_brokensaw_off_rust")
                  .end({stand(saw, "use_new_saw", 0), remove("inv_brokensaw_back"), reveal("inv_brokensaw_st_2")})
                  .frees({"use_sawblade"}),
              use("sawblade")
                  .plays(saw, "use_new_saw")
                  .end({remove("inv_brokensaw_st_2"), reveal("inv_brokensaw_st_3")})
                  .frees({"get_saw"}),
              get("saw").end({remove(saw)}),
          }};
}

ItemSceneRows smallbag() {
  const std::string bag = "anm_smallbag_anm";
  return {.name = "smallbag",
          .steps = {
              use("clasp")
                  .plays(bag, "use")
                  .end({remove("inv_smallbag_back"), reveal("inv_smallbag_st_2"), reveal("inv_smallbag_st_3")})
                  .frees({"get_statuettephoenix"}),
              get("statuettephoenix").end({stand(bag, "end", 0), remove("inv_smallbag_st_3")}),
          }};
}

// Insects sit on it, and only a shawl drives them away.
ItemSceneRows dustylantern() {
  const std::string lantern = "anm_dustylantern_use", bugs = "anm_dustylantern_static_bug";
  return {.name = "dustylantern",
          .steps = {
              use("watchershawl")
                  .plays(lantern, "use")
                  .touched(lantern, "idle")
                  .touchSounds("aud_xx_inv_dustylantern_insects")
                  .end({remove(bugs), remove("inv_dustylantern_back"), reveal("inv_dustylantern_st1")})
                  .frees({"get_lantern"}),
              get("lantern").end({remove(lantern)}),
          }};
}

// Two marks of the demon wake eleven skulls, and an amulet has to visit them all.
ItemSceneRows watcherfolder(Game& game) {
  const TraceRows skulls{.name = "folder",
                         .board = "obj_watcherfolder_mmg",
                         .piece = "anm_watcherfolder_skull_",
                         .places = {{-70, 128},
                                    {-190, 92},
                                    {-208, -24},
                                    {-130, -122},
                                    {-62, 2},
                                    {12, -126},
                                    {92, -62},
                                    {196, -48},
                                    {104, 52},
                                    {206, 70},
                                    {120, 138}},
                         .ways = {{5, 9},
                                  {3, 5},
                                  {3, 4},
                                  {2, 3},
                                  {2, 5},
                                  {1, 5},
                                  {4, 5},
                                  {5, 6},
                                  {6, 7},
                                  {5, 7},
                                  {7, 9},
                                  {7, 8},
                                  {8, 9},
                                  {9, 10},
                                  {10, 11},
                                  {1, 2}},
                         .solved = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11},
                         .waiting = "skull",
                         .seen = "flame",
                         .walker = "amulet",
                         .last = "grinning_skull",
                         .size = {56, 56}};
  const Names marks{"use_demonmark1", "use_demonmark2"};
  const std::string folder = "anm_watcherfolder_anm", eye = "anm_watcherfolder_use_";
  const auto mark = [&](const std::string& number) {
    return use("demonmark" + number)
        .plays(eye + number, "use_" + number)
        .end({when(marks, remove("inv_watcherfolder_st_2")), when(marks, reveal("inv_watcherfolder_st_1"))})
        .logic({when(marks, enable(skulls.board))});
  };
  return {.name = "watcherfolder",
          .steps = {get("blade").end({remove("inv_watcherfolder_back"), reveal("inv_watcherfolder_st_2")}).frees(marks),
                    mark("1"), mark("2"),
                    win("folder")
                        .plays(folder, "open_mmg")
                        .takesAlong({eye + "1", eye + "2"})
                        .uncovers(skulls.board)
                        .plays(folder, "open_click")
                        .end({remove(eye + "1"), remove(eye + "2"), remove(skulls.board),
                              remove("inv_watcherfolder_st_1"), reveal("inv_watcherfolder_st_5")})
                        .logic({reveal("spr_watcherfolder_note")})
                        .frees({"clk_folder_note", "get_amuletkolos"}),
                    click("folder_note")
                        .reads({.closed = "spr_watcherfolder_note",
                                .opened = "spr_watcherfolder_note_big",
                                .caption = "watcherfolder_note"})
                        .end({remove("inv_watcherfolder_st_5"), reveal("inv_watcherfolder_st_6"),
                              reveal("inv_watcherfolder_st_7")}),
                    get("amuletkolos").end({remove("inv_watcherfolder_st_6")})},
          .puzzle = {std::make_shared<TracePuzzle>(game, skulls), marks}};
}

}  // namespace

std::vector<ItemSceneRows> lakeItems(Game& game) {
  return {antidoterecipe(), closedflusk(), brokensaw(), smallbag(), dustylantern(), watcherfolder(game)};
}

}  // namespace game
