// The shore of the lake, where the bonus chapter begins: the dragon has broken its wings and can't fly. Across the
// water is a spring that could heal it, and only an old boat to get there.
#include "game/core/game.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/cut_scenes.h"
#include "game/steps/objects/told_objects.h"
#include "game/steps/room.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kDragon = "vid_entrypointext_drago_static_61", kIntro = "vid_entrypointext_vid_intro",
                  kTriesToFly = "vid_entrypointext_drago_tryfly_67", kLock = "gfx_barnext_barnkeyext_zone_idle",
                  kOarlocks = "obj_boatext_paddlesext_boatext_zone";

class EntryPointExt : public Room {
 public:
  explicit EntryPointExt(Game& game) : Room(game, {.name = "entrypointext"}) { rows = story(); }

  void MakeObjects() override {
    Room::MakeObjects();
    for (const std::string& video : {kIntro, kTriesToFly}) makeVideo(game, video);
  }

  void PreOpen() override {
    Room::PreOpen();
    if (!begun()) game.cutScenes->Darken(name);
  }

  void Open() override {
    if (begun()) return Room::Open();
    game.cutScenes->Start({kIntro, "aud_intro_ext", "aud_introext_1_voc", "", 1}, [this] {
      game.cutScenes->Start({kTriesToFly, "aud_drago_tryfly"}, [this] { Room::Open(); });
    });
  }

 private:
  RoomRows story();
  Step talisman(const std::string& number, const std::string& sequence);
  ZoneRows barn();
  ZoneRows boat();
  ZoneRows frogs();
  bool begun() const { return game.progress->IsEventDone("opn_entrypointext"); }
};

// The second one, whichever it is, opens the box.
Step EntryPointExt::talisman(const std::string& number, const std::string& sequence) {
  const Names both{"use_woodtalismanext1", "use_woodtalismanext2"};
  const std::string placed = "anm_entrypointext_woodtalismanext" + number;
  return use("woodtalismanext" + number)
      .shows({reveal("spr_entrypointext_talismanwood" + number)})
      .plays(placed, sequence)
      .playsLast({both[number == "1"]}, "anm_entrypointext_box", "az_boxopen", "aud_open_box_entrypointext")
      .sounds("aud_use_woodtalisman" + number + "ext_entrypointext")
      .end({remove(placed), reveal("spr_entrypointext_talismanwood" + number)})
      .logic({when(both, frees("get_nailsext")), when(both, frees("get_brokennetext"))});
}

RoomRows EntryPointExt::story() {
  const std::string log = "anm_entrypointext_log", spring = "grm_entrypointext_sacredsourceext";
  const Conversation dragon{.lines = {{},
                                      {},
                                      {.gives = "woodtalismanext1",
                                       .gesture = "giv_normal_2lvl",
                                       .after = {"palm_normal", "dragon_statick_normal"}}},
                            .figure = kDragon};
  return {
      .name = "entrypointext",
      .exits = {"gho_entrypointext_barnhoext", "gmg_entrypointext_swimmingext", spring},
      .backdrop = "lake",
      .ambience = "aud_silverlake_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .steps =
          {
              talk("entrypointext_dragonext1", dragon)
                  .frees({"use_woodtalismanext1", "use_woodtalismanext2", "use_axeext_entrypointext"})
                  .logic({enable("gzz_entrypointext_frogsext"), enable("gzz_entrypointext_boatext"),
                          enable("gzz_entrypointext_barnext")}),
              get("woodtalismanext1"),
              use("axeext_entrypointext")
                  .plays(log, "use_axe")
                  .sounds("aud_use_axeext_entrypointext")
                  .frees({"get_boardsext"}),
              get("boardsext"),
              talisman("1", "use_talismanwood"),
              talisman("2", "use_talismanwood2"),
              get("nailsext"),
              get("brokennetext").opensScene(),
          },
      .zones = {barn(), boat(), frogs()},
      .consequences = {{{"win_swimmingext"}, {openGate(spring)}, true}},
      .videos = {{.clips = {kDragon}, .place = "rm_entrypointext", .from = {"opn_entrypointext"}}},
      .thoughts = {{kLock, "need_barnkeyext"}, {kOarlocks, "need_paddlesext_boatext"}},
      .nearMisses =
          {
              {"obj_boatext_paddlesext_boatext_zone", {"paddlesext"}, "paddlesext_boatext_before_frogs"},
              {"gfx_entrypointext_axeext_entrypointext_zone", {"knifeext"}},
              {"gfx_frogsext_paddlesext_frogsext_zone", {"knifeext"}},
              {"gfx_entrypointext_woodtalismanext2_zone", {"woodtalismanext1"}},
              {"gfx_entrypointext_woodtalismanext1_zone", {"woodtalismanext2"}},
              {"vid_entrypointext_drago_static_61", {"livingwaterext", "deadwaterext"}, "dragon_waters"},
          },
  };
}

