// Long Street. The dragon has come down here, and a patrolman lets nobody near it.
//
// An order with the royal seal gets the heroine past him, and the medicine that the dragon asks for makes it carry her
// to the prison. The voodoo store, where that medicine is known, has its door here as well.
#include "game/core/game.h"
#include "game/rules/gates.h"
#include "game/services/background_videos.h"
#include "game/steps/room.h"
#include "story/town/modules.h"

namespace game {

namespace {

// The dragon as it lies there, before and after the patrolman has made way, and without its wound; and the patrolman.
const std::string kDragon = "vid_street_vid_drago_static_1_76", kWounded = "vid_street_vid_static_3_119",
                  kHealed = "spr_street_dragon", kPatrolman = "obj_street_patrolman";

class Street : public Room {
 public:
  explicit Street(Game& game) : Room(game, {.name = "street"}) { rows = story(); }

 private:
  RoomRows story();
  ZoneRows bulletinBoard();
  ZoneRows birdhouse();
  ZoneRows door();
  // The dragon lies still and keeps quiet while somebody talks.
  Step beside(const std::string& dragon, Step talk);
};

RoomRows Street::story() {
  const std::string moves = "anm_street_anm_drago", heals = "vid_street_vid_drago_aheal_76",
                    orderTaken = "vid_street_vid_take_order_119", orderRead = "vid_street_vid_take_order_end_76",
                    other = "vid_street_vid_drago_static_2_41", breath = "aud_drago_static_1";
  return {
      .name = "street",
      .exits = {"grm_street_square", "gmg_street_voodoostoredoormg", "grm_street_voodoostore"},
      .ambience = "aud_street_env",
      .arrivals = {{"clk_anmattack2"}, {"clk_voodoodoor", {"win_voodoostoredoormg"}}},
      .steps =
          {
              click("anmattack2")
                  .film(
                      {"vid_street_vid_drago_attack_145", "aud_clk_anmattack2_street", "aud_clk_anmattack2_street_voc"})
                  .frees({"dlg_street_patrolman1"}),
              beside(kDragon, talk("street_patrolman1",
                                   {.lines = {{.voice = "aud_patrolman_1_voc"}, {.voice = "aud_patrolman_2_voc"}},
                                    .figure = kPatrolman}))
                  .frees({"use_order"})
                  .logic({enable("gzz_street_birdhouse"), enable("gzz_street_bulletinboard"),
                          enable("gzz_street_voodoostoredoor")}),

              use("order")
                  .plays(moves, "use_envelope")
                  .video(orderTaken)
                  .inChain()
                  .frees({"dlg_street_patrolman2"})
                  .leadsTo("dlg_street_patrolman2"),
              talk("street_patrolman2", {.lines = {{.voice = "aud_patrolman_3_voc"}}, .figure = kPatrolman})
                  .inChain()
                  .frees({"clk_patrolman"})
                  .leadsTo("clk_patrolman"),
              click("patrolman")
                  .begin({remove(kPatrolman)})
                  .video(orderRead)
                  .sounds("aud_take_order_end")
                  .end({remove(kDragon), remove(other)})
                  .endsChain({"use_order", "dlg_street_patrolman2"})
                  .frees({"dlg_street_gragon1"})
                  .leadsTo("dlg_street_gragon1"),
              beside(kWounded,
                     talk("street_gragon1", {.lines = {{.voice = "aud_dragon_1_voc"},
                                                       {.voice = "aud_dragon_2_voc"},
                                                       {.voice = "aud_dragon_3_voc",
                                                        .gives = "angelwing",
                                                        .gesture = "giv_dragon_wounded",
                                                        .after = {"hand_dragon_wounded", "statick_dragon_wounded"}}},
                                             .figure = kWounded}))
                  .frees({"use_dragonmedicine"}),
              get("angelwing"),

              use("dragonmedicine")
                  .plays(moves, "use_dragonmedicine")
                  .video(heals)
                  .end({remove(kWounded), remove(moves), reveal(kHealed)})
                  .inChain()
                  .frees({"dlg_street_gragon2"})
                  .leadsTo("dlg_street_gragon2"),
              talk("street_gragon2", {.lines = {{.voice = "aud_dragon_4_voc"}}, .figure = kHealed})
                  .inChain()
                  .frees({"clk_flydragon"})
                  .leadsTo("clk_flydragon"),
              click("flydragon")
                  .film({"vid_street_vid_dragon_fly_163", "aud_dragon_fly"})
                  .end({remove(kHealed), remove("spr_street_shadow_dragon")})
                  .endsChain({"dlg_street_gragon2", "use_dragonmedicine"})
                  .then([this] { game.gates->Gate_MDown("grm_street_nearprison"); }),

              click("voodoodoor")
                  .plays("anm_street_anm_open_door", "open_door")
                  .sounds("aud_open_voodoostore_door_street")
                  .logic({openGate("grm_street_voodoostore")}),
          },
      .zones = {bulletinBoard(), birdhouse(), door()},
      .consequences = {{{"win_voodoostoredoormg"}, {frees("clk_voodoodoor")}}},
      // The dragon mostly breathes, and sometimes moves its tail.
      .videos = {{.clips = {kDragon, kDragon, other},
                  .place = "rm_street",
                  .from = {"clk_anmattack2"},
                  .until = {"use_order"},
                  .sounds = {breath, breath, "aud_drago_static_2"},
                  .reactions = {orderTaken, orderRead}},
                 {.clips = {kWounded},
                  .place = "rm_street",
                  .from = {"clk_patrolman"},
                  .until = {"use_dragonmedicine"},
                  .sounds = {"aud_static_3"},
                  .reactions = {heals}}},
      .nearMisses =
          {
              {"gfx_street_order_zone", {"royalseal"}, "street_seal"},
              {"gfx_street_order_zone", {"emblemcity"}, "street_emblem"},
              {"gfx_street_dragonmedicine_zone",
               {"mandrakeroot", "fernleaves", "lavender", "unicorntears"},
               "street_unmixed"},
              {"gfx_bulletinboard_hammer_bulletinboard_zone", {"tweezers"}, "need_hammer_bulletinboard"},
              {"gfx_birdhouse_hammer_birdhouse_zone", {"shtapik"}, "need_hammer_birdhouse"},
          },
  };
}

ZoneRows Street::bulletinBoard() {
  const std::string strip = "anm_bulletinboard_anm";
  return {.name = "bulletinboard",
          .steps =
              {
                  get("portraitpart4").partOf("portraitpart"),
                  get("garins").then([this] { game.platform.device.ask("rating", true); }),
                  use("hammer_bulletinboard")
                      .plays(strip, "shtapik_use")
                      .sounds("aud_use_hammer_street")
                      .touched(strip, "shtapik_click")
                      .touchSounds("aud_touch_small_wood")
                      .frees({"get_shtapik"}),
                  get("shtapik").end({remove(strip)}),
              },
          .notes = {{.closed = "obj_bulletinboard_note", .opened = "obj_bulletinboard_note_notclose"}}};
}

ZoneRows Street::birdhouse() {
  const std::string bird = "anm_birdhouse_anm_bird", ring = "anm_birdhouse_anm_jellyfishring",
                    board = "anm_birdhouse_anm_board";
  return {.name = "birdhouse",
          .steps = {
              use("garins")
                  .plays(bird, "bird_use")
                  .takesAlong({bird})
                  .video("vid_birdhouse_bird")
                  .touched(bird, "bird_click", "bird_st")
                  .touchSounds("aud_touch_bird_street")
                  .end({remove(bird), remove("spr_street_bird"), reveal("spr_birdhouse_feather_sh"),
                        reveal("spr_street_feather")})
                  .frees({"get_feather"}),
              get("feather"),
              use("tweezers")
                  .plays(ring, "jellyfishring_use")
                  .touched(ring, "jellyfishring_click")
                  .touchSounds("aud_touch_coin_street")
                  .end({remove(ring), remove("spr_street_jellyfishring")})
                  .frees({"get_jellyfishring"}),
              get("jellyfishring"),
              use("hammer_birdhouse")
                  .plays(board, "board_use")
                  .sounds("aud_use_hammer_street2")
                  .touched(board, "board_click")
                  .touchSounds("aud_touch_small_wood")
                  .end({remove(board), remove("spr_street_nail")})
                  .frees({"get_shard4"}),
              get("shard4").partOf("shard"),
          }};
}

ZoneRows Street::door() {
  const std::string lock = "anm_voodoostoredoor_anm", spell = "gmg_street_voodoostoredoormg";
  return {.name = "voodoostoredoor",
          .steps = {use("voodookey")
                        .plays(lock, "use_key")
                        .touched(lock, "idle_needkey")
                        .touchSounds("aud_touch_very_small_metal")
                        .logic({enable(spell)})
                        .then([this, spell] { game.gates->Gate_MDown(spell); })}};
}

Step Street::beside(const std::string& dragon, Step talk) {
  talk.shown.push_back(run([this, dragon] { game.videos->VidStaticPause(dragon); }));
  return talk.thenBefore([this, dragon] { game.videos->VidStaticContinue(dragon); });
}

}  // namespace

std::unique_ptr<Module> rm_street(Game& game) { return std::make_unique<Street>(game); }

}  // namespace game
