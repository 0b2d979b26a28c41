// The docks, and the keeper who has locked himself out of his lighthouse: the door opens to whoever completes the tiled
// chart on it. Later the tower sends the player back here for what lies behind the bees and the beaver.
#include "game/core/game.h"
#include "game/puzzles/zone_hunt.h"
#include "game/services/sounds.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInWagon{
    hooks({-200, -170}, {200, -170}, 72,
          {"lantern", "rope", "net", "basket", "chain", "straw_hat", "sausages", "glass_float", "dried_herbs"}),
    shelf({-285, -34}, {-40, -34}, 84), shelf({10, 36}, {290, 36}, 84), heap({-270, 110}, {270, 110}, 70, 90)};

const std::string kBees = "aud_bees_env_docks", kKeeper = "anm_docksext_anm_man_statick",
                  kBeaver = "anm_docksext_anm_beaver_statick";

ZoneRows dray(Game& game) {
  const ZoneHuntRows wagon{.name = "drayminihoext",
                           .reward = "honeyext",
                           .things = {{"aaa", "anchor"},
                                      {"bbb", "compass"},
                                      {"ccc", "fish"},
                                      {"ddd", "lantern"},
                                      {"eee", "crab"},
                                      {"fff", "pearl"}},
                           .clutter = {"crate", "barrel", "rope", "basket", "net", "bucket", "bottle", "tin", "bread",
                                       "bundle", "chain", "jug", "flour_sack", "lobster_pot", "hay_bale", "buoy",
                                       "milk_can", "straw_hat"},
                           .surfaces = kInWagon,
                           .zone = "drayext"};
  const std::string door = "anm_drayext_anm_ho", inRoom = "spr_docksext_zz_drayext_";
  // The search hides the jack.
  const Effect opens = when({"get_jackext", "use_lemonext"}, frees("clk_drayextdoorext"));
  return {.name = "drayext",
          .steps =
              {
                  get("jackext").end({remove("spr_drayext_jack_sh"), remove(inRoom + "tr")}).logic({opens}),
                  use("lemonext")
                      .plays(door, "use_lemon")
                      .end({stand(door, "click_open", 0), remove("spr_docksext_latch_rusty"),
                            reveal("spr_docksext_latch_tr")})
                      .logic({opens}),
                  click("drayextdoorext")
                      .plays(door, "click_open")
                      .sounds("aud_touch_latch_docks")
                      .end({remove(inRoom + "close"), reveal(inRoom + "ho_start"), reveal(inRoom + "open")}),
                  win("drayminihoext").end({remove(inRoom + "ho_start"), reveal(inRoom + "ho_end")}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, wagon), {"clk_drayextdoorext"}}};
}

ZoneRows fence(Game& game) {
  const std::string bees = "anm_fenceext_bee", umbrella = "spr_fenceext_umbrella",  // the wheel falls into it
      inRoom = "spr_docksext_zz_fenceext_";
  return {.name = "fenceext",
          .steps = {
              use("honeyext")
                  .shows({run([&game] { game.sounds->SoundEnvAdd(kBees, false); })})
                  .plays(bees, "use_barrel")
                  .end({loop(bees, "statick_barrel"), reveal("spr_docksext_zz_fenceext"),
                        remove("anm_docksext_anm_statick_bee")})
                  .frees({"get_tileext2", "use_umbrellaext"}),
              get("tileext2").partOf("tileext").end({remove("spr_fenceext_tile_shad"), remove(inRoom + "tile")}),
              use("umbrellaext")
                  .shows({reveal(umbrella)})
                  .plays("anm_fenceext_use_umbrella", "use_umbrella")
                  .end({reveal(umbrella), remove(inRoom + "wheel"), reveal(inRoom + "umbrella")})
                  .frees({"get_mechanismext2"})
                  .leadsTo("get_mechanismext2"),
              get("mechanismext2").partOf("mechanismext"),
          }};
}

// The jack lifts the old pier out of the water. A beaver lives on the beam below, and won't leave.
ZoneRows reeds() {
  const std::string pier = "anm_reedsext_anm_click", beaver = "anm_reedsext_anm_static_b",
                    inRoom = "spr_docksext_zz_reedsext_", sunken = "spr_docksext_sunken_pier";
  return {.name = "reedsext",
          .steps = {
              click("beforejackext")
                  .plays(pier, "click")
                  .sounds("aud_touch_plant_docks")
                  .end({stand(pier, "use_jack", 0), remove(inRoom + "1"), reveal(sunken)})
                  .frees({"use_jackext"}),
              use("jackext")
                  .shows({hide(pier)})
                  .video("vid_reedsext_pier")
                  .end({reveal(pier), stand(pier, "use_jack"), loop(beaver, "static_b"), reveal(inRoom + "3"),
                        reveal(inRoom + "4"), reveal(kBeaver), remove(sunken), reveal(inRoom + "2"),
                        reveal(inRoom + "tile")})
                  .logic({reveal(beaver), reveal("spr_reedsext_trinketbootext2"), reveal("spr_reedsext_redbuttonext")})
                  .frees({"get_tileext3", "use_hornext"}),
              get("tileext3").partOf("tileext").end({remove(inRoom + "tile")}),
              use("hornext")
                  .plays(beaver, "use_horn1")
                  .takesAlong({beaver})
                  .video("vid_reedsext_beaver")
                  .end({remove(beaver), remove(kBeaver)})
                  .frees({"get_trinketbootext2", "get_redbuttonext"}),
              get("trinketbootext2").end({remove(inRoom + "3")}),
              get("redbuttonext").end({remove(inRoom + "4")}),
          }};
}

RoomRows story(Game& game) {
  const std::string tower = "grm_docksext_lighthousetowerext";
  const Conversation keeper{
      .lines = {{}, {.gives = "tileext1", .gesture = "hand_ce", .after = {"hand1_ce", "static_ce"}}},
      .figure = kKeeper};
  return {
      .name = "docksext",
      .exits = {"grm_docksext_sacredsourceext", "gmg_docksext_lighthousemgext", tower},
      .backdrop = "dark_docks",
      .ambience = "aud_docks_env",
      .theme = "reserved/aud_track6_mus_env",
      .arrivals = {{"dlg_docksext_lighthousekeeperext1"}, {"clk_afterlighthousemgext", {"win_lighthousemgext"}}},
      .steps =
          {
              talk("docksext_lighthousekeeperext1", keeper),
              get("tileext1").partOf("tileext"),
              click("afterlighthousemgext")
                  .shows({hide(kKeeper)})
                  .video("vid_docksext_keeper")
                  .sounds("aud_open_lighthouse_door_docksext")
                  .end({remove(kKeeper), stand("anm_docksext_anm_open_door", "open_door")}),
          },
      .zones = {reeds(), fence(game), dray(game)},
      .consequences = {{{"win_lighthousemgext"}, {openGate(tower)}, true},
                       {{"win_reflectorext"}, {reveal("anm_docksext_anm_staticka_light"), hide("obj_docksext_ships")}}},
      .sounds = {{kBees, "zz_fenceext", {}, {"use_honeyext"}}},
      .thoughts = {{"spr_fenceext_tile_shad", "early_umbrellaext"}},
      .nearMisses =
          {
              {"gfx_fenceext_honeyext_zone", {"lemonext"}},
              {"gfx_fenceext_umbrellaext_zone", {"rulerext"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_docksext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
