// The way to the mill. Its bridge is broken, its watcher has left his things behind, and whoever holds both the dagger
// and the shield is met here by the dragon.
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/place_hooks.h"
#include "game/steps/room.h"
#include "game/steps/steps.h"
#include "game/steps/toys.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const Names kArms{"get_magicdagger", "get_magicshield"};
const std::vector<Toy> kButterflies{{.object = "anm_nearmill_anm_butterfly", .idle = "butterfly"},
                                    {.object = "anm_overseerthings_anm_butterfly",
                                     .sequence = "click_butterfly",
                                     .sound = "aud_zz_overseerthings_click_off_butterfly",
                                     .leaves = true}};

class NearMill : public Room {
 public:
  explicit NearMill(Game& game) : Room(game, {.name = "nearmill"}) { rows = story(); }

  void MakeObjects() override {
    Room::MakeObjects();
    makeToys(game, name, {kButterflies.front()});
    makeToys(game, "zz_overseerthings", {kButterflies.back()});
  }

  void Init() override {
    Room::Init();
    bindToys(game, kButterflies);
    game.hooks->ZRMeventAdd("CloseAfter", "inv_complex_councilcascet", [this] { callDragon(); });
  }

 private:
  RoomRows story();
  ZoneRows watcher();

  // The last of the two may come out of the casket, wherever the heroine stands.
  void callDragon() {
    const Progress& progress = *game.progress;
    if (!progress.IsEventDone("get_magicdagger") || progress.IsEventDone("clk_arrivedragon")) return;
    if (!progress.IsEventDone("get_magicshield")) game.captions->ShowBbtAfter("get_magicdagger_alone");
    else if (game.rooms->GetCurrentRoom() == name) game.steps->perform("clk_arrivedragon");
    else game.captions->ShowBbtAfter("get_magicdagger_get_magicshield");
  }
};

RoomRows NearMill::story() {
  const std::string dragon = "vid_nearmill_vid_drago_static_60", bridge = "gmg_nearmill_bridgerepair",
                    cave = "gho_nearmill_caveho", mill = "grm_nearmill_mill", tower = "grm_nearmill_neartower",
                    chain = "anm_bridge_anm_chain";
  return {
      .name = "nearmill",
      .exits = {"grm_nearmill_forest", cave, bridge, mill, tower},
      .backdrop = "mill",
      .ambience = "aud_nearmill_env",
      .arrivals = {{"clk_arrivedragon", kArms}, {"clk_bridge_first", {"win_bridgerepair"}}},
      .steps =
          {
              use("lantern").plays("anm_nearmill_anm_use_lamp", "use_lamp").logic({enable(cave)}),
              click("bridge_first")
                  .plays("anm_nearmill_anm_bridge", "bridge")
                  .sounds("aud_rm_nearmill_open_bridge")
                  .logic({openGate(mill)}),
              click("arrivedragon")
                  .shows({reveal("vid_nearmill_vid_dragon_come")})
                  .video("vid_nearmill_vid_dragon_come")
                  .end({opacity(dragon, 1)})
                  .frees({"dlg_nearmill_dragon4"}),
              talk("nearmill_dragon4", {.lines = {{}, {}}, .figure = dragon}).frees({"clk_flydragon2"}),
              // Whoever has flown needs no instructions any more, so no hint leads back to them.
              click("flydragon2")
                  .film({"vid_nearmill_vid_flight_2", "aud_vid_flight_2", "", "", 0})
                  .endsChain({"clk_instruct_paper"})
                  .logic({openGate(tower)})
                  .then([this] { game.navigation->GotoRoom("rm_neartower"); }),
          },
      .zones =
          {
              watcher(),
              {.name = "bridge",
               .steps =
                   {
                       get("watchershawl").end({remove("spr_nearmill_zz_brid_shw")}),
                       use("cargo")
                           .plays(chain, "use_cargo")
                           .end({opacity("spr_nearmill_zz_brid_tr", 1), stand("anm_nearmill_anm_bridge", "lowered")})
                           .logic({enable(bridge)})
                           .then([this, bridge] { game.gates->Gate_MDown(bridge); }),
                   }},
              {.name = "breakage",
               .steps =
                   {
                       get("spoon").end({remove("spr_nearmill_zz_break_spoon")}),
                       use("fishingrod_breakage")
                           .plays("anm_breakage_anm", "use_fishing_rod")
                           .sounds("aud_use_fishingrod_nearmill")
                           .frees({"get_mechanismpart2"}),
                       get("mechanismpart2").partOf("mechanismpart").end({remove("spr_nearmill_zz_break_detail")}),
                   }},
          },
      .videos = {{.clips = {dragon}, .place = name, .from = {"clk_arrivedragon"}}},
      .sounds = {{"aud_zz_breakage_env", "zz_breakage"}},
      .nearMisses =
          {
              {"gfx_overseerthings_millemblem_zone", {"chestkey"}},
              {"gfx_breakage_fishingrod_breakage_zone", {"spoon"}},
          },
  };
}

ZoneRows NearMill::watcher() {
  const std::string chest = "anm_overseerthings_anm_idle_chestkey", scroll = "spr_overseerthings_scroll";
  return {.name = "overseerthings",
          .steps =
              {
                  get("chestkey").end({remove("spr_nearmill_zz_over_key")}),
                  get("mechanismpart1").partOf("mechanismpart").end({remove("spr_nearmill_zz_over_detail")}),
                  use("spoon")
                      .plays("anm_overseerthings_anm_ground", "use_spoon_2")
                      .end({remove("spr_nearmill_zz_over_earth")})
                      .frees({"get_cargo"}),
                  get("cargo").end({remove("spr_nearmill_zz_over_bob")}),
                  use("millemblem")
                      .plays(chest, "use_amulet")
                      .plays(chest, "click_cover")
                      .end({opacity("spr_nearmill_zz_over_cup_op", 1), opacity("spr_nearmill_zz_over_am", 1),
                            opacity("spr_nearmill_zz_over_scroll", 1), remove("spr_nearmill_zz_over_cup")})
                      .logic({reveal(scroll), input(scroll), reveal("spr_overseerthings_demonmark1")})
                      .frees({"clk_demonplanstory"}),
                  click("demonplanstory")
                      .shows({unfolds(game, scroll)})
                      .recalls({"nearmill_vid_flashback", {"aud_vid_flashback_1", "aud_vid_flashback_2"}})
                      .end({remove(scroll), remove("spr_nearmill_zz_over_scroll")})
                      .frees({"get_demonmark1"})
                      .then([this] { game.gates->Gate_MDown("gzz_nearmill_overseerthings"); }),
                  get("demonmark1").end({remove("spr_nearmill_zz_over_am")}),
              },
          .notes = {{.closed = scroll, .opened = scroll + "_opn", .holds = false}}};
}

}  // namespace

std::unique_ptr<Module> rm_nearmill(Game& game) { return std::make_unique<NearMill>(game); }

}  // namespace game
