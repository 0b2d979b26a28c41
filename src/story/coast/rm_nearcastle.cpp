// Before the castle. A vampiress stands there in silver chains; whoever frees her gets into the castle, and whoever
// has been inside can drive away the crows on the way to the lake.
#include "game/core/game.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/locks.h"
#include "game/steps/room.h"
#include "game/steps/steps.h"
#include "game/toolkit/anim.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::string kVampiress = "anm_nearcastle_static_vampir", kCrows = "vid_nearcastle_vid_crow_static",
                  kAngry = "vid_nearcastle_vid_crow_angry", kFlight = "vid_nearcastle_vid_crow_flyaway",
                  kLock = "gmg_nearcastle_castlelock", kPile = "spr_nearcastle_zz_bo_bones";
constexpr int kPiles = 4;       // of bones
constexpr double kGoes = 0.25;  // seconds until one is gone

ZoneRows silverChains(Game& game) {
  const auto cry = [&game] {
    game.sounds->SoundVoice("aud_silverchains_screamhelp_voc", 0, "bbt_silverchains_screamhelp");
    game.captions->ShowBbt("silverchains_screamhelp");
  };
  const std::string lock = "anm_silverchains_use_silverkey";
  return {
      .name = "silverchains",
      .steps =
          {
              click("screamhelp").video("vid_silverchains_screamhelp_voc").sounds("").shows({run(cry)}),
              get("wolffigurine1")
                  .partOf("wolffigurine")
                  .end({remove("spr_nearcastle_vampir_wulf")})
                  .frees({"use_silverkey"}),
              use("silverkey")
                  .plays(lock, "use_silverkey")
                  .end({opacity("spr_nearcastle_vampir_key", 1)})
                  .frees({"clk_silverchains"}),
              click("silverchains")
                  .plays(lock, "click_silverkey1")
                  .end({loop(kVampiress, "static_vampir1"), remove("spr_nearcastle_vampir_key"),
                        opacity("spr_nearcastle_vampir_chain_end", 1), opacity("spr_nearcastle_vampir_chain_end2", 1)})
                  .frees({"dlg_nearcastle_vampiressa1"}),
          },
      .arrival = "clk_screamhelp"};
}

ZoneRows castleDoor(Game& game) {
  const std::string cups = "anm_castledoor_cups", skull = "anm_castledoor_amulet";
  return {.name = "castledoor",
          .steps = {
              use("sponge").plays(cups, "cups").frees({"get_solventsponge"}),
              get("solventsponge").end({remove("spr_castledoor_sh_cups_final")}),
              use("skull")
                  .plays(skull, "skull")
                  .end({remove("spr_nearcastle_zz_cadoor_tr")})
                  .frees({"clk_skullcastledoor"}),
              click("skullcastledoor")
                  .plays(skull, "clisk_skull")
                  .sounds("aud_touch_skull_nearcastle")
                  .logic({enable(kLock)})
                  .then([&game] { game.gates->Gate_MDown(kLock); }),
          }};
}

ZoneRows fountain() {
  const std::string statue = "anm_fountain_dragoheart", water = "anm_fountain_use_ladlewater";
  return {.name = "fountain",
          .steps = {
              use("dragonheart")
                  .plays(statue, "use_dragoheart")
                  .end({opacity("spr_nearcastle_zz_fou_leggive", 1), opacity("spr_nearcastle_zz_fou_heart", 1),
                        remove("spr_nearcastle_zz_fou_leg")})
                  .frees({"get_silverkey"}),
              get("silverkey").end({remove("spr_fountain_sh_silverkey")}),
              use("ladle").plays(water, "use_ladlewater2").frees({"get_ladlewater"}).leadsTo("get_ladlewater"),
              get("ladlewater").end({remove(water)}),
          }};
}

