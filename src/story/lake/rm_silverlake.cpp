// The silver lake, where the third chapter begins. Its water is poisoned; whoever brews the antidote wins the mermaid
// for a friend, and with her flute and a mended saw clears the way into the forest.
#include "game/puzzles/zone_hunt.h"
#include "game/steps/room.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInShack{
    hooks({-280, -185}, {280, -185}, 74,
          {"net", "rope", "chain", "basket", "seaweed", "glass_float", "lifebuoy", "long_net", "lantern"}),
    shelf({-290, 10}, {290, 10}, 82), heap({-270, 110}, {270, 110}, 70, 90)};

// The poison makes the mermaid ill. Cured, she waves until she dives.
const std::string kWater = "anm_silverlake_water", kWaiting = "obj_silverlake_mermaid_antidote",
                  kIll = "anm_silverlake_static_mermaid", kCured = "vid_silverlake_mermaid";

ZoneRows boat() {
  return {.name = "boat",
          .steps = {
              get("brokensaw").opensScene().end({remove("spr_silverlake_saw")}).frees({"get_lizardsquama"}),
              get("lizardsquama").end({remove("spr_silverlake_scale")}),
              get("pot"),
              use("antidote")
                  .plays("anm_boat_anm", "use")
                  .takesAlong({"spr_silverlake_fog1", "spr_silverlake_fog2"})
                  .thenInRoom(kWater, "intoxicated")
                  .plays(kIll, "cured")
                  .sounds("aud_zz_boat_off_liquid_water")
                  .end({remove("anm_boat_anm_smoke"), loop(kWater, "static_water"), remove(kWaiting),
                        remove("spr_silverlake_fog1"), remove("spr_silverlake_fog2"), remove("spr_boat_fog"),
                        remove("spr_bonfire_fog"), remove("obj_maple_fog")})
                  .logic({remove(kIll)})
                  .frees({"dlg_silverlake_mermaid2"})
                  .leadsTo("dlg_silverlake_mermaid2"),
          }};
}

ZoneRows bonfire() {
  const std::string fire = "anm_bonfire_use_sticks";
  return {
      .name = "bonfire",
      .steps = {
          get("closedflusk").opensScene(),
          use("sticks").plays(fire, "use_sticks").end({opacity("spr_silverlake_sticks", 1)}).frees({"use_coldbroth"}),
          use("coldbroth")
              .plays(fire, "use_boiler")
              .end({opacity("spr_silverlake_coldbroth", 1), remove("spr_bonfire_bottle"),
                    remove("spr_silverlake_bottle"), reveal("spr_silverlake_antidote")})
              .frees({"get_antidote"}),
          get("antidote").plays(fire, "click").sounds("aud_zz_bonfire_take_fire").end({stand(fire, "use_boiler", 0)}),
      }};
}

ZoneRows shack(Game& game) {
  const ZoneHuntRows hunt{.name = "shack",
                          .reward = "wedge",
                          .things = {{"aaa", "anchor"},
                                     {"bbb", "fish"},
                                     {"ccc", "starfish"},
                                     {"ddd", "pearl", 1, {"eee"}},
                                     {"eee", "shell"},
                                     {"fff", "boot"}},
                          .clutter = {"net", "rope", "bucket", "barrel", "tin", "basket", "crate", "bottle", "oil",
                                      "strip", "ladder", "chain", "lobster_pot", "buoy", "driftwood", "glass_float",
                                      "lifebuoy", "thermos", "coral"},
                          .surfaces = kInShack};
  ZoneRows zone{.name = "shack", .puzzle = {std::make_shared<ZoneHunt>(game, hunt), {"use_mallet_shack"}}};
  for (const char* stick : {"sticks1", "sticks2", "sticks3"}) zone.steps.push_back(get(stick).partOf("sticks"));
  zone.steps.push_back(get("corkscrew"));
  zone.steps.push_back(use("mallet_shack")
                           .plays("anm_shack_shack", "glass")
                           .sounds("aud_use_mallet_silverlake")
                           .end({remove("spr_silverlake_full_glass1"), opacity("spr_silverlake_full_glass2", 1)}));
  return zone;
}

