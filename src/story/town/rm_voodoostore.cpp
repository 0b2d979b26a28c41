// The voodoo store. The jellyfish behind the counter knows the dragons' medicine, and three of its four ingredients
// are hidden in here; she gives the last one to whoever mends her magic sphere.
#include "game/core/game.h"
#include "game/puzzles/fit_puzzle.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "story/town/modules.h"
#include "story/town/small_talk.h"

namespace game {

namespace {

const std::string kJellyfish = "anm_voodoostore_anm_jellyfish_static";

// The middle of the sphere has broken out in six pieces, which lie around its foot.
FitRows sphere() {
  FitRows rows{.name = "magicsphere",
               .board = "obj_magicsphere_win_magicsphere_zoom",
               .piece = "spr_magicsphere_part_",
               .solved = {1, 2, 3, 4, 5, 6},
               .placeSize = {62, 62},
               .picture = "sphere",
               .pictureSize = {240, 240}};
  const std::vector<Point> homes{{140, 125}, {-140, 125}, {-105, 188}, {208, 178}, {-208, 178}, {105, 188}};
  for (int piece = 0; piece < std::ssize(homes); ++piece) {
    rows.places.push_back({62.0 * (piece % 3 - 1), 62 * (piece / 3 - 0.5)});
    rows.pieces.push_back({.home = homes[piece], .drawing = "", .size = {62, 62}, .only = piece + 1});
  }
  return rows;
}

// The plants stand in the right order once their labels do.
SwapRows labels() {
  return {.name = "voodooplants",
          .board = "obj_vodooplants_win_voodooplantshelf_zoom",
          .piece = "spr_voodooplants_label_",
          .places = {{-191, -78}, {-118, -78}, {-28, -78}, {92, -78}, {169, -78}},
          .start = {4, 1, 5, 3, 2},
          .solved = {1, 2, 3, 4, 5},
          .kinds = {1, 2, 3, 4, 5},
          .drawings = {"seedling_one", "sprout_two", "bud_three", "flower_four", "flytrap_five"},
          .size = {78, 130},
          .hinted = true};
}

class VoodooStore : public Room {
 public:
  explicit VoodooStore(Game& game) : Room(game, {.name = "voodoostore"}) { rows = story(); }

  void MakeObjects() override;

