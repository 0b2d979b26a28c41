// The voodoo store, kept by a jellyfish. It knows the ritual that opens the way to the underworld, and its store holds
// all that the ritual asks for, somewhere.
#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/puzzles/near_puzzle.h"
#include "game/puzzles/slide_puzzle.h"
#include "game/rules/hidden_objects.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kInRoom = "spr_voodoostoreext_zz_", kJellyfish = "anm_voodoostoreext_anm_static_pers",
                  kOpenCupboard = "spr_voodoostoreext_ho_cup_op";

// Two rings and the middle. Four of the stones have to lie on the places with their sign, in whatever order, and the
// middle has to be free.
SlideRows lid() {
  constexpr int middle = 17;
  SlideRows casket{.name = "casketext",
                   .board = "obj_nearwindowext_mmg",
                   .piece = "spr_nearwindowext_mmg_",
                   .start = {2, 3, 0, 11, 4, 14, 6, 8, 1, 10, 9, 12, 5, 15, 7, 16, 13},
                   .kinds = std::vector<int>(middle - 1, 2),
                   .drawings = {"skull_stone", "polished_stone"},
                   .grounds = {"hollow_in_the_lid", "ruby_hollow", "hollow_in_the_lid"},
                   .size = {56, 56}};
  for (int place = 1; place < middle; ++place) {
    const bool outer = place <= 8;
    const double turn = (place - 1) % 8 * std::numbers::pi / 4, radius = outer ? 190 : 105;
    casket.places.push_back({radius * std::sin(turn), -radius * std::cos(turn)});
    casket.solved.push_back(place);
    if (outer) casket.ways.push_back({place, place % 8 + 1});
    casket.ways.push_back({place, outer ? place + 8 : middle});
  }
  casket.places.push_back({0, 0});
  casket.solved.push_back(0);
  for (const int target : {1, 7, 11, 13}) casket.kinds[target - 1] = 1;
  return casket;
}

ZoneRows nearWindow(Game& game) {
  const std::string box = "anm_nearwindowext_use_boxcode";
  return {
      .name = "nearwindowext",
      .steps =
          {
              get("tweezersext").end({remove("spr_nearwindowext_tweezersext_tr"), remove(kInRoom + "nearw_nippers")}),
              use("boxcodeext")
                  .plays(box, "use_boxcode")
                  .end({opacity(kInRoom + "nearw_paper", 1)})
                  .then(comesNear(game, "win_casketext")),
              win("casketext")
                  .plays(box, "open_box")
                  .sounds("aud_open_casket_voodoostoreext")
                  .end({remove(kInRoom + "nearw_paper"), opacity(kInRoom + "nearw_op_cup", 1),
                        remove(kInRoom + "nearw_cup_cl")})
                  .frees({"get_clawext2"}),
              get("clawext2").end({remove(kInRoom + "nearw_ring")}),
              use("doorhandleext")
                  .plays("anm_nearwindowext_use_doorhandle", "use_doorhandle")
                  .end({opacity("spr_voodoostoreext_ho_op", 1), opacity("spr_voodoostoreext_ho_cup_cl", 1)})
                  .logic({enable("gho_voodoostoreext_underwindowext")}),
          },
      .opens = {.PreOpen = comesNear(game, "win_casketext", {"use_boxcodeext"})},
      .puzzle = {std::make_shared<NearPuzzle<SlidePuzzle>>(game, lid()), {"use_boxcodeext"}}};
}

