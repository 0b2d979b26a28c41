// Inside the lighthouse, whose light has gone out. Three parts of its mechanism are missing, and a ship is waiting.
#include "game/core/game.h"
#include "game/puzzles/chain_puzzle.h"
#include "game/puzzles/near_puzzle.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kInRoom = "spr_lighthousetowerext_", kClamps = "anm_dashboardext_buts";

// The laces of the boots are chains, and the green one is the bolt of the door.
ChainRows laces() {
  return {.name = "bootsext",
          .board = "obj_shoerackext_mmg",
          .piece = "spr_shoerackext_mmg_chain_",
          .map = {"BB...GG",  //
                  "B#####G",  //
                  "B....##",  //
                  "B###Y#.",  //
                  "B#..Y#.",  //
                  "B#####.",  //
                  "B.VVV.."},
          .solved = {".......",  //
                     ".......",  //
                     ".......",  //
                     "......G",  //
                     "......G",  //
                     "......G",  //
                     "......."},
          .chains = "GBYV",
          .colours = {{0.5, 0.9, 0.45}, {0.5, 0.7, 1}, {1, 0.88, 0.4}, {0.82, 0.6, 1}}};
}

ZoneRows shoeRack(Game& game) {
  const Names both{"use_trinketbootext1", "use_trinketbootext2"};
  const std::string door = "anm_shoerackext_door";
  return {
      .name = "shoerackext",
      .steps =
          {
              get("greenbuttonext").end({remove("spr_shoerackext_button_shad"), remove(kInRoom + "greenbutton_tr")}),
              get("rulerext").end({remove("spr_shoerackext_ruler_shad"), remove(kInRoom + "ruler_tr")}),
              use("trinketbootext1")
                  .shows({reveal("spr_shoerackext_door_trinketboot_1_tr")})
                  .plays(door, "use_trinketboot_green")
                  .pauses(0.5)
                  .sounds("aud_use_trinketboot1ext_lighthousetowerext")
                  .end({reveal("spr_shoerackext_door_trinketboot_1_tr"), reveal(kInRoom + "green_tr")})
                  .then(comesNear(game, "win_bootsext", both)),
              use("trinketbootext2")
                  .shows({reveal("spr_shoerackext_door_trinketboot_2_tr")})
                  .plays(door, "use_trinketboot_blue")
                  .pauses(0.5)
                  .sounds("aud_use_trinketboot2ext_lighthousetowerext")
                  .end({reveal("spr_shoerackext_door_trinketboot_2_tr"), reveal(kInRoom + "blueboot_tr")})
                  .then(comesNear(game, "win_bootsext", both)),
              win("bootsext")
                  .takesAlong({"spr_shoerackext_door_trinketboot_1_tr", "spr_shoerackext_door_trinketboot_2_tr"})
                  .plays(door, "click_open")
                  .sounds("aud_mg_shoerack_win")
                  .end({stand(door, "idle_needcutters", 0), remove("spr_shoerackext_door_trinketboot_1_tr"),
                        remove("spr_shoerackext_door_trinketboot_2_tr"), remove(kInRoom + "tdoorclose_tr"),
                        remove(kInRoom + "trinketboots_tr"), remove(kInRoom + "blueboot_tr"),
                        remove(kInRoom + "green_tr"), reveal(kInRoom + "tdooropen_tr"), reveal(kInRoom + "spring_tr"),
                        reveal(kInRoom + "umbrella_tr")})
                  .frees({"get_umbrellaext", "use_nippersext"}),
              get("umbrellaext").end({remove("spr_shoerackext_umb_shad"), remove(kInRoom + "umbrella_tr")}),
              use("nippersext").plays(door, "use_cutters").frees({"get_springext"}).leadsTo("get_springext"),
              get("springext").end({remove(kInRoom + "spring_tr")}),
          },
      .opens = {.PreOpen = comesNear(game, "win_bootsext", both)},
      .puzzle = {std::make_shared<NearPuzzle<ChainPuzzle>>(game, laces()), both}};
}

ZoneRows table() {
  const std::string flap = "anm_tableext_door", top = "anm_tableext_table";
  return {.name = "tableext",
          .steps = {
              get("mechanismext1").partOf("mechanismext").end({remove(kInRoom + "gear_tr")}),
              use("rulerext").plays(flap, "open_door").end({remove(kInRoom + "table_tr")}).frees({"get_hornext"}),
              get("hornext").end({remove(kInRoom + "horn_tr")}),
              use("leverext")
                  .plays(top, "door_table_open")
                  .end({remove(kInRoom + "doortable_tr"), reveal(kInRoom + "arm_1_tr")})
                  .frees({"get_nippersext"}),
              get("nippersext").end({remove(kInRoom + "nippers_tr")}),
          }};
}

