// The docks. The dragon has brought the heroine here, and she has to find a way into the lighthouse.
//
// What the door of the lighthouse lacks lies in the ship, whose key is in the well. Two more things can be fetched
// only by somebody who has met the keeper of the lighthouse.
#include "game/core/game.h"
#include "game/puzzles/bolt_puzzle.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/steps/room.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInCabin{shelf({-280, 20}, {-20, 45}, 82), shelf({30, -90}, {280, -65}, 76),
                                    heap({-270, 110}, {270, 110}, 70, 90)};

const std::string kDragon = "vid_docks_vid_drago_static_60", kDog = "vid_mailbox_dog_stand_cycle_56",
                  kBark = "vid_mailbox_dog_bark_cycle_27", kCatch = "vid_mailbox_dog_catch_bone_60",
                  kFlight = "vid_docks_vid_drago_flyaway_56", kCover = "obj_lighthousedoor_cover";

ZoneRows lighthouseDoor(Game& game) {
  const std::string door = "anm_lighthousedoor_anm", gate = "gzz_docks_lighthousedoor";
  const BoltRows lock{.name = "lighthousedoor",
                      .board = "spr_docks_mmg_back",
                      .piece = "spr_lighthousedoor_mmg_stik_",
                      .bars = {{-66, 72}, {-12, -52}, {42, 52}, {96, -64}},
                      .highest = -120,
                      .lowest = 140,
                      .bolts = {-35, 20, 75},
                      .play = 11};
  return {.name = "lighthousedoor",
          .steps =
              {
                  click("anmorders")
                      .film({"vid_docks_vid_anim_order", "aud_vid_anim_order", "aud_docks_vid_order_voc"})
                      .frees({"get_envelopeamulet2", "use_mirror"})
                      .then([&game, gate] {
                        game.gates->Gate_MDown(gate, Point{game.stage[gate].x, game.stage[gate].y});
                      }),
                  get("envelopeamulet2"),
                  use("mirror")
                      .makesUpFor("get_envelopeamulet2")
                      .plays(door, "use_mirror")
                      .touched(door, "idle_door")
                      .touchSounds("aud_touch_big_door")
                      .end({remove(kCover), opacity("spr_docks_door_mirror", 1)})
                      .logic({enable(lock.board)}),
                  win(lock.name)
                      .uncovers(lock.board)
                      .plays(door, "open_door")
                      .sounds("aud_open_lighthouse_door_docks")
                      .end({remove(lock.board), reveal("spr_docks_door_open")})
                      // By now nobody looks for her in the prison any more.
                      .logic({openGate("grm_docks_lighthouse"), openGate("grm_docks_prisoncell")}),
              },
          .puzzle = {std::make_shared<BoltPuzzle>(game, lock), {"use_mirror"}},
          .arrival = "clk_anmorders"};
}

ZoneRows mailbox() {
  const std::string box = "anm_mailbox_anm_mail";
  const Names both{"use_envelopeamulet1", "use_envelopeamulet2"};
  const auto amulet = [&](const std::string& number, const std::string& hollow) {
    const std::string fits = "spr_mailbox_amulet_" + hollow;
    return use("envelopeamulet" + number)
        .shows({reveal(fits)})
        .plays(box, "use" + number)
        .touched(box, "idle")
        .touchSounds("aud_touch_small_metal")
        .end({reveal(fits), reveal("spr_docks_amulet_" + hollow), when(both, stand(box, "use2"))})
        .logic({when(both, frees("clk_mailboxnote"))});
  };
  return {.name = "mailbox",
          .steps =
              {
                  get("rasp"),
                  amulet("1", "2"),
                  amulet("2", "1"),
                  click("mailboxnote")
                      .plays(box, "open")
                      .sounds("aud_touch_mailbox_docks")
                      .end({remove("spr_docks_amulet_1"), remove("spr_docks_amulet_2"),
                            remove("spr_docks_boxdore_cloce"), reveal("spr_docks_boxdoor_open1")})
                      .frees({"get_hook"})
                      .logic({reveal("spr_mailbox_note"), input("spr_mailbox_note")}),
                  get("hook"),
                  use("bone")
                      .video(kCatch)
                      .touched(kBark, "")
                      .touchSounds("aud_touch_dog_docks")
                      .end({remove("obj_mailbox_guarded"), remove("spr_docks_shadow_dog"),
                            reveal("spr_docks_shadow_lying_dog")})
                      .frees({"get_shovel", "get_mosaicpart2"}),
                  get("shovel"),
                  get("mosaicpart2").partOf("mosaicpart"),
              },
          .notes = {{.closed = "spr_mailbox_note", .opened = "spr_mailbox_note_open", .caption = "mailbox_note"}}};
}

