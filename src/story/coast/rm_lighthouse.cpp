// The lighthouse. Its keeper guards a centaur, and the centaur knows how the door to the swamps opens.
//
// The keypad beside the net wants four digits, which come to light on a sheet of paper by the exit. The cellar has to
// wait until the heroine comes back from the swamps.
#include "game/core/game.h"
#include "game/rules/gates.h"
#include "game/steps/room.h"
#include "story/coast/keypad.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::string kKeeper = "anm_lighthouse_anm_keeper", kCentaur = "anm_lighthouse_anm_centaur",
                  kPanel = "obj_net_combination_root", kDeadKeys = "gfx_net_dead_keypad",
                  kTied = "obj_lighthouse_tied_keeper", kFree = "obj_lighthouse_free_centaur",
                  kThankful = "obj_lighthouse_thankful_centaur";

class Lighthouse : public Room {
 public:
  explicit Lighthouse(Game& game) : Room(game, {.name = "lighthouse"}) { rows = story(); }

  void MakeObjects() override {
    Room::MakeObjects();
    keypad_.sketch(kPanel);
  }
  void Init() override {
    Room::Init();
    keypad_.bind();
    // Before the digits are on the clip, a touch of the keypad says what is missing.
    game.stage[kDeadKeys].onPress = game.stage["gfx_net_combination_zone"].onPress;
  }

 private:
  RoomRows story();
  ZoneRows net();
  ZoneRows workingTable();
  ZoneRows exit();
  ZoneRows cellar();

  Keypad keypad_{game, "net", "combination", {3, 4, 1, 1}};
};

RoomRows Lighthouse::story() {
  const std::string memories = "gho_lighthouse_memories", door = "anm_lighthouse_anm_door";
  return {
      .name = "lighthouse",
      .exits = {"grm_lighthouse_docks", memories, "gho_lighthouse_products", "gmg_lighthouse_toswamps",
                "grm_lighthouse_swamps"},
      .backdrop = "lighthouse",
      .ambience = "aud_lighthouse_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .arrivals = {{"win_memories_task", {"win_memories"}}, {"clk_swampdoor", {"win_toswamps"}}},
      .steps =
          {
              talk("lighthouse_lighthousekeeper", {.lines = {{}, {}}, .figure = kKeeper})
                  .frees({"get_bone", "use_pepper"}),
              get("bone"),
              use("pepper")
                  .plays(kKeeper, "keeper_use_pepper")
                  .end({loop(kKeeper, "keeper_pepper_st")})
                  .frees({"use_ropewithhook_lighthouse"})
                  .logic({givesBack(game, "shovel")}),
              use("ropewithhook_lighthouse")
                  .plays(kKeeper, "keeper_pepper_use_rope")
                  .sounds("aud_use_ropewithhook_lighthouse")
                  .end({loop(kKeeper, "keeper_pepper_rope_st"), input(kTied)})
                  .frees({"dlg_lighthouse_centaur"}),
              talk("lighthouse_centaur",
                   {.lines = {{}, {.gives = "centaurkey", .gesture = "hand1", .after = {"hand2", "static"}}},
                    .figure = kCentaur})
                  .frees({"use_rasp"})
                  .logic({enable("gzz_lighthouse_lighthouseexit"), enable("gzz_lighthouse_workingtable"),
                          enable("gzz_lighthouse_net"), enable("gzz_lighthouse_cellar")}),
              get("centaurkey"),
              use("rasp")
                  .takesAlong({"spr_lighthouse_shackles"})
                  .plays(kCentaur, "centaur_use")
                  .end({loop(kCentaur, "centaur_free"), remove("spr_lighthouse_shackles")})
                  .logic({reveal("spr_lighthouse_open_shackles"), enable(memories)}),
              click("swampdoor")
                  .takesAlong({"spr_lighthouse_mosaicpart"})
                  .plays(door, "open_door")
                  .sounds("aud_open_voodoostore_door_street")
                  .end({remove("spr_lighthouse_mosaicpart"), remove(kFree), input(kThankful)})
                  .logic({openGate("grm_lighthouse_swamps")}),
          },
      .zones = {cellar(), exit(), workingTable(), net()},
      .consequences = {{{"win_toswamps"}, {frees("clk_swampdoor")}}, {{"win_memories"}, {input(kFree)}}},
      .thoughts = {{kTied, "lighthouse_tied_keeper"},
                   {kFree, "lighthouse_free_centaur"},
                   {kThankful, "lighthouse_thankful_centaur"}},
      .nearMisses =
          {
              {"gfx_lighthouse_pepper_zone", {"bone", "ropewithhook"}},
              {"gfx_net_sharpening_net_zone", {"rasp"}},
              {"gfx_net_combination_zone", {"paper"}},
              {"gfx_lighthouse_rasp_zone", {"sharpening", "centaurkey"}},
              {"gfx_lighthouseexit_paper_zone", {"pencil"}},
              {"gfx_workingtable_handletable_zone", {"shovel"}},
          },
  };
}

