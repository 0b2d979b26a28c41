// The underworld, where a demoness guards the dead water. She only gives way to a magic sword, and that lies about in
// pieces, here and in the crucible next door.
#include "game/core/game.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInSkull{shelf({-160, -90}, {160, -90}, 74, {"perched_raven", "nest", "wing"}),
                                    shelf({-270, 20}, {0, 120}, 86), shelf({0, 120}, {270, 20}, 86),
                                    heap({-150, 20}, {150, 20}, 60, 70)};

const std::string kInRoom = "spr_underworldext_", kDemoness = "anm_underworldext_demonessa_static",
                  kFrightened = "spr_underworldext_frightened", kWaters = "spr_underworldext_waters",
                  kSword = "anm_underworldext_use_magicswordext";

ZoneRows skeletons(Game& game) {
  const std::string bag = "anm_skeletonsext_anm_skeletonext", door = "anm_skeletonsext_door",
                    note = "obj_skeletonsext_note";
  return {.name = "skeletonsext",
          .steps = {
              click("skeletonext1")
                  .plays(bag, "open_bag")
                  .sounds("aud_touch_bag_underworldext")
                  .end({reveal(kInRoom + "open_cover"), reveal(kInRoom + "mail"), reveal(kInRoom + "hilt"),
                        remove(kInRoom + "close_cover")})
                  .logic({reveal(note)})
                  .frees({"clk_skeletonext2"}),
              click("skeletonext2")
                  .reads({.closed = note, .opened = "spr_skeletonsext_open_mail", .caption = "skeletonsext_note"})
                  .end({reveal(kInRoom + "mail_trtr"), remove(kInRoom + "mail"),
                        // Off the hilt, and between the bag and the cell: whoever clicks those means them.
                        run([&game, note] { game.stage[note].x = 28, game.stage[note].y = 196; })})
                  .frees({"get_hiltext"}),
              get("hiltext").end({remove("spr_skeletonsext_sh_hiltext"), remove(kInRoom + "hilt")}),
              use("cellkeyext")
                  .plays(door, "open_door")
                  .end({remove(kInRoom + "closed_ddoor"), reveal(kInRoom + "open_ddoor")})
                  .frees({"get_skullext", "get_swordshardext1"}),
              get("skullext").end({remove("spr_skeletonsext_sh_skullext")}),
              get("swordshardext1").partOf("swordshardext").end({remove("spr_skeletonsext_sh_swordshardext1")}),
          }};
}

// The second figurine, whichever it is, opens the wall in the room. The niche goes with it.
Step figurine(const std::string& who, const std::string& other, const std::string& number) {
  const Names both{"use_" + who + "figurineext", "use_" + other + "figurineext"};
  Step step = use(who + "figurineext")
                  .shows({reveal(kInRoom + "figurine" + number)})
                  .plays("anm_altarext_fig" + number, "open_figurine" + number)
                  .takesAlong({kInRoom + "skull1"}, {both[1]})
                  .playsLast({both[1]}, "anm_underworldext_zz_altarext", "zz_altarext", "aud_open_wall_underworldext")
                  .end({reveal(kInRoom + "figurine" + number), remove(kInRoom + "pedestal" + number),
                        when(both, remove(kInRoom + "skull1")), when(both, remove("anm_altarext_skull")),
                        when(both, reveal("spr_altarext_broken_wall")), when(both, remove("spr_altarext_wall"))})
                  .logic({when(both, enable("gho_underworldext_behindaltarext"))});
  step.played.back().inRoom = true;
  return step;
}

ZoneRows altar() {
  return {.name = "altarext",
          .steps =
              {
                  get("grimoireext").opensScene(),
                  get("pendantext"),
                  use("skullext")
                      .plays("anm_altarext_skull", "skull_open")
                      .end({reveal(kInRoom + "skull1"), remove(kInRoom + "cover"), reveal(kInRoom + "scepterext")})
                      .frees({"get_scepterext"}),
                  get("scepterext").end({remove("spr_altarext_sh_stick")}),
                  figurine("demoness", "demon", "1"),
                  figurine("demon", "demoness", "2"),
              },
          .notes = {{.closed = "spr_altarext_card",
                     .opened = "spr_altarext_card_full",
                     .caption = "altarext_note",
                     .holds = false}}};
}

ZoneRows pterodactyl() {
  const std::string arm = "anm_pterodactylext_arm";
  return {.name = "pterodactylext",
          .steps = {
              use("pendantext")
                  .plays(arm, "amulet_open")
                  .end({stand(arm, "click_amulet", 0), reveal(kInRoom + "amulet")})
                  .frees({"clk_pendantext"}),
              click("pendantext")
                  .plays(arm, "click_amulet")
                  .sounds("aud_touch_pendantext_underworldext")
                  .end({remove(kInRoom + "arm_close"), remove(kInRoom + "amulet"), reveal(kInRoom + "arm_open")})
                  .frees({"get_cellkeyext"})
                  .leadsTo("get_cellkeyext"),
              get("cellkeyext").end({remove("spr_pterodactylext_sh_cellkeyext"), remove(kInRoom + "key")}),
              use("rubyeyesext")
                  .plays("anm_pterodactylext_head", "open_formext")
                  .end({remove(kInRoom + "skull"), remove(kInRoom + "sh_formext"), reveal(kInRoom + "skull_open"),
                        reveal(kInRoom + "stones"), reveal(kInRoom + "formext_tr")})
                  .frees({"get_formext"}),
              get("formext").end({remove(kInRoom + "formext_tr")}),
          }};
}