ZoneRows EntryPointExt::barn() {
  const std::string door = "anm_barnext_anm", key = "spr_barnext_key";
  const Names things{"get_knifehandleext", "get_paddlesext"};
  return {.name = "barnext",
          .steps = {
              get("knifehandleext").end({when(things, remove(kLock))}).logic({when(things, frees("use_barnkeyext"))}),
              get("paddlesext").end({when(things, remove(kLock))}).logic({when(things, frees("use_barnkeyext"))}),
              use("barnkeyext")
                  .shows({reveal(key)})
                  .plays(door, "use_key")
                  .end({opacity("spr_entrypointext_key_trinket", 1), reveal(key)})
                  .frees({"clk_barnkeyext"}),
              click("barnkeyext")
                  .takesAlong({key})
                  .plays(door, "click_key1")
                  .sounds("aud_touch_barnkeyext_entrypointext")
                  .end({remove(key), remove("spr_entrypointext_key_trinket"), remove("spr_entrypointext_door_cl"),
                        opacity("spr_entrypointext_door_op", 1)})
                  .logic({enable("gho_entrypointext_barnhoext")}),
          }};
}

// Boards, nails and paddles go in in any order, and then the river is next.
ZoneRows EntryPointExt::boat() {
  const std::string knife = "anm_boatext_knife", boards = "anm_boatext_wood", patch = "anm_boatext_nail",
                    paddles = "anm_boatext_paddle", nails = "spr_boatext_nails_in_the_new_boards";
  const Names repairs{"use_boardsext", "use_nailsext", "use_paddlesext_boatext"};
  const Effect ready = when(repairs, frees("clk_boatrepair")), nailed = when({repairs[0], repairs[1]}, reveal(nails));
  return {
      .name = "boatext",
      .steps = {
          get("emblemcentaurext1").partOf("emblemcentaurext").end({remove("spr_entrypointext_boat_emblemcentaurext1")}),
          use("knifehandleext")
              .plays(knife, "knife1")
              .end({reveal("spr_entrypointext_boat_up_knife")})
              .frees({"get_knifeext"}),
          get("knifeext")
              .plays(knife, "knife2")
              .sounds("aud_touch_dagger_entrypointext")
              .end({remove(knife), remove("spr_entrypointext_boat_up_knife"), remove("spr_entrypointext_boat_knife")}),
          use("boardsext")
              .plays(boards, "wood")
              .end({nailed, reveal("spr_entrypointext_boat_boards"), remove("spr_entrypointext_boat_hole")})
              .logic({ready}),
          use("nailsext")
              .plays(patch, "nail")
              .end({reveal("spr_entrypointext_boat_nail"), remove("spr_entrypointext_boat_planks"), nailed})
              .logic({ready}),
          use("paddlesext_boatext")
              .plays(paddles, "paddle")
              .sounds("aud_use_paddlesext_2_entrypointext")
              .end({reveal("spr_entrypointext_boat_paddle"), remove("spr_entrypointext_boat_oarlocks")})
              .logic({ready}),
          click("boatrepair")
              .makesUpFor("get_emblemcentaurext1")
              .takesAlong({boards, patch, paddles, nails})
              .plays("anm_boatext_boat", "final")
              .sounds("aud_touch_boardsext_entrypointext")
              .end({remove(boards), remove(patch), remove(paddles), remove(nails),
                    remove("spr_entrypointext_boat_nail"), remove("spr_entrypointext_boat_boards"),
                    remove("spr_entrypointext_boat_paddle"), reveal("spr_entrypointext_boat_tr1")})
              .logic({enable("gmg_entrypointext_swimmingext")})
              .then([this] { game.gates->Gate_MDown("gmg_entrypointext_swimmingext"); }),
      }};
}

ZoneRows EntryPointExt::frogs() {
  return {
      .name = "frogsext",
      .steps =
          {
              get("oldbootext").opensScene().end({remove("spr_frogsext_trash_boot"), remove("spr_entrypointext_boot")}),
              use("paddlesext_frogsext")
                  .plays("anm_frogsext_amulet", "use_paddle")
                  .sounds("aud_use_paddlesext_entrypointext")
                  .end({remove("spr_entrypointext_zz_frogsext")})
                  .frees({"get_woodtalismanext2", "use_paddlesext_boatext"})
                  .logic({remove(kOarlocks)}),
              get("woodtalismanext2").end({remove("spr_frogsext_sh_wood_am")}),
          },
      .notes = {{.closed = "spr_frogsext_note", .opened = "spr_frogsext_note_big"}}};
}

}  // namespace

std::unique_ptr<Module> rm_entrypointext(Game& game) { return std::make_unique<EntryPointExt>(game); }

}  // namespace game