ZoneRows fence() {
  const std::string boards = "anm_fence_use_nailer", lid = "anm_fence_use_hexahedron";
  return {.name = "fence",
          .steps = {
              use("nailpuller")
                  .plays(boards, "use_nailer")
                  .end({remove("spr_nearcastle_zz_fen_log1"), remove("spr_nearcastle_zz_fen_log"),
                        opacity("spr_nearcastle_zz_fen_log_tr", 1)})
                  .frees({"get_ladle", "use_hexahedron"}),
              get("ladle").end({remove("spr_nearcastle_zz_fen_spoon")}),
              use("hexahedron")
                  .plays(lid, "use_hexahedron")
                  .end({opacity("spr_nearcastle_zz_fen_op", 1), remove("spr_nearcastle_zz_fen_cl")})
                  .frees({"get_crystal3"}),
              get("crystal3").partOf("crystal").end({remove("spr_nearcastle_zz_fen_am")}),
          }};
}

ZoneRows bones(Game& game) {
  const std::string chest = "anm_bones_chest", open = "spr_nearcastle_zz_bo_cup";
  const ZoneHuntRows treasure{
      .name = "bones",
      .reward = "petards",
      .things =
          {{"aaa", "crown"}, {"bbb", "goblet"}, {"ccc", "pearl"}, {"ddd", "dagger"}, {"eee", "ring"}, {"fff", "mask"}},
      .clutter = {"skull", "bones", "candle", "scroll", "chain", "bottle", "coin", "book", "cloth", "rock", "lantern",
                  "helmet", "urn", "censer", "vase", "banner", "candlesticks", "idol"},
      .rewardOpens = true};
  Effects cleared{remove("spr_nearcastle_zz_bo_heap")};
  for (int pile = 1; pile <= kPiles; ++pile) cleared.push_back(remove(kPile + std::to_string(pile)));
  return {.name = "bones",
          .steps =
              {
                  click("bones").sounds("").end(cleared).frees({"use_dropblood"}),
                  use("dropblood")
                      .plays(chest, "use_dropblood")
                      .end({opacity("spr_nearcastle_zz_bo_am", 1)})
                      .frees({"clk_dropblood"}),
                  click("dropblood")
                      .plays(chest, "click_dropblood1")
                      .sounds("aud_touch_chest_nearcastle")
                      .end({stand(chest, "end_dropblood2", 0), remove("spr_nearcastle_zz_bo_am"), remove(open + "cl"),
                            opacity(open + "op", 1), opacity(open + "ho", 1)}),
                  win("bones").sounds("").end({remove(open + "ho")}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, treasure), {"clk_dropblood"}}};
}

