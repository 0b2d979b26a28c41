// The swamps. Rivod has a message for a lady who has lost her way, and a fog hides the road to her.
#include "game/core/game.h"
#include "game/puzzles/near_puzzle.h"
#include "game/puzzles/slide_puzzle.h"
#include "game/puzzles/zone_hunt.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInHut{hooks({-270, -180}, {270, -180}, 74,
                                        {"umbrella", "basket", "rope", "lantern", "boot", "dried_herbs", "garlic",
                                         "coat", "ladle", "straw_hat", "colander"}),
                                  shelf({-285, 0}, {-20, 0}, 84), shelf({40, 0}, {290, 0}, 84),
                                  heap({-270, 110}, {270, 110}, 70, 90)};

ZoneRows underStairs() {
  return {.name = "understairsext",
          .steps = {
              get("cigarcaseext").opensScene().end({remove("spr_swampsext_zz_understairs")}),
              use("matchesext")
                  .plays("anm_understairsext_anm", "use_matches")
                  .end({reveal("spr_understairsext_puzzlepieceext2_shad")})
                  .frees({"get_puzzlepieceext2"}),
              get("puzzlepieceext2").end({remove("spr_understairsext_puzzlepieceext2_shad")}),
          }};
}

ZoneRows hutDoor(Game& game) {
  const ZoneHuntRows hut{.name = "hutdoorext",
                         .reward = "shovelext",
                         .things = {{"aaa", "frog"},
                                    {"bbb", "teapot"},
                                    {"ccc", "mushroom"},
                                    {"ddd", "bell"},
                                    {"eee", "snail"},
                                    {"fff", "umbrella"}},
                         .clutter = {"crate", "basket", "rope", "bottle", "bucket", "boot", "lantern", "barrel", "tin",
                                     "bundle", "jug", "ladder", "milk_can", "stool", "pickles", "cabbage", "vase",
                                     "lunch_box"},
                         .surfaces = kInHut};
  const std::string handle = "anm_hutdoorext_use_handle", door = "anm_hutdoorext_anm";
  return {.name = "hutdoorext",
          .steps =
              {
                  get("emblemcentaurext3")
                      .partOf("emblemcentaurext")
                      .end({remove("spr_swampsext_zz_hutdoor_3"), remove("spr_hutdoorext_emblemcentaurext3_shad")}),
                  use("pickshandleext")
                      .plays(handle, "use_handle")
                      .end({remove(handle)})
                      .frees({"get_pickext"})
                      .leadsTo("get_pickext"),
                  get("pickext").end({remove("spr_swampsext_zz_hutdoor_4")}),
                  use("pliersext")
                      .plays(door, "use_door1")
                      .end({remove("spr_swampsext_boards")})
                      .frees({"clk_opnhutdoorext"}),
                  click("opnhutdoorext")
                      .plays(door, "open_door")
                      .sounds("aud_open_door_swampsext")
                      .end({opacity("spr_swampsext_zz_hutdoor_ho", 1), opacity("spr_swampsext_zz_hutdoor_2", 1)}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, hut), {"clk_opnhutdoorext"}}};
}

ZoneRows crevice() {
  return {.name = "creviceext",
          .steps = {
              use("pickext")
                  .plays("anm_creviceext_anm", "use")
                  .end({opacity("spr_swampsext_zz_crevice_4", 1), opacity("spr_swampsext_zz_crevice_3", 1),
                        opacity("spr_swampsext_zz_crevice_2", 1)})
                  .frees({"get_emblemcentaurext4", "get_puzzlepieceext1"}),
              get("emblemcentaurext4").partOf("emblemcentaurext").end({remove("spr_swampsext_zz_crevice_3")}),
              get("puzzlepieceext1").end({remove("spr_swampsext_zz_crevice_2")}),
          }};
}

