// The forest. A wounded werewolf sits in the clearing, and his family in a cage with a lock of two rings. The way to
// freeing them leads through the kennel, whose door opens to a golden and a silver paw.
#include "game/core/game.h"
#include "game/puzzles/ring_puzzle.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "game/steps/toys.h"
#include "game/toolkit/anim.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::string kWolf = "obj_forest_wolf", kCaged = "anm_forest_anm_static_children",
                  kFamily = "anm_forest_anm_static_family", kBandaged = "anm_forest_anm_static_woolf3",
                  kFree = "obj_forest_free_family", kWaiting = "obj_forest_bandaged_werewolf";

class Forest : public Room {
 public:
  explicit Forest(Game& game) : Room(game, {.name = "forest"}) { rows = story(); }

  void MakeObjects() override {
    makeToys(game, name, {{.object = kCaged, .idle = "static"}});
    Room::MakeObjects();
  }

 private:
  RoomRows story();
  std::vector<Step> wolf();
  std::vector<Step> family();
  ZoneRows trap();
  ZoneRows tornThings();
  ZoneRows bush();
  ZoneRows wagon();
  ZoneRows hutDoor();
};

RoomRows Forest::story() {
  const std::string closed = "obj_forest_door", open = "spr_forest_zz_door_op";
  std::vector<Step> steps{
      click("kidszoom")
          .pauses(0.5)
          .looksAt(kCaged, 1.5)
          .sounds("aud_clk_kidszoom_forest")
          .frees({"dlg_forest_werewolf1"}),
      click("afterkenneldoor")
          .shows({reveal(open)})  // behind the closed one, which makes room for it
          .pauses(0.5)
          .takesAlong({closed})
          .pauses(0.5)
          .sounds("aud_rm_forest_open_door_after_mmg")
          .end({remove(closed), reveal(open)})
          .logic({openGate("grm_forest_kennel")}),
  };
  for (const std::vector<Step>& part : {wolf(), family()}) steps.insert(steps.end(), part.begin(), part.end());
  return {.name = "forest",
          .exits = {"grm_forest_silverlake", "gmg_forest_kenneldoor", "grm_forest_kennel", "grm_forest_nearmill"},
          .backdrop = "wood",
          .ambience = "aud_forest_env",
          .arrivals = {{"clk_kidszoom"}, {"clk_afterkenneldoor", {"win_kenneldoor"}}},
          .steps = std::move(steps),
          .zones = {trap(), tornThings(), bush(), wagon(), hutDoor()},
          .thoughts = {{kWaiting, "forest_bandaged_werewolf"}, {kFree, "forest_free_family"}},
          .nearMisses = {
              {"gfx_tornthings_wedge_zone", {"mallet"}},
              {"gfx_hutdoor_werewolfpaw2_zone", {"werewolfpaw1"}},
              {"gfx_hutdoor_werewolfpaw1_zone", {"werewolfpaw2"}},
              {"gzz_forest_hutdoor", {"mallet"}, "hutdoor_mallet"},
              {"gfx_hutdoor_werewolfpaw1_zone", {"mallet"}, "hutdoor_mallet"},
              {"gfx_hutdoor_werewolfpaw2_zone", {"mallet"}, "hutdoor_mallet"},
              {"gfx_trap_lockdetail_zone", {"mallet"}},
              {"gfx_forest_werewolfmedicine_zone", {"bandages", "lemon"}},
              {"gfx_wagon_scissors_zone", {"glasspart"}},
              {"inv_glasspart", {"bandages"}},
          }};
}

std::vector<Step> Forest::wolf() {
  const std::string care = "anm_forest_use", wounded = "anm_forest_anm_static_woolf1",
                    treated = "anm_forest_anm_static_woolf2";
  const Conversation asks{
      .lines = {{}, {.gives = "werewolfpaw1", .gesture = "gives_a_pow", .after = {"returns_hand_wounds"}}},
      .figure = kWolf};
  const Conversation thanks{
      .lines = {{.gives = "cipherbox", .gesture = "gives_a_cipher", .after = {"returns_hand_bandages"}}},
      .figure = kWolf};
  return {
      talk("forest_werewolf1", asks)
          .frees({"use_werewolfmedicine"})
          .logic({enable("gzz_forest_trap"), enable("gzz_forest_wagon"), enable("gzz_forest_bush"),
                  enable("gzz_forest_tornthings"), enable("gzz_forest_hutdoor")}),
      get("werewolfpaw1"),
      use("werewolfmedicine")
          .plays(care, "use_medicine")
          .end({stand(care, "use_bandages", 0), remove(wounded), opacity(treated, 1)})
          .frees({"use_bandages"}),
      use("bandages")
          .inChain()
          .plays(care, "use_bandages")
          .end({remove(care), remove(treated), opacity(kBandaged, 1)})
          .frees({"dlg_forest_werewolf2"})
          .leadsTo("dlg_forest_werewolf2"),
      talk("forest_werewolf2", thanks).endsChain({"use_bandages", "get_cipherbox"}).end({input(kWaiting)}),
      get("cipherbox"),
  };
}

