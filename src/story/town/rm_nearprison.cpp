// The yard before the prison, where the dragon sets the heroine down. The way in is known only from a plan that the
// patrol keeps in a book, and that wants two badges.
#include "game/core/game.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/steps/room.h"
#include "story/town/modules.h"

namespace game {

namespace {

// What the jailer has taken from his prisoners.
ZoneHuntRows belongings() {
  return {.name = "chestjailer",
          .reward = "looseoverall",
          .things = {{"aaa", "watch"},
                     {"bbb", "spectacles"},
                     {"ccc", "comb"},
                     {"ddd", "harp"},
                     {"eee", "horseshoe"},
                     {"fff", "medallion"}},
          .clutter = {"chain", "boot", "tin", "rope", "candle", "bottle", "book", "cup", "hat", "sock", "bone",
                      "wallet", "scarf", "mittens", "tie", "thermos", "belt", "die", "card"}};
}

class NearPrison : public Room {
 public:
  explicit NearPrison(Game& game) : Room(game, {.name = "nearprison"}) { rows = story(); }

 private:
  RoomRows story();
  ZoneRows entrance();
  ZoneRows chest();
  ZoneRows statue();
  ZoneRows wagon();
  ZoneRows hydrant();
};

RoomRows NearPrison::story() {
  const std::vector<ZoneRows> zones{entrance(), chest(), statue(), this->wagon(), hydrant()};
  Effects open;
  for (const ZoneRows& zone : zones) open.push_back(enable("gzz_nearprison_" + zone.name));
  return {
      .name = "nearprison",
      .exits = {"gmg_nearprison_prisonentrancemg", "grm_nearprison_prisoncell", "gho_nearprison_patrol"},
      .backdrop = "prison",
      .ambience = "aud_nearprison_env",
      .arrivals = {{"clk_dragonawey"}},
      .steps = {click("dragonawey").video("vid_nearprison_dragon_flyaway_56").sounds("aud_dragon_flyaway").logic(open)},
      .zones = zones,
      .consequences = {{{"win_prisonentrancemg"}, {openGate("grm_nearprison_prisoncell")}, true}},
      .sounds = {{"aud_door_zz_nearprison_env", "zz_prisonentrance", {}, {"use_prisonmap"}},
                 {"aud_hydrant_zz_nearprison_env", "zz_firehydrant", {}, {"get_valve"}}},
      .nearMisses =
          {
              {"gfx_patrolwagon_weights_zone", {"sawformetal"}, "need_weights"},
              {"gfx_chestjailer_figurineguard_zone",
               {"sawformetal", "weights", "keyprisontumb", "sharpening"},
               "need_figurineguard"},
              {"gfx_prisonentrance_prisonmap_zone", {"sawformetal"}, "need_prisonmap"},
              {"anm_statueofjustice_anm", {"weights"}, "justice_weights"},
              {"spr_nearprison_statue", {"weights"}, "justice_weights"},
              {"gfx_firehydrant_firoil_zone", {"sponge"}, "sponge_in_water"},
              {"gfx_firehydrant_firoil_zone", {"sawformetal"}, "need_firoil"},
          },
  };
}

ZoneRows NearPrison::entrance() {
  const std::string way = "gmg_nearprison_prisonentrancemg";
  return {.name = "prisonentrance",
          .steps = {
              get("sawformetal").end({remove("spr_nearprison_zz_prisonentrance_sawformetal")}).frees({"use_prisonmap"}),
              use("prisonmap").plays("anm_prisonentrance_use_map", "use_map").logic({enable(way)}).then([this, way] {
                game.gates->Gate_MDown(way);
              }),
          }};
}

// It opens to the figurine of a guard, which a prisoner has hidden in the cell.
ZoneRows NearPrison::chest() {
  const std::string chest = "anm_chestjailer_chest", inRoom = "spr_nearprison_zz_chestjailer_";
  return {
      .name = "chestjailer",
      .steps =
          {
              get("scalesofthemis").end({remove(inRoom + "scalesofthemis")}),
              use("figurineguard").plays(chest, "use").end({opacity(inRoom + "figure", 1)}).frees({"clk_chestjailer"}),
              click("chestjailer")
                  .plays(chest, "use2")
                  .end({opacity(inRoom + "open", 1), reveal(inRoom + "overalls"), remove(inRoom + "close")}),
              win("chestjailer").end({remove(inRoom + "overalls")}),
          },
      .puzzle = {std::make_shared<ZoneHunt>(game, belongings()), {"clk_chestjailer"}}};
}

ZoneRows NearPrison::statue() {
  const std::string inRoom = "spr_nearprison_zz_statueofjustice_";
  return {.name = "statueofjustice",
          .steps = {
              get("handy").opensScene().end({remove(inRoom + "handy")}),
              use("scalesofthemis")
                  .plays("anm_statueofjustice_anm", "open")
                  .end({opacity(inRoom + "scalesofthemis", 1), remove(inRoom + "cap")})
                  .frees({"get_cipher", "get_weights"}),
              get("cipher").end({remove(inRoom + "cipher")}),
              get("weights").end({remove(inRoom + "weights")}),
          }};
}

ZoneRows NearPrison::wagon() {
  const std::string wagon = "anm_patrolwagon_anm", inRoom = "spr_nearprison_zz_patrolwagon_";
  return {.name = "patrolwagon",
          .steps = {
              get("wheel1").partOf("wheel").end({remove(inRoom + "wheel1")}).frees({"use_weights"}),
              use("weights").plays(wagon, "use_1").end({remove(inRoom + "glass_off")}).frees({"clk_patrolwagon"}),
              click("patrolwagon")
                  .plays(wagon, "use_2")
                  .end({opacity(inRoom + "open", 1)})
                  .logic({enable("gho_nearprison_patrol")}),
          }};
}

ZoneRows NearPrison::hydrant() {
  const std::string hydrant = "anm_firehydrant_anm", inRoom = "spr_nearprison_zz_firehydrant_";
  return {.name = "firehydrant",
          .steps = {
              get("wheel2").partOf("wheel").end({remove(inRoom + "wheel2"), remove("spr_firehydrant_wheel2shad")}),
              use("sawformetal")
                  .plays(hydrant, "use_saw")
                  .end({stand(hydrant, "idle_needoil", 0), remove(inRoom + "lattice")})
                  .frees({"get_patrolbadge2", "use_firoil"}),
              get("patrolbadge2").end({remove("spr_firehydrant_badgeshad"), remove(inRoom + "patrolbadge2")}),
              use("firoil").plays(hydrant, "use_oil").end({stand(hydrant, "get_valve", 0)}).frees({"get_valve"}),
              get("valve")
                  .plays(hydrant, "get_valve")
                  .sounds("aud_touch_valve_nearprison2")
                  .end({remove(inRoom + "valve")}),
          }};
}

}  // namespace

std::unique_ptr<Module> rm_nearprison(Game& game) { return std::make_unique<NearPrison>(game); }

}  // namespace game