ZoneRows dragonSkull(Game& game) {
  const ZoneHuntRows cover{
      .name = "dragonext",
      .reward = "swordshardext",
      .things = {{"aaa", "perched_raven"},
                 {"bbb", "candle"},
                 {"ccc", "spider", 1, {"unmark_ccc"}},
                 {"ddd", "goblet"},
                 {"eee", "snake"},
                 {"fff", "crown"}},
      .clutter = {"bone", "chain", "rock", "root", "stones", "jar", "ash", "mask", "claw", "fang", "skull", "torch",
                  "broken_column", "cracked_vase", "idol", "crows_skull", "crystal"},
      .surfaces = kInSkull,
      .reveals = {{.name = "unmark_ccc", .sound = "aud_touch_very_small_metal", .cover = "helmet"}},
      .part = "get_swordshardext3"};
  const std::string skull = "anm_dragonext_main";
  return {.name = "dragonext",
          .steps =
              {
                  get("fangdragonext")
                      .plays(skull, "tooth")
                      .sounds("aud_click_dragon_skull_underworldext")
                      .end({remove("spr_dragonext_tooth_tooth")})
                      .frees({"use_scepterext"}),
                  use("scepterext")
                      .plays(skull, "open_skull")
                      .end({reveal(kInRoom + "close"), reveal(kInRoom + "sh_runestoneext1"),
                            reveal(kInRoom + "chainsext"), remove(kInRoom + "skulltrtrtr")})
                      .logic({reveal("spr_dragonext_chainsext")})
                      .frees({"get_runestoneext1"}),
                  get("runestoneext1")
                      .end({remove("spr_dragonext_sh_runestoneext1"), stand(skull, "hh_cover", 0),
                            remove(kInRoom + "sh_runestoneext1")})
                      .frees({"use_preciouskeyext", "get_chainsext"}),
                  get("chainsext").end({remove("spr_dragonext_sh_chainsext")}),
                  use("preciouskeyext")
                      .plays(skull, "open_cover")
                      .end({remove(kInRoom + "close"), reveal(kInRoom + "open")}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, cover), {"use_preciouskeyext"}}};
}

// She goes up in smoke, and the dead water is left behind.
Step vanishes() {
  Step step = talk("underworldext_demonessext2", {})
                  .film({.video = "vid_underworldext_vid_disappearance",
                         .sound = "aud_vid_disappearance",
                         .voice = "aud_disappearance_1_voc",
                         .skipAfter = 0})
                  .end({remove(kFrightened), remove(kWaters), remove(kSword)})
                  .frees({"get_deadwaterext"})
                  .leadsTo("get_deadwaterext");
  step.talked.reset();  // nobody says anything
  return step;
}

RoomRows story(Game& game) {
  const std::string crucible = "grm_underworldext_crucibleext", waters = "gmg_underworldext_demonmgext",
                    lava = "anm_underworldext_az_lava_use_chain";
  const Effects frightened{reveal(kSword), hide(kDemoness), reveal(kFrightened), reveal(kWaters)};
  return {
      .name = "underworldext",
      .exits = {"grm_underworldext_voodoostoreext", "gho_underworldext_behindaltarext", waters, crucible},
      .backdrop = "underworld",
      .ambience = "aud_underworldext_env",
      .theme = "reserved/aud_track7_mus_env",
      .arrivals = {{"dlg_underworldext_demonessext1"}, {"dlg_underworldext_demonessext2", {"win_demonmgext"}}},
      .steps =
          {
              talk("underworldext_demonessext1", {.lines = {{}, {}}, .figure = kDemoness})
                  .frees({"get_swordshardext2", "use_magicswordext"})
                  .logic({enable("gzz_underworldext_skeletonsext"), enable("gzz_underworldext_dragonext"),
                          enable("gzz_underworldext_altarext"), enable("gzz_underworldext_pterodactylext")}),
              get("swordshardext2").partOf("swordshardext").end({remove("anm_underworldext_swordshardext2_static")}),
              use("chainsext")
                  .plays(lava, "az_lava_use_chain")
                  .sounds("aud_touch_chains_underworldext")
                  .logic({openGate(crucible)}),
              use("magicswordext")
                  .shows(frightened)
                  .plays(kSword, "use_magicswordext")
                  .end(frightened)
                  .logic({enable(waters)})
                  .then([&game, waters] { game.gates->Gate_MDown(waters); }),
              vanishes(),
              get("deadwaterext"),
          },
      .zones = {pterodactyl(), altar(), dragonSkull(game), skeletons(game)},
      .nearMisses =
          {
              {"gfx_skeletonsext_cellkeyext_zone", {"hammerext"}},
              {"anm_dragonext_main", {"cellkeyext", "demonickeyext"}, "need_preciouskeyext"},
              {"anm_altarext_skull", {"hammerext"}, "hammer_on_the_wall"},
              {"spr_altarext_wall", {"hammerext"}, "hammer_on_the_wall"},
              {"gfx_underworldext_magicswordext_zone", {"hammerext", "hiltext", "livingwaterext"}},
              {"anm_underworldext_az_lava_use_chain", {"formext", "tinbarext"}, "melts_on_the_geyser"},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_underworldext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