 private:
  RoomRows story();
  ZoneRows ladiesTable();
  ZoneRows apothecary();
  ZoneRows magicSphere();
  ZoneRows plants();
};

RoomRows VoodooStore::story() {
  const auto hands = [](const std::string& voice, const std::string& item) {
    return Line{.voice = voice, .gives = item, .gesture = "give_" + item, .after = {"end", "static"}};
  };
  return {
      .name = "voodoostore",
      .exits = {"grm_voodoostore_street", "gho_voodoostore_plants"},
      .backdrop = "shop",
      .ambience = "aud_mg_voodoostore_env",
      .steps =
          {
              talk("voodoostore_jellyfish1",
                   {.lines = {{.voice = "aud_jellyfish_1_voc"}, hands("aud_jellyfish_2_voc", "prescription")},
                    .figure = kJellyfish})
                  .begin({remove("obj_voodoostore_jellyfish")})
                  .end({input(kJellyfish)})
                  .logic({enable("gzz_voodoostore_ladiestable"), enable("gzz_voodoostore_apothecary"),
                          enable("gzz_voodoostore_voodooplants"), enable("gzz_voodoostore_magicsphere")}),
              get("prescription").opensScene(),
              click("magicsphere")
                  .film({"vid_magicsphere_vid_magic_sphere", "aud_magic_sphere", "aud_magic_sphere_voc"})
                  .frees({"dlg_voodoostore_jellyfish2"})
                  .leadsTo("dlg_voodoostore_jellyfish2"),
              talk("voodoostore_jellyfish2", {.lines = {{.voice = "aud_jellyfish_3_voc"},
                                                        {.voice = "aud_jellyfish_4_voc"},
                                                        hands("aud_jellyfish_5_voc", "fernleaves")},
                                              .figure = kJellyfish}),
              get("fernleaves"),
          },
      .zones = {ladiesTable(), apothecary(), magicSphere(), plants()},
      .sounds = {{"aud_ants_voodoostore_env", "zz_voodooplants", {}, {"get_insecticide"}}},
      .nearMisses =
          {
              {"anm_voodoostore_anm_jellyfish_static", {"shard"}, "jellyfish_shard"},
              {"anm_voodoostore_anm_jellyfish_static",
               {"mandrakeroot", "fernleaves", "lavender", "unicorntears"},
               "jellyfish_mixes"},
              {"gfx_apothecary_shtapik_zone", {"hammer", "tweezers"}, "need_shtapik"},
              {"gfx_ladiestable_jellyfishring_zone", {"hammer", "tweezers"}, "need_jellyfishring"},
          },
  };
}

// A box that wants its satyr back, and a casket that wants a ring.
ZoneRows VoodooStore::ladiesTable() {
  const std::string box = "anm_ladiestable_anm_box", casket = "anm_ladiestable_anm_ring";
  return {
      .name = "ladiestable",
      .steps = {
          get("mandrakeroot").end({remove("spr_ladiestable_mandrake_sh"), remove("spr_voodoostore_zz_ladie_grass")}),
          use("figuresatyr")
              .plays(box, "use_satyr")
              .touched(box, "idle_box")
              .touchSounds("aud_touch_medium_door")
              .end({stand(box, "click_satyr", 0), reveal("spr_voodoostore_zz_ladie_am_1")})
              .frees({"clk_ladiestable1"}),
          click("ladiestable1")
              .plays(box, "click_satyr")
              .sounds("aud_touch_figuresatyr_voodoostore")
              .end({reveal("spr_ladiestable_label_sh"), reveal("spr_ladiestable_tweezers_sh"),
                    remove("spr_voodoostore_zz_ladie_case_cl"), remove("spr_voodoostore_zz_ladie_am_1"),
                    reveal("spr_voodoostore_zz_ladie_case_op")})
              .frees({"get_label", "get_tweezers"}),
          get("label").end({remove("spr_voodoostore_zz_ladie_am")}),
          get("tweezers").end({remove("spr_voodoostore_zz_ladie_sc")}),
          use("jellyfishring")
              .plays(casket, "use_ring")
              .touched(casket, "idle_casket")
              .touchSounds("aud_touch_small_wood")
              .end({stand(casket, "click_ring", 0), reveal("spr_voodoostore_zz_ladie_cup_tr")})
              .frees({"clk_ladiestable2"}),
          click("ladiestable2")
              .plays(casket, "click_ring")
              .sounds("aud_clk_ladiestable_voodoostore")
              .end({remove("spr_voodoostore_zz_ladie_cup_cl"), reveal("spr_voodoostore_zz_ladie_cup_op")})
              .frees({"get_shard3"}),
          get("shard3").partOf("shard"),
      }};
}

// The handle of the cabinet breaks off, so its door has to be levered open. The greenhouse lies behind it.
ZoneRows VoodooStore::apothecary() {
  const std::string cabinet = "anm_apothecary_anm";
  return {.name = "apothecary",
          .steps = {
              get("voodoobag").opensScene().end({remove("spr_voodoostore_zz_apo_bag")}),
              click("apothecary")
                  .plays(cabinet, "broke_handle")
                  .end({stand(cabinet, "idle", 0), remove("spr_voodoostore_zz_apo_castle")})
                  .frees({"use_shtapik"}),
              use("shtapik")
                  .plays(cabinet, "use_shtapik")
                  .touched(cabinet, "idle")
                  .touchSounds("aud_touch_small_door")
                  .end({remove("spr_voodoostore_zz_apo_door"), reveal("spr_voodoostore_zz_apo_door_op")})
                  .logic({enable("gho_voodoostore_plants")}),
          }};
}

ZoneRows VoodooStore::magicSphere() {
  const FitRows pieces = sphere();
  const std::string ball = "anm_magicsphere_anm_ball", glowing = "anm_voodoostore_anm_ball",
                    splinter = "spr_voodoostore_zz_magic_splin";
  return {.name = "magicsphere",
          .steps =
              {
                  get("insecticide").end({remove("spr_voodoostore_zz_magic_insec")}),
                  use("shard")
                      .plays("anm_magicsphere_anm_part", "use_part")
                      .touched(ball, "idle")
                      .touchSounds("aud_touch_broken_sphere_wood")
                      .end({remove("anm_magicsphere_anm_part"), input(pieces.board), reveal(pieces.board),
                            reveal(splinter + "_1")}),
                  win(pieces.name)
                      .uncovers(pieces.board)
                      .plays(ball, "end")
                      .end({remove(pieces.board), remove(splinter), remove(splinter + "_1"), reveal(glowing),
                            loop(glowing, "light_magicball")})
                      .frees({"clk_magicsphere"})
                      .leadsTo("clk_magicsphere"),
              },
          .puzzle = {std::make_shared<FitPuzzle>(game, pieces), {"use_shard"}}};
}

// Ants have the shelf. Once they are gone, a branch can be pushed aside, and the plants want their labels in order.
ZoneRows VoodooStore::plants() {
  const SwapRows shelf = labels();
  const std::string plants = "anm_voodooplants_anm", tears = "spr_voodooplants_unicorntears",
                    inRoom = "spr_voodoostore_zz_vood_tr", spray = "vid_voodooplants_spray";
  return {.name = "voodooplants",
          .steps =
              {
                  use("insecticide")
                      .video(spray)
                      .takesAlong({spray})
                      .plays(plants, "use_needinsecticide1")
                      .end({stand(plants, "click_plants", 0)})
                      .frees({"clk_voodooplants"}),
                  click("voodooplants")
                      .plays(plants, "click_plants")
                      .sounds("aud_touch_branch_voodoostore")
                      .end({stand(plants, "idle_label", 0), remove("spr_voodoostore_zz_vood_branch")})
                      .frees({"get_shard2", "use_label"}),
                  get("shard2").partOf("shard"),
                  use("label")
                      .makesUpFor("get_shard2")
                      .plays(plants, "use_label")
                      .touched(plants, "idle_label")
                      .touchSounds("aud_touch_labels_voodoostore")
                      .end({stand(plants, "end", 0)}),
                  win(shelf.name)
                      .at(shelf.board)
                      .plays(plants, "open_secretdoor")
                      .end({reveal(tears + "_sh"), reveal(inRoom), reveal("spr_voodoostore_sorted")})
                      .frees({"get_unicorntears"}),
                  get("unicorntears").end({remove(inRoom)}),
              },
          .notes = {{.closed = "spr_voodooplants_note_tr",
                     .opened = "spr_voodooplants_note",
                     .caption = "voodooplants_note"}},
          .puzzle = {std::make_shared<SwapPuzzle>(game, shelf), {"use_label"}}};
}

// She can't leave her store, but she knows where everything in it has got to.
void VoodooStore::MakeObjects() {
  Room::MakeObjects();
  chats(game, kJellyfish, "jellyfish", [this] {
    const Progress& progress = *game.progress;
    const Names shards{"get_shard1", "get_shard2", "get_shard3", "get_shard4"};
    return !progress.CheckRequirements(shards)           ? "jellyfish_sphere"
           : !progress.IsEventDone("win_magicsphere")    ? "jellyfish_shards"
           : !progress.IsEventDone("win_plants")         ? "jellyfish_lavender"
           : !progress.IsEventDone("get_dragonmedicine") ? "jellyfish_medicine"
                                                         : "jellyfish_dragon";
  });
}

}  // namespace

std::unique_ptr<Module> rm_voodoostore(Game& game) { return std::make_unique<VoodooStore>(game); }

}  // namespace game