ZoneRows well(Game& game) {
  const std::string rope = "anm_well_anm_rope", ground = "anm_well_anm_shovel";
  return {.name = "well",
          .steps = {
              use("ropewithhook_well")
                  .plays(rope, "use_hook")
                  .sounds("aud_use_ropewithhook_docks")
                  .touched(rope, "idle_roop")
                  .touchSounds("aud_touch_clothes")
                  .end({stand(rope, "click_roop", 0), reveal("spr_docks_tr_back_12_2")})
                  .frees({"clk_bucket"})
                  .logic({lends(game, "ropewithhook")}),
              click("bucket")
                  .plays(rope, "click_roop")
                  .end({hide("spr_docks_tr_back_12_2"), reveal("spr_docks_bucket")})
                  .frees({"get_seakey"})
                  .logic({givesBack(game, "ropewithhook")}),
              get("seakey"),
              use("shovel_well")
                  .plays(ground, "use_shovel")
                  .sounds("aud_use_shovel_docks")
                  .touched(ground, "idle_paprica")
                  .touchSounds("aud_touch_clothes")
                  .end({remove("spr_docks_pepper"), reveal("spr_docks_scoop_with_pepper")})
                  .frees({"get_pepper"})
                  .logic({lends(game, "shovel")}),
              get("pepper").end({remove("spr_docks_scoop_with_pepper")}),
          }};
}

ZoneRows ship(Game& game) {
  const std::string rope = "anm_ship_anm_rope", door = "anm_ship_anm_door";
  const ZoneHuntRows cabin{.name = "ship",
                           .reward = "mirror",
                           .things = {{"aaa", "compass"},
                                      {"bbb", "anchor"},
                                      {"ccc", "starfish"},
                                      {"ddd", "hourglass"},
                                      {"eee", "shell"},
                                      {"fff", "octopus"}},
                           .clutter = {"barrel", "rope", "bottle", "lantern", "net", "crate", "bucket", "map", "fish",
                                       "boot", "candle", "bread", "thermos", "lifebuoy", "lobster_pot", "folded_plan",
                                       "bedroll", "coral", "oil"},
                           .surfaces = kInCabin};
  return {.name = "ship",
          .steps =
              {
                  get("mosaicpart1").partOf("mosaicpart"),
                  use("sharpening_ship")
                      .plays(rope, "use_nife")
                      .sounds("aud_use_sharpening_docks")
                      .touched(rope, "idle_rope")
                      .touchSounds("aud_touch_clothes")
                      .frees({"get_rope"}),
                  get("rope").opensScene(),
                  use("seakey")
                      .makesUpFor("get_mosaicpart1")
                      .plays(door, "use_am")
                      .touched(door, "idle_door")
                      .touchSounds("aud_touch_big_door")
                      .end({opacity("spr_docks_open_cabin", 1)}),
                  win("ship").sounds("").end({remove(door)}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, cabin), {"use_seakey"}}};
}

RoomRows story(Game& game) {
  const std::string room = "rm_docks", mailboxZone = "zz_mailbox";
  return {.name = "docks",
          .exits = {"grm_docks_prisoncell", "grm_docks_lighthouse"},
          .backdrop = "docks",
          .ambience = "aud_docks_env",
          .theme = "reserved/aud_danger_moment1_mus",
          .steps =
              {
                  talk("docks_dragon3", {.lines = {{.gives = "envelopeamulet1",
                                                    .gesture = "giv_normal_2lvl",
                                                    .after = {"palm_normal", "dragon_statick_normal"}}},
                                         .figure = kDragon})
                      .inChain()
                      .frees({"clk_dragonawey2"})
                      .logic({enable("gzz_docks_mailbox"), enable("gzz_docks_ship"), enable("gzz_docks_well"),
                              enable("gzz_docks_lighthousedoor")})
                      .leadsTo("clk_dragonawey2"),
                  get("envelopeamulet1"),
                  click("dragonawey2").video(kFlight).endsChain({"get_envelopeamulet1", "dlg_docks_dragon3"}),
              },
          .zones = {well(game), ship(game), mailbox(), lighthouseDoor(game)},
          .videos =
              {
                  {.clips = {"vid_docks_vid_waves_60"}, .place = room},
                  {.clips = {kDragon}, .place = room, .until = {"clk_dragonawey2"}, .reactions = {kFlight}},
                  {.clips = {kDog}, .place = mailboxZone, .until = {"use_bone"}, .reactions = {kBark, kCatch}},
                  {.clips = {"vid_docks_vid_static1_56"}, .place = room, .until = {"use_bone"}},
                  {.clips = {"vid_mailbox_dog_static_end_86"},
                   .place = mailboxZone,
                   .from = {"use_bone"},
                   .until = {"clk_outro2"}},
                  {.clips = {"vid_docks_vid_static2_88"}, .place = room, .from = {"use_bone"}, .until = {"clk_outro2"}},
              },
          .sounds = {{"aud_rm_docks_dragon_env", room, {}, {"clk_dragonawey2"}},
                     {"aud_zz_dog_docks_env", mailboxZone, {}, {"use_bone"}},
                     {"aud_zz_dog_with_bone_docks_env", mailboxZone, {"use_bone"}}},
          .thoughts = {{kCover, "lighthousedoor_cover"}},
          .nearMisses = {
              {"gfx_mailbox_bone_zone", {"sponge"}},
              {"gfx_ship_sharpening_ship_zone", {"rasp"}},
              {"gfx_well_ropewithhook_well_zone", {"hook"}},
              {"gfx_well_shovel_well_zone", {"sharpening"}},
              {"gfx_mailbox_envelopeamulet2_zone", {"envelopeamulet1"}},
              {"gfx_mailbox_envelopeamulet1_zone", {"envelopeamulet2"}},
          }};
}

}  // namespace

std::unique_ptr<Module> rm_docks(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