ZoneRows maple() {
  return {.name = "maple",
          .steps = {
              use("pollenflask")
                  .plays("anm_maple_anm_juse", "juse")
                  .end({reveal("spr_silverlake_tap"), remove("anm_silverlake_static_juse")})
                  .frees({"get_maplejuice"}),
              get("maplejuice"),
              use("flute")
                  .plays("anm_maple_anm_snake", "snake")
                  .end({opacity("spr_silverlake_sleep", 1), remove("anm_silverlake_static_snake"),
                        reveal("spr_silverlake_sawblade"), reveal("spr_silverlake_rivet1")})
                  .frees({"get_sawblade", "get_rivet1"}),
              get("sawblade"),
              get("rivet1").partOf("rivet"),
          }};
}

RoomRows story(Game& game) {
  const std::string dives = "vid_silverlake_mermaid_end", forest = "grm_silverlake_forest";
  const Conversation asks{
      .lines = {{}, {}, {.gives = "antidoterecipe", .gesture = "give_recept", .after = {"hand", "static"}}},
      .figure = kIll};
  const Conversation thanks{.lines = {{.gives = "mermaidkey", .gesture = "give_crystal", .after = {"hand"}},
                                      {.gives = "flute", .gesture = "give_flute", .after = {"hand", "static"}}},
                            .figure = kCured};
  const Names unmixed{"pot", "maplejuice", "lizardsquama"};
  return {
      .name = "silverlake",
      .exits = {"grm_silverlake_nearcastle", forest},
      .backdrop = "lake",
      .ambience = "aud_silverlake_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .arrivals = {{"clk_outro2"}, {"clk_mermaidend", {"dlg_silverlake_mermaid2"}}},
      .steps =
          {
              click("outro2")
                  .film({"vid_silverlake_outro_2", "aud_vid_outro2lvl", "aud_str_silverlake_outro_2_voc"})
                  .frees({"dlg_silverlake_mermaid1"}),
              talk("silverlake_mermaid1", asks)
                  .frees({"use_lariat", "use_saw"})
                  .end({input(kWaiting)})
                  .logic({enable("gzz_silverlake_maple"), enable("gzz_silverlake_shack"),
                          enable("gzz_silverlake_bonfire"), reveal("spr_maple_maplejuice")}),
              get("antidoterecipe").opensScene(),
              use("lariat")
                  .plays("anm_silverlake_boat", "az_boat")
                  .end({loop("anm_silverlake_boat", "static_boat")})
                  .logic({enable("gzz_silverlake_boat")}),
              talk("silverlake_mermaid2", thanks).leadsTo("clk_mermaidend"),
              get("mermaidkey"),
              get("flute"),
              click("mermaidend").video(dives).sounds("aud_rm_silverlake_hand"),
              use("saw").plays("anm_silverlake_log", "az_log").looksAt(forest, 0.3).logic({openGate(forest)}),
          },
      .zones = {boat(), bonfire(), shack(game), maple()},
      .videos = {{.clips = {kCured},
                  .place = "rm_silverlake",
                  .from = {"use_antidote"},
                  .until = {"clk_mermaidend"},
                  .reactions = {dives}}},
      .sounds = {{"aud_zz_bonfire_env", "zz_bonfire"},
                 {"aud_zz_maple_env", "zz_maple", {}, {"use_flute"}},
                 {"aud_zz_boat_env", "zz_boat"}},
      .thoughts = {{kWaiting, "silverlake_mermaid_antidote"}},
      .nearMisses =
          {
              {"gzz_silverlake_bonfire", unmixed, "bonfire_recipe"},
              {"anm_bonfire_use_sticks", unmixed, "bonfire_recipe"},
              {"gfx_boat_antidote_zone", unmixed, "bonfire_recipe"},
              {kWaiting, unmixed, "bonfire_recipe"},
              {"gfx_boat_antidote_zone", {"coldbroth"}},
              {kWaiting, {"coldbroth"}, "inv_coldbroth_on_gfx_boat_antidote_zone"},
              {"gfx_maple_pollenflask_zone", {"pot"}, "need_pollenflask"},
              {"gfx_silverlake_saw_zone", {"sawblade"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_silverlake(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
