// Inside the castle, where the vampiress sits and has no strength left.
//
// What would help her lies in the tomb. Its crystal has four parts, and the way to them leads through the statue, the
// clock and the plants by the bat.
#include "game/core/game.h"
#include "game/rules/gates.h"
#include "game/services/captions.h"
#include "game/services/locks.h"
#include "game/steps/appear.h"
#include "game/steps/room.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::string kVampiress = "anm_castle_vampere_sit", kFigures = "gmg_castle_figures", kTomb = "gho_castle_intomp",
                  kHead = "anm_bat_anm_head_idle";
constexpr int kHeads = 3;
constexpr double kSnap = 0.5;

ZoneRows gargoyle(Game& game) {
  const std::string bowl = "anm_gargoylestatue_use_ladle", wolves = "anm_gargoylestatue_use_wolf";
  return {
      .name = "gargoylestatue",
      .steps = {
          get("foliant").opensScene().end({remove("spr_castle_foliant_zz_gargulia")}),
          get("crystal2").partOf("crystal").end({remove("spr_castle_crustal_zz_gargulia")}).frees({"use_ladlewater"}),
          use("ladlewater")
              .plays(bowl, "use_ladle")
              .end({opacity("spr_castle_woter_zz_gargulia", 1), opacity("spr_castle_wood_amulet_zz_gargulia", 1)})
              .frees({"get_woodenamulet"}),
          get("woodenamulet").end({remove("spr_castle_wood_amulet_zz_gargulia")}),
          use("wolffigurine")
              .plays(wolves, "use_wolf")
              .end({opacity("spr_castle_wolfs_zz_gargulia", 1)})
              .logic({enable(kFigures)})
              .then([&game] { game.gates->Gate_MDown(kFigures); }),
      }};
}

ZoneRows tomb() {
  return {.name = "tomp",
          .steps = {
              get("wolffigurine2").partOf("wolffigurine").end({remove("spr_castle_wolffigurine2_zz_tomb")}),
              get("plummet").end({remove("spr_tomp_sh_plummet"), remove("spr_castle_plummet_zz_tomb")}),
              use("crystal")
                  .plays("anm_tomp_anm", "use_crustal")
                  .end({opacity("spr_castle_opendoor_zz_tomb", 1)})
                  .logic({enable(kTomb)}),
          }};
}

ZoneRows clock() {
  return {.name = "clock",
          .steps = {
              get("folderevidence")
                  .opensScene()
                  .end({remove("spr_clock_sh_folderevidence"), remove("spr_castle_folder_zz_clock"),
                        remove("spr_castle_folder_film")})
                  .frees({"use_crowskull"}),
              use("plummet")
                  .plays("anm_clock_anm_weght", "hh_weght1")
                  .end({opacity("spr_castle_end_zz_clock", 1), remove("spr_castle_clock_zz_clock"),
                        remove("spr_clock_pendulum")})
                  .frees({"get_wolffigurine3"}),
              get("wolffigurine3").partOf("wolffigurine").end({remove("spr_clock_sh_wolffigurine")}),
              use("crowskull")
                  .plays("anm_clock_anm_skull", "skull")
                  .end({opacity("spr_castle_scul_zz_clock", 1), opacity("spr_castle_opendoor_zz_clock", 1),
                        remove("spr_castle_coverclosezz_clock")})
                  .frees({"get_silvereagle"}),
              get("silvereagle").end({remove("spr_clock_sh_silvereagle"), remove("spr_castle_gold_zz_clock")}),
          }};
}

// The plant that is nearest snaps at whoever comes near.
void snap(Game& game) {
  std::string number;
  double least = 1e9;
  for (int head = 1; head <= kHeads; ++head) {
    const std::string plant = kHead + std::to_string(head);
    const double far = std::abs(game.stage.fromField(plant, game.platform.input.pointer()).x);
    if (far < least) number = std::to_string(head), least = far;
  }
  game.captions->ShowBbt("need_wiltpotion");
  game.sounds->SoundSfx("aud_touch_carnivorous_plant_castle");
  game.locks->Lock(true);
  apply(game, {loop(kHead + number, "head_idle" + number)});
  game.timers->StartTimer(kSnap, [&game, number] {
    apply(game, {loop(kHead + number, "head_static_" + number)});
    game.locks->Lock(false);
  });
}

