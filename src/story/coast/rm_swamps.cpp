// The swamps. A fire bars the way to the castle, and only an amulet of two halves puts it out: one is in a leather bag,
// the other with a squirrel that wants to be fed.
#include "game/core/game.h"
#include "game/steps/room.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::string kAsks = "vid_squirrel_vid_squirrel_asks_42", kEatsApple = "vid_squirrel_vid_squirrel_eat_apple_40",
                  kEatsNut = "vid_squirrel_vid_squirrel_eat_nut_40";

ZoneRows fireGate() {
  const auto last = [] { return when({"get_leatherbag", "get_firetorch"}, frees("use_magicamulet")); };
  return {.name = "firegate",
          .steps = {
              get("leatherbag").opensScene().logic({last()}),
              use("torch")
                  .shows({reveal("spr_firegate_firetorch")})
                  .plays("anm_firegate_use_firestick", "use_firestick")
                  .frees({"get_firetorch"})
                  .leadsTo("get_firetorch"),
              get("firetorch").logic({last()}),
          }};
}

ZoneRows hut() {
  const std::string door = "anm_hut_door";
  return {.name = "hut",
          .steps = {
              get("scopenet"),
              get("stick").opensScene(),
              use("windowhandle")
                  .plays(door, "open")
                  .sounds("aud_zz_hut_use_handle")
                  .end({opacity("spr_swamps_windowhandl", 1)})
                  .frees({"clk_windowhandle"}),
              click("windowhandle")
                  .plays(door, "open_click")
                  .sounds("aud_zz_hut_open_handle")
                  .end({opacity("spr_swamps_windowhandle", 1), remove("spr_swamps_windowhandl")})
                  .frees({"get_opener", "use_solventsponge"}),
              get("opener"),
              use("solventsponge")
                  .plays(door, "sponge_use")
                  .end({opacity("spr_swamps_clean_box", 1), remove("spr_swamps_windowhandle")})
                  .frees({"get_dragonheart"}),
              get("dragonheart"),
          }};
}

ZoneRows tree(Game& game) {
  const std::string marmot = "anm_tree_use_marmot", bark = "anm_tree_use_shovel", hollow = "anm_tree_use_firetorch";
  return {.name = "tree",
          .steps = {
              use("scopenet")
                  .shows({reveal("spr_tree_apple")})
                  .plays(marmot, "use_marmot")
                  .frees({"get_apple"})
                  .leadsTo("get_apple"),
              get("apple"),
              use("shovel_tree")
                  .shows({reveal("spr_tree_resin")})
                  .plays(bark, "use_shovel")
                  .sounds("aud_use_shovel_swamps")
                  .end({remove(bark)})
                  .frees({"get_resin"})
                  .leadsTo("get_resin"),
              get("resin"),
              use("firetorch_tree")
                  .plays(hollow, "use_firetorch")
                  .sounds("aud_use_firetorch_swamps")
                  .end({remove("spr_swamps_zz_tree_cobwebs")})
                  .frees({"get_turntable"}),
              get("turntable").then([&game] {
                if (game.platform.config.onDevice()) game.platform.device.ask("rating");
              }),
          }};
}

ZoneRows squirrel() {
  // It has lain on something, and leaves it to whoever feeds it.
  const auto fed = [](const std::string& food, const std::string& eats, const std::string& kept) {
    return use(food)
        .takesAlong({kept})
        .video(eats)
        .touched(kAsks, "")
        .touchSounds("aud_touch_squirrel_swamps")
        .end({remove(kept)});
  };
  return {.name = "squirrel",
          .steps = {
              fed("apple", kEatsApple, "spr_squirrel_tuft").frees({"get_oakum", "use_nuts"}),
              get("oakum"),
              fed("nuts", kEatsNut, "spr_squirrel_something_golden").frees({"get_magicamulet2"}),
              get("magicamulet2").partOf("magicamulet"),
          }};
}

RoomRows story(Game& game) {
  const std::string room = "rm_swamps", fed = "obj_swamps_fed_squirrel";
  return {.name = "swamps",
          .exits = {"grm_swamps_lighthouse", "grm_swamps_nearcastle"},
          .backdrop = "marsh",
          .ambience = "aud_swamps_env",
          .theme = "reserved/aud_danger_moment2_mus",
          .arrivals = {{"clk_villainonhorse"}},
          .steps =
              {
                  click("villainonhorse")
                      .film({"vid_swamps_dem_on_horse_268", "aud_vid_dem_on_horse_268", "aud_swamps_dem_on_horse_voc"}),
                  use("magicamulet")
                      .film({"vid_swamps_vid_use_amulet_162", "aud_vid_use_amulet_162_mus"})
                      .end({remove("spr_swamps_gate"), opacity("spr_swamps_open_gate", 1)})
                      .logic({openGate("grm_swamps_nearcastle")}),
              },
          .zones = {squirrel(), tree(game), hut(), fireGate()},
          .consequences = {{{"get_magicamulet2"}, {input(fed)}}},
          .videos =
              {
                  {.clips = {"vid_swamps_firegate_fire"},
                   .place = room,
                   .from = {"clk_villainonhorse"},
                   .until = {"use_magicamulet"}},
                  {.clips = {"vid_swamps_squirrel_48"},
                   .place = room,
                   .from = {"clk_villainonhorse"},
                   .until = {"use_nuts"}},
                  {.clips = {"vid_swamps_fed_squirrel"}, .place = room, .from = {"use_nuts"}},
                  {.clips = {"vid_squirrel_vid_squirrel_static_48"},
                   .place = "zz_squirrel",
                   .until = {"use_nuts"},
                   .reactions = {kAsks, kEatsApple, kEatsNut}},
                  {.clips = {"vid_squirrel_fed"}, .place = "zz_squirrel", .from = {"use_nuts"}},
              },
          .sounds = {{"aud_rm_swamps_fire_env", room, {}, {"use_magicamulet"}},
                     {"aud_zz_firegate_env", "zz_firegate"},
                     {"aud_zz_squirrel_env", "zz_squirrel"}},
          .thoughts = {{fed, "swamps_fed_squirrel"}, {"obj_firegate_fire", "firegate_fire"}},
          .nearMisses = {
              {"gfx_hut_windowhandle_zone", {"turntable"}},
              {"gfx_hut_solventsponge_zone", {"sponge", "firetorch"}},
              {"gfx_squirrel_apple_zone", {"scopenet"}},
              {"gfx_swamps_magicamulet_zone", {"sponge"}},
              {"gfx_firegate_torch_zone", {"oakum", "resin"}},
              {"gfx_firegate_torch_zone", {"sponge"}, "inv_sponge_on_gfx_swamps_magicamulet_zone"},
          }};
}

}  // namespace

std::unique_ptr<Module> rm_swamps(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
