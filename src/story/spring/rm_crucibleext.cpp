// The crucible beside the underworld. Whatever the magic sword is made of comes together in its furnace.
#include "game/core/game.h"
#include "game/puzzles/fit_puzzle.h"
#include "game/puzzles/near_puzzle.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "game/toolkit/anim.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kInRoom = "spr_crucibleext_", kSword = "spr_furnaceext_sword_",
                  kSetting = "anm_furnaceext_anm_runestone_";

// The hilt, two stones, the blade and the hammer, in any order. Then the forging can begin.
Effect forging() {
  return when({"use_hiltext", "use_runestoneext1", "use_runestoneext2", "win_magicswordext", "use_hammerext"},
              frees("clk_hammerclickext"));
}

// Each shard has a place of its own in the mould.
FitRows blade() {
  return {.name = "magicswordext",
          .board = "obj_furnaceext_blade",
          .piece = "spr_furnaceext_sword_detail_",
          .places = {{-180, 0}, {-95, 0}, {1, 0}, {94, 0}, {180, 0}},
          .pieces = {{{90, 120}, "blade_shard_1", {116, 90}, {{}}, 1},
                     {{165, -120}, "blade_shard_2", {126, 90}, {{}}, 2},
                     {{-90, 120}, "blade_shard_3", {130, 90}, {{}}, 3},
                     {{-165, -120}, "blade_shard_4", {136, 90}, {{}}, 4},
                     {{0, -120}, "blade_shard_5", {116, 90}, {{}}, 5}},
          .solved = {1, 2, 3, 4, 5},
          .ground = "",
          .hinted = true,
          .welds = true,
          .alsoSeen = {"spr_furnaceext_shard_", kInRoom + "shard_"}};
}

// A part of the sword has its own hollow in the mould, which rattles as long as it is empty.
Step part(const std::string& item, const std::string& object, const std::string& sequence, const std::string& placed) {
  return use(item)
      .touched(object, "idle" + sequence.substr(sequence.find('_')))
      .touchSounds("aud_xx_zz_furnaceext_sword_pieces_2")
      .plays(object, sequence)
      .end({remove(object), opacity(kSword + placed, 1), opacity(kInRoom + placed, 1)})
      .logic({forging()});
}

// The blade is whole, and the hilt may still lack a stone.
void showSetting(Game& game) {
  if (!game.progress->IsEventDone("use_hiltext")) return;
  for (const std::string number : {"1", "2"}) {
    if (game.progress->IsEventDone("use_runestoneext" + number)) continue;
    return game.anim->AnimPlay(kSetting + number, "idle_runestone" + number, {},
                               "aud_touch_runestones_place_crucibleext");
  }
}

// From then on there is a sword, and no parts.
Effects forged(const std::string& sword) {
  Effects effects{reveal(sword), opacity(kSword + "fire", 1), opacity(kInRoom + "magicswordext_red", 1)};
  for (const char* part : {"hilt", "runestone_1", "runestone_2", "swordshard_1"})
    for (const std::string& where : {kSword, kInRoom}) effects.push_back(remove(where + part));
  return effects;
}

ZoneRows furnace(Game& game) {
  const std::string grid = "anm_furnaceext_anm_grid", sword = "anm_furnaceext_anm_full_sword",
                    shards = "anm_furnaceext_anm_sword_detail_1";
  const Effect patternPlace = when({"get_preciouskeyext", "get_tinbarext"}, frees("use_tinpatternext"));
  return {.name = "furnaceext",
          .steps =
              {
                  get("preciouskeyext").end({remove("spr_furnaceext_sh_preciouskeyext")}).logic({patternPlace}),
                  get("tinbarext").end({remove("spr_furnaceext_sh_tinbarext")}).logic({patternPlace}),
                  use("tinpatternext")
                      .plays(grid, "use")
                      .plays(grid, "click")
                      .end({remove(kInRoom + "grid"), opacity(kInRoom + "grid2", 1)})
                      .frees({"get_blackcandleext", "get_demonickeyext"}),
                  get("blackcandleext")
                      .end({remove("spr_furnaceext_sh_blackcandleext")})
                      .frees({"use_hiltext", "use_swordshardext"}),
                  get("demonickeyext").end({remove("spr_furnaceext_sh_demonickeyext")}).frees({"use_hammerext"}),
                  part("hiltext", "anm_furnaceext_anm_hilt", "use_hilt", "hilt")
                      .begin({reveal(kSetting + "1"), reveal(kSetting + "2")})
                      .frees({"use_runestoneext1", "use_runestoneext2"}),
                  part("runestoneext1", kSetting + "1", "use_runestone1", "runestone_1")
                      .shows({opacity(kSword + "runestone_1", 1)})
                      .sounds("aud_use_runestone1ext_crucibleext"),
                  part("runestoneext2", kSetting + "2", "use_runestone2", "runestone_2")
                      .shows({opacity(kSword + "runestone_2", 1)})
                      .sounds("aud_use_runestone1ext_crucibleext"),
                  part("hammerext", "anm_furnaceext_anm_hammer", "use_hummer", "hummer"),
                  use("swordshardext")
                      .touched(shards, "idle_swordshard_1")
                      .touchSounds("aud_xx_zz_furnaceext_sword_pieces")
                      .begin({opacity(kSword + "swordshard_1", 1), opacity(kInRoom + "swordshard_1", 1)})
                      .plays(shards, "use_swordshard_1")
                      .then(comesNear(game, "win_magicswordext")),
                  win("magicswordext").end({remove(shards)}).logic({forging()}).then([&game] { showSetting(game); }),
                  click("hammerclickext")
                      .shows({reveal(sword), opacity(kSword + "fire", 1)})
                      .plays(sword, "finish")
                      .sounds("aud_magicsword_forging_crucibleext")
                      .end(forged(sword))
                      .frees({"clk_skullclickext"}),
                  click("skullclickext")
                      .plays(sword, "finish_2")
                      .sounds("aud_magicsword_harding_crucibleext")
                      .end({opacity(kInRoom + "magicswordext_red", 0), opacity(kInRoom + "magicswordext", 1)})
                      .frees({"get_magicswordext"}),
                  get("magicswordext").begin({remove(sword)}),
              },
          .opens = {.PreOpen = comesNear(game, "win_magicswordext", {"use_swordshardext"})},
          .puzzle = {std::make_shared<NearPuzzle<FitPuzzle>>(game, blade()), {"use_swordshardext"}}};
}