ZoneRows baskets() {
  const std::string rabbit = "anm_basketsext_anm_nippers", amulet = "anm_basketsext_anm_ear",
                    lid = "anm_basketsext_anm_click_ear";
  return {.name = "basketsext",
          .steps = {
              get("developerinkext").end({remove("spr_basketsext_sh_developerinkext"), remove(kInRoom + "bask_ink")}),
              use("tweezersext")
                  .plays(rabbit, "nippers")
                  .end({remove(kInRoom + "bask_rab")})
                  .frees({"get_underworldstoneext"}),
              get("underworldstoneext")
                  .end({remove("spr_basketsext_sh_underworldstoneext"), remove(kInRoom + "bask_stone")}),
              use("amuletkolosext")
                  .plays(amulet, "ear")
                  .end({stand(lid, "click_ear", 0), opacity(kInRoom + "bask_am", 1)})
                  .frees({"clk_amuletkolosext"}),
              click("amuletkolosext")
                  .takesAlong({amulet})
                  .plays(lid, "click_ear")
                  .sounds("aud_touch_amuletkolosext_voodoostoreext")
                  .end({remove(amulet), remove(kInRoom + "bask_am"), remove(kInRoom + "bask_cl"),
                        reveal(kInRoom + "bask_op")})
                  .frees({"get_coinext", "get_hammerext"}),
              get("coinext").end({remove("spr_basketsext_sh_coinext"), remove(kInRoom + "bask_coin")}),
              get("hammerext").end({remove("spr_basketsext_click_sh_hammerext"), remove(kInRoom + "bask_ham")}),
          }};
}

ZoneRows candles() {
  return {.name = "candlesext",
          .steps = {
              get("clawext1").end({remove(kInRoom + "candl_ring")}),
              use("developerinkext")
                  .plays("anm_candlesext_anm_use_boxcodeext", "use_boxcodeext")
                  .end({remove(kInRoom + "candl_paper"), opacity(kInRoom + "candl_paper1", 1)})
                  .frees({"get_boxcodeext"}),
              get("boxcodeext").end({remove(kInRoom + "candl_paper1")}),
              use("spoonext")
                  .plays("anm_candlesext_anm_use_spoon", "use_spoon")
                  .end({remove(kInRoom + "candl_wax")})
                  .frees({"get_amuletkolosext"}),
              get("amuletkolosext").end({remove(kInRoom + "candl_am")}),
          }};
}

// A magic sphere held by two claws, and a coin box with something in it.
ZoneRows magicCorner() {
  const std::string ring = "anm_magiccornerext_anm_idle_ring", slot = "anm_magiccornerext_anm_use_coin",
                    sphere = "anm_magiccornerext_anm_statick_sphere", held = "anm_magiccornerext_anm_use_";
  const Names claws{"use_clawext1", "use_clawext2"};
  // Each goes to the side that has the other's number.
  const auto claw = [&](const std::string& number, const std::string& side, const std::string& shown) {
    return use("clawext" + number)
        .plays(held + side, "use_" + side)
        .sounds("aud_use_claw" + number + "ext_voodoostoreext")
        .touched(ring, "idle_ring")
        .touchSounds("aud_touch_magic_sphere_voodoostoreext")
        .end({opacity(kInRoom + shown, 1)})
        .logic({when(claws, frees("clk_clawext"))});
  };
  return {
      .name = "magiccornerext",
      .steps = {
          get("spoonext").end({remove(kInRoom + "magic_spoon")}),
          claw("1", "2", "magic_ring2"),
          claw("2", "1", "magic_ring"),
          click("clawext")
              .takesAlong({held + "1", held + "2"})
              .plays(ring, "click")
              .sounds("aud_touch_magic_sphere_2_voodoostoreext")
              .end({remove(held + "1"), remove(held + "2"), remove("spr_voodoostoreext_ring"),
                    remove(kInRoom + "magic_ring"), remove(kInRoom + "magic_ring2"), reveal(kInRoom + "magic_open")})
              .frees({"get_magicsphereext"}),
          get("magicsphereext").end({remove(sphere), remove(kInRoom + "magic_ball")}),
          use("coinext")
              .plays(slot, "use_coin1")
              .end({remove(kInRoom + "magic_bolts")})
              .frees({"get_doorhandleext"})
              .leadsTo("get_doorhandleext"),
          get("doorhandleext").end({remove(kInRoom + "magic_handl")}),
      }};
}