RoomRows story(Game& game) {
  const std::string room = "rm_nearcastle", door = "anm_nearcastle_open_door", free = "obj_nearcastle_free_vampiress",
                    boarded = "obj_nearcastle_boarded_fence";
  const Names crows{"clk_screamvampiressa"}, gone{"use_firepetards"};
  return {.name = "nearcastle",
          .exits = {"grm_nearcastle_swamps", kLock, "grm_nearcastle_castle", "grm_nearcastle_silverlake"},
          .backdrop = "castle",
          .ambience = "aud_nearcastle_env",
          .theme = "reserved/aud_danger_moment2_mus",
          .arrivals = {{"clk_screamvampiressa"}, {"clk_opncastledoor", {"win_castlelock"}}},
          .steps =
              {
                  click("screamvampiressa")
                      .film({"vid_nearcastle_vid_vamp_scream", "aud_vid_vamp_scream",
                             "aud_nearcastle_vid_vamp_scream_voc"}),
                  talk("nearcastle_vampiressa1",
                       {.lines = {{}, {.gives = "skull", .gesture = "give2", .after = {"end", "static"}}, {}},
                        .figure = kVampiress})
                      .end({input(free)}),
                  get("skull"),
                  click("opncastledoor")
                      .plays(door, "open_door")
                      .sounds("aud_vampiressa_go_away_nearcastle")
                      .moves([&game](const Action& end) { game.anim->Light(kVampiress, false, 1, 0.3, end); })
                      .plays(door, "end_vampir")
                      .end({remove(kVampiress), remove(free), remove(boarded)})
                      .logic({openGate("grm_nearcastle_castle"), enable("gzz_nearcastle_fence")}),
                  use("firepetards")
                      .video(kFlight)
                      .touched(kAngry, "")
                      .touchSounds("aud_touch_crows_nearcastle")
                      .logic({openGate("grm_nearcastle_silverlake")}),
              },
          .zones = {bones(game), fence(), fountain(), castleDoor(game), silverChains(game)},
          .consequences = {{{"win_castlelock"}, {frees("clk_opncastledoor")}}},
          .videos = {{.clips = {kCrows},
                      .place = room,
                      .from = crows,
                      .until = gone,
                      .least = 1,
                      .most = 2,
                      .reactions = {kAngry, kFlight}}},
          .sounds = {{"aud_zz_fountain_env", "zz_fountain"},
                     {"aud_zz_castledoor_env", "zz_castledoor"},
                     {"aud_rm_nearcastle_crows_env", room, crows, gone}},
          .thoughts = {{free, "nearcastle_free_vampiress"}, {boarded, "nearcastle_boarded_fence"}},
          .nearMisses = {
              {"gfx_nearcastle_firepetards_zone", {"firetorch"}},
              {"gfx_silverchains_silverkey_zone", {"solventsponge"}},
              {"gfx_bones_dropblood_zone", {"nailpuller"}},
              {kVampiress, {"sponge", "skull"}},
              {"spr_nearcastle_basin", {"sponge"}, "sponge_in_water"},
              {"gfx_fountain_ladle_zone", {"sponge"}, "sponge_in_water"},
              {"anm_fountain_use_ladlewater", {"sponge"}, "sponge_in_water"},
              {"anm_castledoor_cups", {"ladle"}},
          }};
}

// The chest lies under four piles of bones, and a click clears one of them. That is remembered.
class NearCastle : public Room {
 public:
  explicit NearCastle(Game& game) : Room(game, story(game)) {}

  void MakeObjects() override {
    Room::MakeObjects();
    for (int pile = 1; pile <= kPiles; ++pile) {
      game.stage.create(Kind::Sprite, still(pile), "zz_bones");
      Object& gone = game.stage.create(Kind::Animation, moving(pile), "zz_bones");
      gone.look = "none";
      gone.clips["click" + std::to_string(pile)].seconds = kGoes;
    }
  }

  void Init() override {
    game.stage[kHeap].onPress = [this] { clear(); };
    Room::Init();
  }

  void PreOpen() override {
    for (int pile = 1; pile <= cleared(); ++pile)
      apply(game, {remove(still(pile)), stand(moving(pile), "click" + std::to_string(pile))});
    Room::PreOpen();
  }

 private:
  static std::string still(int pile) { return kPile + std::to_string(pile); }
  static std::string moving(int pile) { return "anm_bones_click" + std::to_string(pile); }

  int cleared() const {
    const Value& count = game.progress->find(kStep)->state;
    if (game.progress->IsEventDone(kStep)) return kPiles;
    return count.is_number_integer() && count >= 0 && count < kPiles ? count.get<int>() : 0;
  }

  void clear() {
    const int pile = cleared() + 1;
    const std::string number = std::to_string(pile);
    const bool isLast = pile == kPiles;
    if (isLast) game.locks->Lock(true);
    else game.progress->find(kStep)->state = pile;  // at once, for the next click
    game.anim->Light(still(pile), false, 1, kGoes);
    const Action end = [this, pile, isLast] {
      game.stage.remove(still(pile));
      if (!isLast) return;
      game.locks->Lock(false);
      game.steps->perform(kStep);
    };
    game.anim->AnimPlay(moving(pile), "click" + number, end, "aud_zz_bones_click_off_bones_" + number);
  }

  inline static const std::string kStep = "clk_bones", kHeap = "gfx_bones_clk_bones_zone";
};

}  // namespace

std::unique_ptr<Module> rm_nearcastle(Game& game) { return std::make_unique<NearCastle>(game); }

}  // namespace game