ZoneRows Lighthouse::net() {
  const std::string door = "anm_net_anm", photo = "spr_net_photo";
  return {
      .name = "net",
      .steps =
          {
              use("sharpening_net")
                  .plays(door, "use_sharpening")
                  .sounds("aud_use_sharpening_lighthouse")
                  .touched(door, "idle_sharpening")
                  .touchSounds("aud_touch_clothes")
                  .end({remove("spr_lighthouse_back_tr_1")})
                  .frees({"get_handletable", "use_combination"}),
              get("handletable"),
              use("combination")
                  .shows({reveal("spr_net_combination"), remove(kDeadKeys)})
                  .plays(door, "use_combination")
                  .touched(door, "idle_door")
                  .touchSounds("aud_touch_big_metal")
                  .end({reveal("spr_net_combination"), reveal("spr_lighthouse_zz_net_combination"), remove(kDeadKeys)})
                  .logic({input(kPanel)}),
              click("combination")
                  .at(kPanel)
                  .hinted([this] { keypad_.hint(); })
                  .plays(door, "open_door")
                  .sounds("aud_mmg_combination_win")
                  .end({remove("spr_lighthouse_zz_net_door_cloce"), reveal("spr_lighthouse_zz_net_door_open")})
                  .frees({"get_mosaicpart3", "get_anchoramulet"})
                  .logic({reveal(photo), input(photo)}),
              get("mosaicpart3").partOf("mosaicpart"),
              get("anchoramulet"),
          },
      .notes = {{.closed = photo, .opened = photo + "_big", .caption = "net_photo"}}};
}

ZoneRows Lighthouse::workingTable() {
  const std::string table = "anm_workingtable_anm", handle = "spr_lighthouse_old_handle",
                    note = "spr_workingtable_note";
  return {.name = "workingtable",
          .steps =
              {
                  click("brokehandletable")
                      .plays(table, "broke_handle")
                      .end({stand(table, "idle_needhandle", 0), hide(handle), remove("spr_lighthouse_broken_handle")})
                      .frees({"use_handletable"}),
                  use("handletable")
                      .plays(table, "use_handle")
                      .touched(table, "idle_needhandle")
                      .touchSounds("aud_touch_big_wood")
                      .end({stand(table, "click_handle", 0), reveal(handle)})
                      .frees({"clk_tableopen"}),
                  click("tableopen")
                      .plays(table, "click_handle")
                      .end({reveal("spr_lighthouse_zz_cellar_door_open"), remove(handle)})
                      .frees({"get_paper", "use_anchoramulet"})
                      .logic({reveal("spr_lighthouse_paper")}),
                  get("paper"),
                  use("anchoramulet")
                      .plays(table, "use_amulet")
                      .touched(table, "idle_casket")
                      .touchSounds("aud_touch_small_wood")
                      .frees({"clk_casket"}),
                  click("casket")
                      .plays(table, "open_casket")
                      .sounds("aud_touch_anchoramulet_lighthouse")
                      .end({reveal("spr_lighthouse_zz_cellar_casket_open")})
                      .frees({"get_mosaicpart4"})
                      .logic({reveal(note), input(note)}),
                  get("mosaicpart4").partOf("mosaicpart"),
              },
          .notes = {{.closed = note, .opened = note + "_big", .caption = "workingtable_note"}}};
}

ZoneRows Lighthouse::exit() {
  const std::string wall = "anm_lighthouseexit_anm", paper = "spr_lighthouseexit_paper";
  return {.name = "lighthouseexit",
          .steps = {
              use("paper")
                  .shows({reveal(paper)})
                  .plays(wall, "use_paper")
                  .end({reveal(paper), reveal("spr_lighthouse_sheet")})
                  .frees({"use_pencil"}),
              use("pencil")
                  .shows({reveal("spr_lighthouseexit_combination")})
                  .plays(wall, "use_combination")
                  .touched(wall, "idle_paper")
                  .touchSounds("aud_xx_zz_lighthouseexit_paper")
                  .end({remove(paper), reveal("spr_lighthouse_combination")})
                  .frees({"get_combination"}),
              get("combination").end({remove("spr_lighthouse_sheet")}),
              use("mosaicpart")
                  .plays(wall, "use_mosaicpart")
                  .touched(wall, "idle_mosaicpart")
                  .touchSounds("aud_touch_big_door")
                  .end({reveal("spr_lighthouse_mosaicpart")})
                  .logic({enable("gmg_lighthouse_toswamps")})
                  .then([this] { game.gates->Gate_MDown("gmg_lighthouse_toswamps"); }),
          }};
}

ZoneRows Lighthouse::cellar() {
  const std::string door = "anm_cellar_anm_door";
  return {.name = "cellar",
          .steps = {
              use("firetorch_cellar")
                  .plays(door, "use_torch")
                  .sounds("aud_use_firetorch_lighthouse")
                  .end({remove("spr_lighthouse_hey"), reveal("spr_lighthouse_door_tr"),
                        reveal("spr_lighthouse_fire_tr_1"), reveal("spr_lighthouse_fire_tr_2")})
                  .frees({"get_windowhandle"}),
              get("windowhandle").frees({"use_turntable"}),
              use("turntable")
                  .plays(door, "use_vertushok")
                  .touched(door, "idle_door")
                  .touchSounds("aud_touch_medium_door")
                  .end({stand(door, "use_opendoor", 0), reveal("spr_lighthouse_key")})
                  .frees({"clk_turntable"}),
              click("turntable")
                  .plays(door, "use_opendoor")
                  .sounds("aud_touch_turntable_lighthouse")
                  .end({remove("spr_lighthouse_key"), remove("spr_lighthouse_door_tr"),
                        reveal("spr_lighthouse_zz_cellar_open")})
                  .logic({enable("gho_lighthouse_products")}),
          }};
}

}  // namespace

std::unique_ptr<Module> rm_lighthouse(Game& game) { return std::make_unique<Lighthouse>(game); }

}  // namespace game