// The second button, whichever it is, lets go of the lever.
Step button(const std::string& colour, const std::string& other) {
  const std::string pressed = "anm_dashboardext_" + colour;
  const Names both{"use_" + colour + "buttonext", "use_" + other + "buttonext"};
  return use(colour + "buttonext")
      .shows({reveal("spr_dashboardext_" + colour + "button")})
      .plays(pressed, "use_" + colour + "button")
      .playsLast({both[1]}, kClamps, "use_click", "aud_open_lever_holder_lighthousetowerext")
      .end({remove(pressed), reveal("spr_dashboardext_" + colour + "button"), reveal(kInRoom + colour + "button"),
            when(both, remove(kInRoom + "dashboardpart_tr"))})
      .logic({when(both, input(kClamps, false)), when(both, frees("get_leverext"))});
}

ZoneRows dashboard() {
  const std::string spring = "anm_dashboardext_spring";
  return {.name = "dashboardext",
          .steps = {
              click("brokespringext")
                  .plays(spring, "first_click")
                  .end({stand(spring, "idle_click_spring", 0), remove(kInRoom + "broken_tr")})
                  .frees({"use_springext"}),
              button("green", "red"),
              button("red", "green"),
              get("leverext").end({remove(kInRoom + "lever_tr")}),
              use("springext")
                  .plays(spring, "use_spring")
                  .end({stand(spring, "click_button_spring", 0), reveal(kInRoom + "mended_tr")})
                  .frees({"clk_springext"}),
              click("springext")
                  .plays(spring, "click_button_spring")
                  .sounds("aud_touch_spring_2_lighthousetowerext")
                  .end({remove(kInRoom + "dashcover_tr"), remove(kInRoom + "mended_tr")})
                  .frees({"get_mechanismext3"}),
              get("mechanismext3").partOf("mechanismext").end({remove(kInRoom + "gear3_tr")}),
          }};
}

// The light goes on, a star comes down to it, and the keeper says his thanks. It is remembered as one.
std::vector<Step> finale(Game& game) {
  const std::string keeper = "dlg_lighthousetowerext_lighthousekeeperext2";
  return {
      click("anmkindnessext3")
          .film({"vid_lighthousetowerext_lighthousetower_star", "aud_vid_lighthousetower_star"})
          .inChain()
          .begin({stand("anm_lighthousetowerext_switch_reflector", "switch_reflector")})
          .frees({keeper})
          .leadsTo(keeper),
      talk("lighthousetowerext_lighthousekeeperext2",
           {.lines = {{}}, .figure = "anm_lighthousetowerext_statick_watcher"})
          .endsChain({"clk_anmkindnessext3"})
          .frees({"get_starvirtueext3"}),
      get("starvirtueext3").logic({shines(game, "starvirtueext3")}),
  };
}

RoomRows story(Game& game) {
  return {
      .name = "lighthousetowerext",
      .exits = {"grm_lighthousetowerext_docksext", "gmg_lighthousetowerext_reflectorext"},
      .backdrop = "lighthouse",
      .ambience = "aud_lighthousetowerext_env",
      .arrivals = {{"clk_anmkindnessext3", {"win_reflectorext"}}},
      .steps = finale(game),
      .zones = {dashboard(), table(), shoeRack(game)},
      .consequences = {{{"win_reflectorext"}, {reveal(kInRoom + "mgwin_tr"), remove(kInRoom + "mechanism_tr")}},
                       {{"use_mechanismext"}, {reveal(kInRoom + "mechanism_tr")}},
                       {{"get_trinketbootext1"}, {remove(kInRoom + "trinketgr_tr")}}},
      .videos = {{.clips = {"vid_lighthousetowerext_3_star_statics_104"},
                  .place = "rm_lighthousetowerext",
                  .from = {"dlg_lighthousetowerext_lighthousekeeperext2"},
                  .until = {"get_starvirtueext3"}}},
      .thoughts = {{kClamps, "early_leverext"}},
      .nearMisses =
          {
              {"gfx_shoerackext_trinketbootext2_zone", {"trinketbootext1"}},
              {"gfx_shoerackext_trinketbootext1_zone", {"trinketbootext2"}},
              {"gfx_dashboardext_redbuttonext_zone", {"greenbuttonext"}},
              {"gfx_dashboardext_greenbuttonext_zone", {"redbuttonext"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_lighthousetowerext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
