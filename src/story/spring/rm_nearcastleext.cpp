// The way to the castle, which can't be seen for fog. Somewhere in it stands the lady whom Rivod's message is for.
#include "game/core/game.h"
#include "game/steps/room.h"
#include "game/toolkit/anim.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kFog = "anm_nearcastleext_anm_static_smoke", kLady = "anm_nearcastleext_anm_static_vampir";
constexpr double kBlowing = 3;  // seconds: as long as the bellows blow, she comes out of the fog

ZoneRows attic() {
  const std::string door = "anm_atticext_anm", key = "spr_atticext_key";
  return {
      .name = "atticext",
      .steps = {
          get("pliersext").end({remove("spr_nearcastleext_zz_attic_pas")}),
          get("clutchbagext").opensScene().end({remove("spr_nearcastleext_zz_attic_bag")}),
          use("attickeyext").shows({reveal(key)}).plays(door, "use_key").end({reveal(key)}).frees({"clk_attickeyext"}),
          click("attickeyext")
              .takesAlong({key})
              .plays(door, "click")
              .sounds("aud_touch_attickeyext_nearcastleext")
              .end({remove(key), opacity("spr_nearcastleext_zz_attic_doorop", 1)})
              .logic({enable("gho_nearcastleext_attichoext")}),
      }};
}

ZoneRows suitcase() {
  const std::string earth = "anm_suitcaseext_anm_use_shovel", lock = "anm_suitcaseext_anm_use_mehanizm",
                    inRoom = "spr_nearcastleext_zz_suit_";
  return {.name = "suitcaseext",
          .steps = {
              use("shovelext").plays(earth, "use_shovel").end({remove(inRoom + "ea")}).frees({"get_vampiresymbolext"}),
              get("vampiresymbolext").end({remove("spr_suitcaseext_sh_vampiresymbolext"), remove(inRoom + "am")}),
              use("zipsuitcaseext")
                  .plays(lock, "use_mehanizm")
                  .end({opacity(inRoom + "gear", 1)})
                  .frees({"clk_zipsuitcaseext"}),
              click("zipsuitcaseext")
                  .plays(lock, "click_mehanizm1")
                  .sounds("aud_touch_zipsuitcaseext_nearcastleext")
                  .begin({opacity(inRoom + "op", 1), remove(inRoom + "cl"), remove(inRoom + "gear"),
                          opacity(inRoom + "key", 1), opacity(inRoom + "ietter", 1)})
                  .logic({reveal("spr_suitcaseext_roll"), reveal("spr_suitcaseext_attickeyext")})
                  .frees({"clk_notesuitcaseext"}),
              click("notesuitcaseext")
                  .reads({.closed = "spr_suitcaseext_roll",
                          .opened = "spr_suitcaseext_scroll_big",
                          .caption = "zipsuitcaseext_note",
                          .holds = false,
                          .vanishes = true})
                  .end({remove(inRoom + "ietter")})
                  .frees({"get_attickeyext"}),
              get("attickeyext").end({remove("spr_suitcaseext_sh_attickeyext"), remove(inRoom + "key")}),
          }};
}

ZoneRows fountain(Game& game) {
  const std::string bowl = "anm_fountainext_anm_use_amulet", inRoom = "spr_nearcastleext_zz_fount_",
                    leaves = "spr_fountainext_leaves";
  return {.name = "fountainext",
          .steps = {
              get("lemonext")
                  .end({remove("spr_fountainext_statick_sh_limon"), remove(inRoom + "lem")})
                  .frees({"clk_trashremoveext"}),
              click("trashremoveext")
                  .moves([&game, leaves](const Action& end) { game.anim->Light(leaves, false, 1, 0.8, end); })
                  .plays(bowl, "click_leafs")
                  .sounds("aud_touch_leafs_nearcastleext")
                  .end({remove(leaves), remove(inRoom + "list")})
                  .frees({"use_vampiresymbolext"}),
              use("vampiresymbolext")
                  .plays(bowl, "use_amulet")
                  .end({opacity(inRoom + "am", 1)})
                  .frees({"clk_onvampiresymbolext"}),
              click("onvampiresymbolext")
                  .plays(bowl, "click_amulet1")
                  .sounds("aud_touch_vampiresymbolext_nearcastleext")
                  .end({remove(inRoom + "am"), opacity(inRoom + "cupop", 1), remove(inRoom + "cupcl")})
                  .frees({"get_roseext"}),
              get("roseext").end({remove(inRoom + "rose")}),
          }};
}

RoomRows story(Game& game) {
  const std::string bellows = "anm_nearcastleext_anm_use_furs";
  return {
      .name = "nearcastleext",
      .exits = {"grm_nearcastleext_swampsext", "gho_nearcastleext_attichoext"},
      .backdrop = "castle",
      .ambience = "aud_nearcastle_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .arrivals = {{"clk_fogzoomext"}},
      .steps =
          {
              click("fogzoomext").looksAt(kFog).frees({"use_bellowsext"}),
              use("axeext_nearcastleext")
                  .plays("anm_nearcastleext_anm_use_ax", "use_ax")
                  .sounds("aud_use_axeext_nearcastleext")
                  .frees({"get_sticksext"}),
              get("sticksext").opensScene().end({remove("spr_nearcastleext_logs_sh")}),
              use("ropeladderext")
                  .plays("anm_nearcastleext_anm_use_stairs", "use_stairs")
                  .logic({enable("gzz_nearcastleext_atticext")}),
              use("bellowsext")
                  .moves([&game, bellows](const Action& end) {
                    game.stage[kLady].visible = true;
                    game.stage[kLady].opacity = 0;
                    game.anim->Light(kFog, false, 1, kBlowing);
                    game.anim->Light(kLady, true, 1, kBlowing);
                    game.anim->Light(bellows, true, 1, 0.5);
                    end();
                  })
                  .plays(bellows, "use_furs")
                  .end({remove(kFog), remove(bellows), reveal(kLady)})
                  .frees({"use_messageext"}),
              // From the message to the star it is all one scene, so it is remembered as one.
              use("messageext")
                  .inChain()
                  .plays(kLady, "use_letter1")
                  .frees({"dlg_nearcastleext_vampiressext"})
                  .leadsTo("dlg_nearcastleext_vampiressext"),
              talk("nearcastleext_vampiressext", {.lines = {{}}, .figure = kLady})
                  .inChain()
                  .end({loop(kLady, "static_vampir")})
                  .frees({"clk_anmkindnessext2"})
                  .leadsTo("clk_anmkindnessext2"),
              click("anmkindnessext2")
                  .endsChain({"use_messageext", "dlg_nearcastleext_vampiressext"})
                  .film({"vid_nearcastleext_star", "aud_vid_nearcastle_star"})
                  .frees({"get_starvirtueext2"}),
              get("starvirtueext2").logic({shines(game, "starvirtueext2")}),
          },
      .zones = {attic(), suitcase(), fountain(game)},
      .videos = {{.clips = {"vid_nearcastleext_star_statics_104"},
                  .place = "rm_nearcastleext",
                  .from = {"clk_anmkindnessext2"},
                  .until = {"get_starvirtueext2"}}},
      .nearMisses =
          {
              {"gfx_nearcastleext_ropeladderext_zone", {"ropeext"}, "rope_nearcastleext_ropeladderext_zone"},
              {"gfx_nearcastleext_bellowsext_zone", {"messageext"}},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_nearcastleext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