ZoneRows ritualPlace() {
  const std::string dragon = "anm_ritualplaceext_idle_fangdragon1", cover = "anm_ritualplaceext_idle_cap";
  return {.name = "ritualplaceext",
          .steps = {
              use("fangdragonext")
                  .plays(dragon, "use_fangdragon")
                  .end({opacity(kInRoom + "rubyeyesext", 1), remove(kInRoom + "rubyeyesext_tr_1_2")})
                  .frees({"get_rubyeyesext"}),
              get("rubyeyesext").end({remove(dragon)}),
              use("blackcandleext")
                  .plays(cover, "use_cap")
                  .end({loop(cover, "static_cap"), opacity(kInRoom + "candle", 1)})
                  .frees({"clk_blackcandlleext"}),
              click("blackcandlleext")
                  .plays(cover, "click_cap")
                  .sounds("aud_touch_candles_cover_crucibleext")
                  .end({remove(kInRoom + "candle"), remove(kInRoom + "cap1"), opacity(kInRoom + "swordshardext4", 1),
                        opacity(kInRoom + "demonessfigurineext", 1), opacity(kInRoom + "cap2", 1)})
                  .frees({"get_demonessfigurineext", "get_swordshardext4"}),
              get("demonessfigurineext"),
              get("swordshardext4").partOf("swordshardext"),
          }};
}

ZoneRows geyser() {
  const std::string form = "anm_geyserext_anm", pattern = kInRoom + "tinpatternext";
  return {.name = "geyserext",
          .steps = {
              get("demonfigurineext"),
              use("formext")
                  .plays(form, "use_form1")
                  .end({opacity(kInRoom + "form", 1), opacity(pattern + "_basa_0", 1)})
                  .frees({"use_tinbarext"}),
              use("tinbarext")
                  .plays(form, "use_tinbar")
                  .end({opacity(pattern + "_basa0", 1), remove(pattern + "_basa_0")})
                  .frees({"clk_tinbarext"}),
              click("tinbarext")
                  .plays(form, "click_tinbar1")
                  .sounds("aud_touch_tinbarext_crucibleext")
                  .end({remove(kInRoom + "form"), remove(pattern + "_basa0"), opacity(pattern + "_basa", 1),
                        opacity(pattern, 1)})
                  .frees({"get_tinpatternext"}),
              get("tinpatternext"),
              use("mittenext")
                  .plays("anm_geyserext_anm_sword", "use_mitten")
                  .end({remove(kInRoom + "swordshardext5fire"), opacity(kInRoom + "swordshardext5", 1)})
                  .frees({"get_swordshardext5"}),
              get("swordshardext5").partOf("swordshardext"),
          }};
}

RoomRows story(Game& game) {
  const Names toMelt{"formext", "tinbarext"};
  const std::string elsewhere = "melts_on_the_geyser";
  return {
      .name = "crucibleext",
      .exits = {"grm_crucibleext_underworldext"},
      .backdrop = "forge",
      .ambience = "aud_crucibleext_env",
      .theme = "reserved/aud_danger_moment2_mus",
      .zones = {geyser(), ritualPlace(), furnace(game)},
      .sounds = {{"aud_candles_env_crucibleext", "zz_ritualplaceext", {"use_blackcandleext"}, {"clk_blackcandlleext"}}},
      .nearMisses = {
          {"gfx_geyserext_mittenext_zone", {"hammerext"}},
          {"gfx_geyserext_formext_zone", {"tinbarext"}},
          {"inv_formext", {"tinbarext"}},
          {"anm_geyserext_anm_sword", toMelt, elsewhere},
          {"spr_crucibleext_furnace", toMelt, elsewhere},
          {"spr_crucibleext_zz_geyserext_fire", toMelt, elsewhere},
          {"spr_furnaceext_furnace", toMelt, elsewhere},
          {"gfx_furnaceext_runestoneext2_zone", {"runestoneext1"}},
          {"gfx_furnaceext_runestoneext1_zone", {"runestoneext2"}},
      }};
}

}  // namespace

std::unique_ptr<Module> rm_crucibleext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