// From the open lock to the open road it is all one scene, so it is remembered as one.
std::vector<Step> Forest::family() {
  const Conversation free{.lines = {{.gives = "werewolfkey",
                                     .gesture = "gives_a_key",
                                     .after = {"returns_hand_bandages", "static_bandage"}},
                                    {}},
                          .figure = kFamily};
  return {
      click("familyanim")
          .inChain()
          .moves([this](const Action& end) {
            game.anim->Light(kCaged, false, 1, 1);
            game.anim->Light(kBandaged, false, 1, 1);  // he comes again among his family
            game.anim->Light(kFamily, true, 1, 1);
            end();
          })
          .pauses(2)
          .sounds("aud_rm_forest_open_trap_loc")
          .end({remove(kCaged), remove(kBandaged), remove("spr_forest_cell_door4"), remove(kWaiting),
                opacity(kFamily, 1)})
          .frees({"dlg_forest_werewolf3"})
          .leadsTo("dlg_forest_werewolf3"),
      talk("forest_werewolf3", free).inChain().frees({"clk_werewolfanim"}).leadsTo("clk_werewolfanim"),
      get("werewolfkey"),
      click("werewolfanim")
          .endsChain({"win_exemption", "clk_familyanim", "get_werewolfkey", "dlg_forest_werewolf3"})
          .pauses(0.5)  // until the talk has made room for it
          .plays("anm_forest_anm_broken_cell", "broken_cell")
          .sounds("aud_rm_forest_trap_off")
          .end({input(kFree)})
          .logic({openGate("grm_forest_nearmill")}),
  };
}

ZoneRows Forest::trap() {
  const RingRows lock{.name = "exemption",
                      .board = "spr_trap_rings",
                      .piece = "spr_trap_",
                      .signs = {"moon", "paw_print", "leaf", "star", "bone", "flame", "feather", "tree"},
                      .outer = {2, 8, 7, 6, 3, 1, 4, 5},
                      .forth = "obj_trap_but1",
                      .back = "obj_trap_but2"};
  Effects missing;
  for (const char* sign : {"3", "4", "5", "6"}) missing.push_back(reveal(lock.piece + sign));
  missing.push_back(reveal("spr_forest_cell_door2"));
  return {.name = "trap",
          .steps =
              {
                  use("lockdetail")
                      .shows(missing)
                      .plays("anm_trap_anm", "insert")
                      .touched("anm_trap_anm", "locked")
                      .touchSounds("aud_xx_zz_trap_mmg")
                      .end(missing),
                  win("exemption")
                      .inChain()
                      .plays("anm_trap_anm", "win")
                      .sounds("aud_zz_trap_open_trap_after_mmg")
                      .end({remove("spr_forest_cell_door2"), reveal("spr_forest_cell_door4"), hide("gzz_forest_trap")})
                      .frees({"clk_familyanim"})
                      .leadsTo("clk_familyanim"),
              },
          .puzzle = {std::make_shared<RingPuzzle>(game, lock), {"use_lockdetail"}}};
}

ZoneRows Forest::tornThings() {
  const std::string boot = "anm_tornthings_anm_boot", amulet = "anm_tornthings_anm_amulet";
  return {.name = "tornthings",
          .steps = {
              get("smallbag").opensScene().end({remove("spr_tornthings_trash_moss"), remove("spr_forest_zz_torn_bag")}),
              click("shoelaces")
                  .plays(boot, "click_string")
                  .sounds("aud_zz_tornthings_off_rope_boots")
                  .end({remove("spr_forest_zz_torn_lace"), reveal("spr_forest_zz_torn_lace_tr")})
                  .frees({"get_shoelaces"}),
              get("shoelaces").end({remove("spr_forest_zz_torn_lace_tr")}),
              get("rivet2").partOf("rivet").end({remove("spr_forest_zz_torn_am")}),
              use("wedge")
                  .plays(amulet, "use_clin")
                  .end({reveal("spr_forest_zz_torn_wedge"), stand(amulet, "use_hammer1", 0)})
                  .frees({"use_mallet_tornthings"}),
              use("mallet_tornthings")
                  .plays(amulet, "use_hammer1")
                  .sounds("aud_use_mallet_forest")
                  .end({remove("spr_forest_zz_torn_wedge"), remove("spr_forest_zz_torn_wedge_tr1"),
                        run([this] { game.stage["spr_forest_zz_torn_lace_am"].angle = -1.36; })})
                  .frees({"get_werewolfpaw2"}),
              get("werewolfpaw2").end({remove("spr_forest_zz_torn_lace_am")}),
          }};
}