// A picture of nine tiles on eleven places.
SlideRows tiles() {
  SlideRows lid{.name = "boxesext",
                .board = "obj_boxext_mmg",
                .piece = "spr_boxext_mmg_",
                .ways = {{1, 2},
                         {2, 3},
                         {3, 4},
                         {5, 6},
                         {6, 7},
                         {8, 9},
                         {9, 10},
                         {2, 5},
                         {3, 6},
                         {4, 7},
                         {5, 8},
                         {6, 9},
                         {7, 10},
                         {10, 11}},
                .start = {0, 5, 1, 2, 6, 7, 3, 4, 8, 9, 0},
                .solved = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 0},
                .kinds = {1, 2, 3, 4, 5, 6, 7, 8, 9},
                .turned = {1, 0, 0, 0, 2, 0, 1, 1, 0},
                .picture = "owl_at_night"};
  lid.places.push_back({-84, -168});
  for (int place = 0; place < 9; ++place) lid.places.push_back({84.0 * (place % 3 - 1), 84.0 * (place / 3 - 1)});
  lid.places.push_back({84, 168});
  return lid;
}

ZoneRows box(Game& game) {
  const Names both{"use_puzzlepieceext1", "use_puzzlepieceext2"};
  const std::string cover = "anm_boxext_cover", first = "anm_boxext_puzzlepieceext1",
                    second = "anm_boxext_puzzlepieceext2", picture = "spr_boxext_picture",
                    inRoom = "spr_swampsext_zz_box_";
  return {.name = "boxext",
          .steps =
              {
                  use("puzzlepieceext1")
                      .plays(first, "use1")
                      .sounds("aud_use_puzzlepiece1ext_swampsext")
                      .end({opacity(inRoom + "5", 1)})
                      .then(comesNear(game, "win_boxesext", both)),
                  use("puzzlepieceext2")
                      .plays(second, "use")
                      .sounds("aud_use_puzzlepiece2ext_swampsext")
                      .end({opacity(inRoom + "4", 1)})
                      .then(comesNear(game, "win_boxesext", both)),
                  win("boxesext")
                      .shows({reveal(picture)})
                      .takesAlong({first, second, picture})
                      .plays(cover, "open")
                      .sounds("aud_mmg_boxesext_win_swampsext")
                      .end({remove(first), remove(second), remove(picture), remove(inRoom + "8"), remove(inRoom + "4"),
                            remove(inRoom + "5"), remove(inRoom + "3"), opacity(inRoom + "7", 1),
                            opacity(inRoom + "6", 1), opacity(inRoom + "2", 1), opacity(inRoom + "1", 1)})
                      .frees({"get_fogglassesext", "get_ropeext"}),
                  get("fogglassesext").end({remove(inRoom + "1"), remove("spr_boxext_fogglassesext_shadow")}),
                  get("ropeext").end({remove(inRoom + "2")}),
              },
          .opens = {.PreOpen = comesNear(game, "win_boxesext", both)},
          .puzzle = {std::make_shared<NearPuzzle<SlidePuzzle>>(game, tiles()), both}};
}

RoomRows story(Game& game) {
  const std::string castle = "grm_swampsext_nearcastleext", fog = "anm_swampsext_fog";
  const Conversation rivod{
      .lines = {{}, {.gives = "messageext", .gesture = "give_cascet", .after = {"end", "static2"}}},
      .figure = "anm_swampsext_rivod"};
  return {
      .name = "swampsext",
      .exits = {"grm_swampsext_sacredsourceext", castle},
      .backdrop = "marsh",
      .ambience = "aud_swamps_env",
      .theme = "reserved/aud_track8_mus_env",
      .arrivals = {{"dlg_swampsext_edoraext1"}},
      .steps =
          {
              talk("swampsext_edoraext1", rivod)
                  .frees({"use_fogglassesext"})
                  .logic({enable("gzz_swampsext_boxext"), enable("gzz_swampsext_creviceext"),
                          enable("gzz_swampsext_hutdoorext"), enable("gzz_swampsext_understairsext")}),
              get("messageext"),
              use("fogglassesext")
                  .plays("anm_swampsext_use_glass", "use_glass")
                  .plays(fog, "use_glass1")
                  .end({remove("anm_swampsext_use_glass"), remove(fog), remove("pfx_swampsext_pm_smoke")})
                  .logic({openGate(castle)}),
          },
      .zones = {box(game), crevice(), hutDoor(game), underStairs()},
      .nearMisses =
          {
              {"gfx_hutdoorext_pliersext_zone", {"axeext"}},
              {"gfx_creviceext_pickext_zone", {"axeext", "pickshandleext"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_swampsext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
