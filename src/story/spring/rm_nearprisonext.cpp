// The ground before the prison. A nestling has fallen out of its nest into the ditch; whoever brings it back to its
// mother is given the first star.
#include "game/core/game.h"
#include "game/puzzles/memory_puzzle.h"
#include "game/puzzles/near_puzzle.h"
#include "game/puzzles/zone_hunt.h"
#include "game/services/sounds.h"
#include "game/steps/room.h"
#include "game/steps/toys.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kEagle = "anm_eagleext_static_eagle", kCries = "aud_eagle_zz_env_nearprisonext";

const std::vector<Toy> kPlants{{"anm_nearprisonext_click_1", "click_1", "aud_touch_branch_nearprison"},
                               {"anm_nearprisonext_click_2", "click_2", "aud_touch_plant_nearprison"}},
    kLadybird{{"anm_windowjailext_anm_click", "click", "aud_touch_ladybug_nearprisonext"}};

ZoneRows carriage(Game& game) {
  const ZoneHuntRows luggage{.name = "carriageminihoext",
                             .reward = "amuletjailerext",
                             .things = {{"aaa", "handcuffs"},
                                        {"bbb", "whistle"},
                                        {"ccc", "hat"},
                                        {"ddd", "pipe"},
                                        {"eee", "watch"},
                                        {"fff", "badge"}},
                             .clutter = {"crate", "rope", "lantern", "boot", "bottle", "bread", "bucket", "pillow",
                                         "tin", "chain", "newspaper", "cup", "bedroll", "lunch_box", "thermos", "belt",
                                         "wallet", "stool"},
                             .pictures = true,
                             .zone = "carriageext"};
  const std::string board = "anm_carriageext_anm_spatulaext", horse = "anm_carriageext_anm_horse";
  const Effect horsePlace = when({"get_wrenchext", "get_prisonsymbolext1"}, frees("use_horsefigureext"));
  return {.name = "carriageext",
          .steps =
              {
                  get("wrenchext").logic({horsePlace}),
                  get("prisonsymbolext1").partOf("prisonsymbolext").logic({horsePlace}),
                  use("badgeext").plays(board, "use_plate").frees({"get_spatulaext"}),
                  get("spatulaext"),
                  use("horsefigureext")
                      .plays(horse, "use_horse")
                      .end({remove("spr_nearprisonext_cover_cl"), opacity("spr_nearprisonext_cover_open", 1)}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, luggage), {"use_horsefigureext"}}};
}

ZoneRows eagle(Game& game) {
  const std::string inRoom = "anm_nearprisonext_static_eagle", resin = "anm_eagleext_idle_spatula";
  return {.name = "eagleext",
          .steps = {
              get("bagjailerext").opensScene().frees({"use_spatulaext"}),
              use("spatulaext")
                  .plays(resin, "use_spatula")
                  .end({remove("spr_nearprisonext_resin"), reveal("spr_nearprisonext_scraped")})
                  .frees({"get_prisonsymbolext2"}),
              get("prisonsymbolext2").partOf("prisonsymbolext"),
              use("nestlingext")
                  .shows({run([&game] { game.sounds->SoundEnvAdd(kCries, false); })})
                  .plays(kEagle, "use_bird")
                  .end({loop(kEagle, "static_bird"), loop(inRoom, "static_bird")})
                  .frees({"clk_anmkindnessext1"})
                  .leadsTo("clk_anmkindnessext1"),
          }};
}