ZoneRows Forest::bush() {
  const std::string water = "anm_bush_anm_clasp";
  return {.name = "bush",
          .steps = {
              use("shoelaces")
                  .plays("anm_bush_anm_bush", "cord")
                  .end({remove("spr_forest_zz_bush"), reveal("spr_forest_zz_bush_tr"), reveal("spr_forest_zz_door_ax"),
                        reveal("spr_forest_zz_bush_am")})
                  .frees({"get_mallet", "get_lockdetail1", "clk_clasp"}),
              get("mallet").end({remove("spr_forest_zz_door_ax")}),
              get("lockdetail1").partOf("lockdetail").end({remove("spr_forest_zz_bush_am")}),
              click("clasp")
                  .plays(water, "clasp_1")
                  .sounds("aud_zz_bush_click_drop_water")
                  .end({stand(water, "water_hol", 0), remove("spr_forest_zz_bush_am1")})
                  .frees({"use_magnet"}),
              use("magnet").plays(water, "clasp_2").frees({"get_clasp"}).leadsTo("get_clasp"),
              get("clasp"),
          }};
}

ZoneRows Forest::wagon() {
  const std::string box = "anm_wagon_anm";
  return {
      .name = "wagon",
      .steps = {
          use("scissors")
              .plays(box, "use_scissors")
              .end({stand(box, "idle_box", 0), remove("spr_forest_zz_wag_cloth"), reveal("spr_forest_zz_wag_dragon"),
                    reveal("spr_forest_zz_wag_part")})
              .frees({"get_statuettedragon", "get_lockdetail3", "use_chestkey"}),
          get("statuettedragon").end({remove("spr_forest_zz_wag_dragon")}),
          get("lockdetail3").partOf("lockdetail").end({remove("spr_forest_zz_wag_part")}),
          use("chestkey")
              .plays(box, "use_key")
              .sounds("aud_zz_wagon_insert_key_box")
              .end({stand(box, "use_key1", 0), reveal("spr_forest_zz_wag_key")})
              .frees({"clk_chestkey"}),
          click("chestkey")
              .plays(box, "use_key1")
              .sounds("aud_zz_wagon_click_box")
              .end({reveal("spr_forest_zz_wag_cup"), remove("spr_forest_zz_wag_cupcl"), remove("spr_forest_zz_wag_key"),
                    reveal("spr_forest_zz_wag_key_op"), reveal("spr_forest_zz_wag_lamp")})
              .frees({"get_dustylantern"}),
          get("dustylantern").opensScene().end({remove("spr_forest_zz_wag_lamp")}),
      }};
}

// The second paw, whichever it is, sets the door in motion.
ZoneRows Forest::hutDoor() {
  const std::string paws = "anm_hutdoor_anm_paws", door = "gmg_forest_kenneldoor";
  const Names both{"use_werewolfpaw1", "use_werewolfpaw2"};
  const auto paw = [&](const std::string& number, const std::string& metal) {
    return use("werewolfpaw" + number)
        .plays(paws, "use_paw_" + metal)
        .playsLast({both[number == "1"]}, paws, "switch", "aud_zz_hutdoor_mmg_begins")
        .sounds("aud_zz_hutdoor_insert_claw_mmg")
        .begin({reveal("spr_hutdoor_paw_" + metal)})
        .end({reveal("spr_forest_zz_door_am" + number), when(both, reveal("spr_forest_zz_door_plates"))})
        .logic({when(both, enable(door))})
        .then([this, both, door] {
          if (game.progress->CheckRequirements(both)) game.gates->Gate_MDown(door);
        });
  };
  return {.name = "hutdoor", .steps = {paw("1", "gold"), paw("2", "silver")}};
}

}  // namespace

std::unique_ptr<Module> rm_forest(Game& game) { return std::make_unique<Forest>(game); }

}  // namespace game
