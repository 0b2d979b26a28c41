// Rivod's house. Astrid hides in the closet and gives the evidence to whoever brings Rivod's medallion.
//
// The rest of the room is a chain through its four close-ups: the portrait, the child's chest and the mirror lead to
// the writing table, where the order for the patrolman of the street is made.
#include "game/core/game.h"
#include "game/core/room_transitions.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/sounds.h"
#include "game/steps/appear.h"
#include "game/steps/room.h"
#include "game/toolkit/timers.h"
#include "story/town/modules.h"
#include "story/town/small_talk.h"

namespace game {

namespace {

const std::string kAstrid = "anm_edorahouse_anm_static_astrid";

// The scene file lays them into a heap, with the other toys.
ZoneHuntRows toys() {
  return {
      .name = "childchest",
      .reward = "councilicon1",
      .things = {{"aaa", "boat"}, {"bbb", "bell"}, {"ccc", "sweet"}, {"ddd", "mask"}, {"eee", "die"}, {"fff", "yarn"}},
      .restStays = true};
}

class EdoraHouse : public Room {
 public:
  explicit EdoraHouse(Game& game) : Room(game, {.name = "edorahouse"}) { rows = story(); }

  void MakeObjects() override;

 private:
  RoomRows story();
  ZoneRows portrait();
  ZoneRows childChest();
  ZoneRows mirror();
  ZoneRows writingTable();
  void lookAtCloset(const Action& end);
};

RoomRows EdoraHouse::story() {
  const Conversation astrid{.lines = {{.voice = "aud_astrid_1_voc"},
                                      {.voice = "aud_astrid_2_voc",
                                       .gives = "evidence",
                                       .gesture = "give_evidence",
                                       .after = {"end_evidence1", "statick"}}},
                            .figure = kAstrid};
  return {
      .name = "edorahouse",
      .exits = {"grm_edorahouse_square", "gho_edorahouse_members"},
      .backdrop = "room",
      .ambience = "aud_edorahouse_env",
      .arrivals = {{"clk_astrid"}},
      .steps =
          {
              click("astrid")
                  .sounds("")
                  .moves([this](const Action& end) { lookAtCloset(end); })
                  .end({loop(kAstrid, "astrid_incloset")}),
              use("medallionedora")
                  .plays(kAstrid, "astrid_exit")
                  .touched(kAstrid, "idle_incloset3", "astrid_incloset")
                  .touchSounds("aud_touch_astrid_edorahouse")
                  .frees({"dlg_edorahouse_astrid1"})
                  .leadsTo("dlg_edorahouse_astrid1"),
              talk("edorahouse_astrid1", astrid)
                  .shows({run([this] { appear(game, "spr_edorahouse_door_cl"); })})
                  .end({reveal("spr_edorahouse_door_cl"), remove("anm_edorahouse_anm_click3"),
                        loop(kAstrid, "astrid_static"), input(kAstrid),
                        run([this] { game.stage[kAstrid].depth = 3; })}),
              get("evidence").opensScene(),
          },
      .zones = {portrait(), childChest(), mirror(), writingTable()},
      .consequences = {{{"opn_edorahouse"}, {loop("vid_edorahouse_life", "")}},
                       {{"use_astridwrap"}, {reveal("spr_edorahouse_astrid_shawl")}}},
      .thoughts = {{"obj_consolemirror_drawer", "consolemirror_drawer"}},
      .nearMisses =
          {
              {"anm_edorahouse_anm_static_astrid", {"astridwrap"}, "astrid_shawl"},
              {"anm_edorahouse_anm_static_astrid", {"keychild"}, "astrid_key"},
              {"gfx_consolemirror_angelwing_zone", {"feather"}, "angel_feather"},
              {"gfx_consolemirror_handlebox_zone", {"keychild"}, "need_handlebox"},
              {"gfx_writingtable_ink_zone", {"royalseal"}, "need_ink"},
              {"gfx_writingtable_feather_zone", {"royalseal"}, "need_feather"},
          },
  };
}

ZoneRows EdoraHouse::portrait() {
  const std::string picture = "anm_portrait_anm", members = "gho_edorahouse_members";
  return {
      .name = "portrait",
      .steps =
          {
              get("councilicon2").end({remove("spr_portrait_councilicon2_sh"), remove("spr_edorahouse_portrait_tr")}),
              use("portraitpart")
                  .makesUpFor("get_councilicon2")
                  .plays(picture, "mended")
                  .plays(picture, "use_part")
                  .touched(picture, "idle_portrait")
                  .touchSounds("aud_touch_clothes")
                  .end({remove("spr_edorahouse_portrait")})
                  .logic({enable(members)})
                  .then([this, members] { game.gates->Gate_MDown(members); }),
          },
      .notes = {{.closed = "obj_portrait_bbt_write",
                 .opened = "spr_portrait_tex",
                 .caption = "portrait_note",
                 .holds = false}}};
}

ZoneRows EdoraHouse::childChest() {
  const std::string chest = "anm_childchest_anm";
  return {
      .name = "childchest",
      .steps =
          {
              get("portraitpart3")
                  .partOf("portraitpart")
                  .end({remove("spr_childchest_port_sh"), remove("spr_edorahouse_child_pic")})
                  .frees({"use_keychild"}),
              use("keychild")
                  .plays(chest, "use_key")
                  .touched(chest, "ìdle_needkey")
                  .touchSounds("aud_touch_medium_door")
                  .end({stand(chest, "click_key", 0), reveal("spr_edorahouse_child_key")})
                  .frees({"clk_childchest"}),
              click("childchest")
                  .plays(chest, "click_key")
                  .sounds("aud_clk_childchestkey_edorahouse")
                  .end({enable("spr_childchest_note_tr"), remove("spr_edorahouse_child_cupcl"),
                        reveal("spr_edorahouse_child_cupop")})
                  .logic({reveal("spr_childchest_note_tr"), reveal("obj_childchest_ho_root")}),
          },
      .notes = {{.closed = "spr_childchest_note_tr", .opened = "spr_childchest_note", .caption = "childchest_note"}},
      .puzzle = {std::make_shared<ZoneHunt>(game, toys()), {"clk_childchest"}}};
}

ZoneRows EdoraHouse::mirror() {
  const std::string handle = "anm_consolemirror_anm_handle", angel = "anm_consolemirror_anm_angel";
  return {.name = "consolemirror",
          .steps =
              {
                  click("consolemirror1")
                      .plays(handle, "broke_handle")
                      .end({stand(handle, "idle_needhandle", 0), remove("spr_edorahouse_consol_pen")})
                      .frees({"use_handlebox"}),
                  use("handlebox")
                      .plays(handle, "use_handle")
                      .touched(handle, "idle_needhandle")
                      .touchSounds("aud_touch_small_wood")
                      .end({stand(handle, "click_handle", 0), reveal("spr_edorahouse_consol_box_1")})
                      .frees({"clk_consolemirror2"}),
                  click("consolemirror2")
                      .plays(handle, "click_handle")
                      .end({reveal("spr_edorahouse_consol_op_box"), remove("spr_edorahouse_consol_cl_box"),
                            remove("spr_edorahouse_consol_box_1")})
                      .frees({"get_portraitpart2"}),
                  get("portraitpart2").partOf("portraitpart"),
                  use("angelwing")
                      .plays(angel, "use_wing")
                      .touched(angel, "idle_needwing")
                      .touchSounds("aud_touch_small_stone")
                      .end({reveal("spr_edorahouse_consol_wing"), reveal("spr_edorahouse_consol_cupop"),
                            reveal("spr_edorahouse_consol_shawl"), reveal("spr_edorahouse_consol_tr"),
                            reveal("spr_edorahouse_consol_shadow")})
                      .frees({"get_astridwrap"}),
                  get("astridwrap").end({remove("spr_edorahouse_consol_shawl")}),
              },
          .notes = {{.closed = "spr_consolemirror_note_tr",
                     .opened = "spr_consolemirror_note",
                     .caption = "consolemirror_note"}}};
}

// A box that two icons of the council open, and a sheet of paper that wants ink, a feather and a seal.
ZoneRows EdoraHouse::writingTable() {
  const std::string cover = "anm_writingtable_anm_cover", paper = "anm_writingtable_anm_paper",
                    ink = "anm_writingtable_anm_ink";
  const Names both{"use_councilicon1", "use_councilicon2"};
  const auto icon = [&](const std::string& number, const std::string& sequence, const std::string& inRoom) {
    return use("councilicon" + number)
        .plays(cover, sequence)
        .touched(cover, "idle_cover")
        .touchSounds("aud_touch_small_wood")
        .begin({reveal("spr_writingtable_councilicon" + number)})
        .end({reveal(inRoom), when(both, stand(cover, "use_um_2_1")),  // whichever came first
              when(both, reveal("spr_writingtable_light"))})
        .logic({when(both, frees("clk_writingtable"))});
  };
  const Names onCover{"spr_writingtable_light", "spr_writingtable_councilicon1", "spr_writingtable_councilicon2"};
  Effects opened{remove("spr_edorahouse_writing_am"), remove("spr_edorahouse_writing_am1"),
                 remove("spr_edorahouse_writing_boxop"), reveal("spr_edorahouse_writing_boxcl")};
  for (const std::string& thing : onCover) opened.push_back(remove(thing));
  for (const std::string treasure : {"keyfavn", "ancientamulet", "royalseal"})
    opened.push_back(reveal("spr_writingtable_" + treasure + "_sh"));
  return {
      .name = "writingtable",
      .steps = {
          get("amuletdragon2").end({remove("spr_writingtable_sh_amuletdragon2"), remove("spr_edorahouse_writing_tr")}),
          icon("1", "use_um_1", "spr_edorahouse_writing_am"),
          icon("2", "use_um_2_1", "spr_edorahouse_writing_am1"),
          click("writingtable")
              .takesAlong(onCover)
              .plays(cover, "open_cover")
              .end(opened)
              .frees({"get_keyfavn", "get_ancientamulet", "get_royalseal"}),
          get("keyfavn"),
          get("ancientamulet"),
          get("royalseal").makesUpFor("get_keyfavn"),  // the town is left behind
          use("ink")
              .plays(ink, "use_ink")
              .touched(paper, "idle_sealing_wax")
              .touchSounds("aud_touch_clothes")
              .end({reveal("spr_edorahouse_writing_ink")})
              .frees({"use_feather"}),
          use("feather")
              .shows({run([this, ink] { game.stage[ink].visible = false; })})
              .plays(paper, "use_fither")
              .touched(paper, "idle_sealing_wax")
              .begin({reveal("spr_writingtable_pen")})
              .end({run([this, ink] { game.stage[ink].visible = true; }), reveal("spr_edorahouse_writing_pen"),
                    stand(paper, "use_royalseal", 0)})
              .frees({"use_royalseal"}),
          use("royalseal")
              .plays(paper, "use_royalseal")
              .touched(paper, "idle_sealing_wax")
              .end({input(paper, false), remove("spr_edorahouse_writing_letter_op"),
                    reveal("spr_edorahouse_writing_letter")})
              .frees({"get_order"}),
          get("order").end({remove(paper), remove("spr_edorahouse_writing_letter")}),
      }};
}

// Astrid stays in the room, and knows more than she was asked.
void EdoraHouse::MakeObjects() {
  Room::MakeObjects();
  chats(game, kAstrid, "astrid", [this] {
    const Progress& progress = *game.progress;
    return !progress.IsEventDone("get_keychild")    ? "astrid_toys"
           : !progress.IsEventDone("use_keychild")  ? "astrid_chest"
           : !progress.IsEventDone("use_angelwing") ? "astrid_angel"
                                                    : "astrid_story";
  });
}

void EdoraHouse::lookAtCloset(const Action& end) {
  game.roomTransitions->Look(name, {.at = {1190, 305}, .scale = 1.2, .back = 0.2}, end);
  game.timers->StartTimer(0.3, [this] {
    game.sounds->SoundSfx("aud_astrid_edorahouse");
    game.motion.play(kAstrid, "idle_incloset3");
  });
}

}  // namespace

std::unique_ptr<Module> rm_edorahouse(Game& game) { return std::make_unique<EdoraHouse>(game); }

}  // namespace game