ZoneRows window(Game& game) {
  const MemoryRows symbols{.name = "symbolsext",
                           .board = "obj_windowjailext_mmg",
                           .piece = "spr_windowjailext_mmg_button_",
                           .cube = "anm_windowjailext_cube_",
                           .signs = {"moon", "star", "flame", "leaf", "paw_print", "fish", "key", "feather", "shell",
                                     "bell", "crown", "snake"},
                           .levels = {{4, 3, 2.5}, {8, 4, 3.5}, {12, 5, 5}}};
  const std::string bars = "anm_windowjailext_anm_use_adjustablewrench", door = "anm_windowjailext_anm_use_symbol";
  return {.name = "windowjailext",
          .steps =
              {
                  use("wrenchext")
                      .plays(bars, "use_adjustablewrench")
                      .end({remove(bars), remove("spr_nearprisonext_iron")})
                      .frees({"get_horsefigureext"}),
                  get("horsefigureext").frees({"use_prisonsymbolext"}),
                  use("prisonsymbolext")
                      .plays(door, "use_symbol")
                      .end({opacity("spr_nearprisonext_prisonsymbol_3", 1)})
                      .then(comesNear(game, "win_symbolsext")),
                  win("symbolsext")
                      .plays(door, "open_door")
                      .sounds("aud_mmg_symbolsext_win_nearprisonext")
                      .end({remove("spr_nearprisonext_prisonsymbol_3"), remove("spr_nearprisonext_cover")})
                      .frees({"get_emblemcentaurext2", "get_netext"}),
                  get("emblemcentaurext2").partOf("emblemcentaurext"),
                  get("netext").makesUpFor("get_emblemcentaurext2"),  // the region closes behind her
              },
          .opens = {.PreOpen = comesNear(game, "win_symbolsext", {"use_prisonsymbolext"})},
          .puzzle = {std::make_shared<NearPuzzle<MemoryPuzzle>>(game, symbols), {"use_prisonsymbolext"}}};
}

ZoneRows ditch() {
  const std::string bird = "anm_ditchext_anm";
  return {.name = "ditchext",
          .steps = {
              use("longnetext")
                  .plays(bird, "use_butterflynet")
                  .end({opacity("spr_ditchext_nestlingext_tr", 0), remove(bird),
                        remove("spr_nearprisonext_zz_ditch_nestling")})
                  .frees({"get_nestlingext"}),
              get("nestlingext"),
          }};
}

RoomRows story(Game& game) {
  return {
      .name = "nearprisonext",
      .exits = {"grm_nearprisonext_sacredsourceext"},
      .backdrop = "prison",
      .ambience = "aud_nearprison_env",
      .arrivals = {{"clk_nestlingzoomext"}},
      .steps =
          {
              click("nestlingzoomext").film({"vid_nearprisonext_vid_zoom_to_bird_109", "aud_vid_zoom_to_bird_109"}),
              use("axeext_nearprisonext")
                  .plays("anm_nearprisonext_az", "az")
                  .sounds("aud_use_axeext_nearprisonext")
                  .frees({"get_longstickext"}),
              get("longstickext"),
              click("anmkindnessext1")
                  .film({"vid_nearprisonext_vid_nearprison_star", "aud_vid_nearprison_star"})
                  .frees({"get_starvirtueext1"}),
              get("starvirtueext1").logic({shines(game, "starvirtueext1")}),
          },
      .zones = {carriage(game), eagle(game), window(game), ditch()},
      .videos = {{.clips = {"vid_nearprisonext_vid_star_statics"},
                  .place = "rm_nearprisonext",
                  .from = {"clk_anmkindnessext1"},
                  .until = {"get_starvirtueext1"}}},
      .sounds = {{kCries, "zz_eagleext", {}, {"use_nestlingext"}},
                 {"aud_young_eagle_zz_env_nearprisonext", "zz_ditchext"}},
      .nearMisses =
          {
              {"gfx_ditchext_longnetext_zone", {"longstickext", "netext"}},
              {"inv_longstickext", {"netext"}, "stick_and_net"},
              {"inv_netext", {"longstickext"}, "stick_and_net"},
              {"gfx_windowjailext_wrenchext_zone", {"axeext"}},
              {"gfx_eagleext_spatulaext_zone", {"axeext"}},
          },
  };
}

class NearPrisonExt : public Room {
 public:
  explicit NearPrisonExt(Game& game) : Room(game, story(game)) {}

  void MakeObjects() override {
    Room::MakeObjects();
    makeToys(game, name, kPlants);
    makeToys(game, "zz_windowjailext", kLadybird);
  }
  void Init() override {
    Room::Init();
    bindToys(game, kPlants);
    bindToys(game, kLadybird);
  }
};

}  // namespace

std::unique_ptr<Module> rm_nearprisonext(Game& game) { return std::make_unique<NearPrisonExt>(game); }

}  // namespace game