ZoneRows bat(Game& game) {
  const std::string flowers = "anm_bat_anm_flowers", wilting = "anm_bat_anm_flowers_use";
  Names living{flowers};
  Effects snapping, wilted{remove(flowers),
                           opacity(wilting, 1),
                           remove("spr_castle_flowers_zz_bat"),
                           opacity("spr_castle_diedflowers_zz_bat", 1),
                           opacity("spr_castle_zz_bat", 1),
                           opacity("spr_castle_scull_zz_bat", 1)};
  for (int head = 1; head <= kHeads; ++head) {
    const std::string number = std::to_string(head);
    snapping.push_back(loop(kHead + number, "head_idle" + number));
    wilted.push_back(remove(kHead + number));
    living.push_back(kHead + number);
  }
  return {.name = "bat",
          .steps =
              {
                  use("wiltpotion")
                      .shows(snapping)
                      .moves([&game, living, wilting](const Action& end) {
                        for (const std::string& plant : living) game.anim->SwitchByAlpha(plant, wilting, 0.5);
                        game.timers->StartTimer(0.5, [&game, end] {
                          for (const char* found : {"spr_bat_goldeneagle", "spr_bat_crowskull"}) appear(game, found);
                          end();
                        });
                      })
                      .plays(wilting, "use_spray")
                      .end(wilted)
                      .frees({"get_goldeneagle", "get_crowskull", "use_eyebat"}),
                  get("goldeneagle").end({remove("spr_bat_shad_goldeneagle"), remove("spr_castle_zz_bat")}),
                  get("crowskull").end({remove("spr_bat_shad_crowskull"), remove("spr_castle_scull_zz_bat")}),
                  use("eyebat")
                      .plays("anm_bat_anm_use_bat", "use_bat")
                      .end({opacity("spr_castle_coveropen_zz_bat", 1), remove("spr_castle_copver_zz_bat"),
                            remove("spr_castle_shield_zz_bat"), opacity("spr_castle_shield_end_zz_bat", 1)})
                      .frees({"get_crystal4"}),
                  get("crystal4").partOf("crystal").end({remove("spr_castle_crustal_zz_bat")}),
              },
          .opens = {.PreOpen = [&game] { game.stage["gfx_bat_wiltpotion_zone"].onPress = [&game] { snap(game); }; }}};
}

RoomRows story(Game& game) {
  const std::string awake = "obj_castle_awake_vampiress";
  const auto last = [] { return when({"get_crystal1", "get_nailpuller"}, frees("use_levitationcard")); };
  return {
      .name = "castle",
      .exits = {"grm_castle_nearcastle", kFigures, kTomb},
      .backdrop = "hall",
      .ambience = "aud_castle_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .arrivals = {{"clk_anmscare3"}},
      .steps =
          {
              click("anmscare3")
                  .film({"vid_castle_vid_anim_scare3_274", "aud_vid_anim_scare3_274", "aud_castle_vid_anim_scare3_voc"})
                  .frees({"get_crystal1", "get_nailpuller"}),
              get("crystal1").partOf("crystal").end({remove("spr_castle_tr_crustal1_4")}).logic({last()}),
              get("nailpuller").end({remove("spr_castle_tr_nailer")}).logic({last()}),
              use("levitationcard")
                  .film({"vid_castle_vid_anim_levitation_192", "aud_vid_anim_levitation_192_mus"})
                  .end({remove("spr_castle_stone_tr"), opacity("spr_castle_slab_aside", 1)})
                  .logic({enable("gzz_castle_tomp")}),
              use("bloodbank")
                  .shows({reveal("anm_castle_and_blood")})
                  .plays("anm_castle_and_blood", "and_blood")
                  .end({remove("anm_castle_and_blood")})
                  .frees({"dlg_castle_vampiressa2"})
                  .leadsTo("dlg_castle_vampiressa2"),
              talk("castle_vampiressa2",
                   {.lines = {{.gives = "dropblood", .gesture = "give1", .after = {"end"}},
                              {.gives = "vampiressakey", .gesture = "give3", .after = {"end", "static"}}},
                    .figure = kVampiress})
                  .end({loop(kVampiress, "vampire_stand"), input(awake)}),
              get("dropblood"),
              get("vampiressakey"),
          },
      .zones = {bat(game), clock(), tomb(), gargoyle(game)},
      .videos = {{.clips = {"vid_castle_pendulum"}, .place = "rm_castle", .from = {"use_plummet"}},
                 {.clips = {"vid_clock_pendulum"}, .place = "zz_clock", .from = {"use_plummet"}}},
      .thoughts = {{awake, "castle_awake_vampiress"}},
      .nearMisses =
          {
              {"gfx_castle_levitationcard_zone", {"nailpuller"}},
              {"gfx_bat_wiltpotion_zone", {"firetorch", "ladlewater"}},
              {"gfx_castle_bloodbank_zone", {"ladlewater"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_castle(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