RoomRows story(Game& game) {
  const std::string underworld = "grm_voodoostoreext_underworldext", portal = "vid_voodoostoreext_vid_portal_loop_48",
                    opening = "vid_voodoostoreext_vid_portal_open_116", scroll = "anm_voodoostoreext_anm_static_pers1";
  const Conversation jellyfish{
      .lines = {{}, {.gives = "ritualext", .gesture = "give_fernleaves", .after = {"end", "static"}}},
      .figure = kJellyfish};
  const Names claws{"clawext1", "clawext2"};
  return {
      .name = "voodoostoreext",
      .exits = {"grm_voodoostoreext_sacredsourceext", "gho_voodoostoreext_underwindowext", underworld},
      .backdrop = "shop",
      .ambience = "aud_voodoostore_env",
      .steps =
          {
              talk("voodoostoreext_jellyfishext1", jellyfish)
                  .frees({"use_spellscrollext"})
                  .logic({enable("gzz_voodoostoreext_magiccornerext"), enable("gzz_voodoostoreext_candlesext"),
                          enable("gzz_voodoostoreext_nearwindowext"), enable("gzz_voodoostoreext_basketsext")}),
              get("ritualext").opensScene(),
              use("spellscrollext")
                  .begin({opacity(scroll, 1)})
                  .plays(scroll, "static_pers1")
                  .plays(kJellyfish, "static_pers3", "aud_jellyfish_magic_voodoostoreext")
                  .takesAlong({scroll})
                  .video(opening, "aud_clk_portalext_voodoostoreext")
                  .end({remove(scroll), loop(kJellyfish, "static_pers")})
                  .frees({"clk_portalext"})
                  .leadsTo("clk_portalext"),
              click("portalext").sounds("").logic({openGate(underworld)}),
          },
      .zones = {magicCorner(), candles(), baskets(), nearWindow(game)},
      .consequences = {{{"win_underwindowext"}, {opacity(kOpenCupboard, 1)}}},
      .videos =
          {{.clips = {portal}, .place = "rm_voodoostoreext", .from = {"use_spellscrollext"}, .reactions = {opening}}},
      .sounds = {{"aud_underworld_portal_env", "rm_voodoostoreext", {"clk_portalext"}}},
      .nearMisses =
          {
              {"gfx_voodoostoreext_spellscrollext_zone", {"phoenixfeatherext", "underworldstoneext", "magicsphereext"}},
              {"anm_voodoostoreext_anm_static_pers", {"spellscrollext"}, "jellyfishext_circle"},
              {"gfx_magiccornerext_clawext2_zone", {"clawext1"}},
              {"gfx_magiccornerext_clawext1_zone", {"clawext2"}},
              {"gfx_candlesext_spoonext_zone", claws, "claw_in_the_wax"},
              {"gfx_candlesext_spoonext_zone", {"tweezersext"}},
              {"gfx_basketsext_tweezersext_zone", claws, "claw_in_the_rabbit"},
              {"gfx_nearwindowext_doorhandleext_zone", {"hammerext"}, "hammer_in_the_store"},
              {"gfx_nearwindowext_boxcodeext_zone", {"hammerext"}, "hammer_in_the_store"},
              {"gfx_magiccornerext_coinext_zone", {"hammerext"}, "hammer_in_the_store"},
          },
  };
}

class JellyfishStore : public Room {
 public:
  explicit JellyfishStore(Game& game) : Room(game, story(game)) {}

  // The cupboard stays open, even if the feather is still in there.
  void PreOpen() override {
    Room::PreOpen();
    if (game.hiddenObjects->IsUnmarkedTask("underwindowext", "feather")) game.stage[kOpenCupboard].opacity = 1;
  }
};

}  // namespace

std::unique_ptr<Module> rm_voodoostoreext(Game& game) { return std::make_unique<JellyfishStore>(game); }

}  // namespace game
