// Rivod's cell. What the heroine finds in the sink and in the wall behind it opens the jailer's chest outside, and with
// the overall from there the two walk out together. That is the end of the chapter.
#include "game/core/game.h"
#include "game/core/room_transitions.h"
#include "game/puzzles/turn_puzzle.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/steps/objects/told_objects.h"
#include "game/steps/room.h"
#include "game/steps/toys.h"
#include "game/toolkit/timers.h"
#include "story/town/modules.h"

namespace game {

namespace {

const std::string kOutro = "obj_prisoncell_vid_outro1", kWayOut = "vid_prisoncell_vid_outro1",
                  kDocks = "vid_docks_vid_intro2", kToDocks = "grm_prisoncell_docks",
                  kPaper = "obj_risontimb_bbt_click_paper";  // in the grave

// Three disks on a lock. Two arrows turn each of them, and others with it.
TurnRows disks() {
  TurnRows rows{.name = "prisontumb",
                .board = "spr_prisontumb_mmg_back",
                .piece = "spr_prisontumb_disk_",
                .steps = 6,
                .start = {2, 0, 4},
                .solved = {0, 0, 0}};
  const std::vector<std::vector<int>> turns{{-1, 1, 0}, {1, 0, -1}, {-1, -1, 1}, {-1, 1, 1}, {1, 1, -1}, {-1, -1, 1}};
  for (int disk = 0; disk < 3; ++disk) {
    const double x = 170.0 * (disk - 1);
    rows.pieces.push_back({{x, -30}, {150, 150}, {"stone_disk_with_a_golden_hand"}});
    for (int way = 0; way < 2; ++way)
      rows.handles.push_back(
          {.turns = turns[2 * disk + way],
           .object = "spr_prisontumb_mmg_arrow_" + std::to_string(disk + 1) + "_" + std::to_string(way + 1),
           .at = {x + (way == 0 ? 38 : -38), 90},
           .drawing = "carved_arrow",
           .angle = way == 0 ? 0 : 3.14159});
  }
  return rows;
}

class PrisonCell : public Room {
 public:
  explicit PrisonCell(Game& game) : Room(game, {.name = "prisoncell"}) { rows = story(); }

  void MakeObjects() override;
  void Init() override;
  void Open() override;

 private:
  RoomRows story();
  ZoneRows sink();
  ZoneRows tomb();
  void leaveTown(const Action& over);

  bool seenDocks_ = false;
};

RoomRows PrisonCell::story() {
  const std::string rivod = "anm_prisoncell_rivod";
  return {
      .name = "prisoncell",
      .exits = {"grm_prisoncell_nearprison", kToDocks},
      .backdrop = "cell",
      .ambience = "aud_prisoncell_env",
      .steps =
          {
              use("sawformetal_prisoncell")
                  .plays(rivod, "az")
                  .sounds("aud_use_saw_prisoncell")
                  .end({loop(rivod, "st_unlock")})
                  .frees({"dlg_prisoncell_rivod1"})
                  .leadsTo("dlg_prisoncell_rivod1"),
              talk("prisoncell_rivod1",
                   {.lines = {{.voice = "aud_rivod_7_voc"}, {.voice = "aud_rivod_8_voc"}}, .figure = rivod})
                  .frees({"use_looseoverall"}),
              use("looseoverall").inChain().frees({"dlg_prisoncell_rivod2"}).leadsTo("dlg_prisoncell_rivod2"),
              talk("prisoncell_rivod2", {.lines = {{.voice = "aud_rivod_9_voc"}}, .figure = rivod})
                  .end({loop(rivod, "st_unlock_bal")})
                  .inChain()
                  .frees({"clk_outro1"})
                  .leadsTo("clk_outro1"),
              click("outro1")
                  .film({.video = kOutro,
                         .sound = "aud_clk_outro1_prisoncell",
                         .voice = "aud_clk_outro1_prisoncell_voc",
                         .text = "str_" + kWayOut,
                         .plays = [this](const Action& over) { leaveTown(over); }})
                  .end({remove(rivod)})
                  .endsChain({"use_looseoverall", "dlg_prisoncell_rivod2"})
                  .logic({openGate(kToDocks)})
                  .then([this] {
                    for (const std::string& video : {kWayOut, kDocks}) game.motion.stop(video);  // it may be skipped
                    game.roomTransitions->VIA_BLACK_SCREEN = !seenDocks_;  // whoever has seen them is there already
                    game.gates->Gate_MDown(kToDocks);
                    game.roomTransitions->VIA_BLACK_SCREEN = true;
                  }),
          },
      .zones = {sink(), tomb()},
      .thoughts = {{kPaper, "prisontumb_paper"}},
      .nearMisses =
          {
              {"gfx_prisoncell_looseoverall_zone", {"sponge"}, "prisoncell_sponge"},
              {"gfx_sink_valve_zone", {"wheel"}, "need_valve"},
              {"spr_prisoncell_sink", {"sponge"}, "sponge_in_water"},
              {"anm_sink_valve", {"sponge"}, "sponge_in_water"},
          },
  };
}

ZoneRows PrisonCell::sink() {
  const std::string valve = "anm_sink_valve", brick = "anm_sink_brick", inRoom = "spr_prisoncell_zz_sink_";
  return {.name = "sink",
          .steps = {
              get("sponge").end({remove("spr_sink_sponge_shad"), remove(inRoom + "sponge")}).frees({"use_valve"}),
              use("valve")
                  .shows({opacity("vid_sink_valve_use", 0)})
                  .video("vid_sink_valve_use")
                  .end({opacity(inRoom + "valve", 1)})
                  .frees({"clk_sinkvalve"}),
              click("sinkvalve")
                  .plays(valve, "click_valve")
                  .sounds("aud_touch_valve_prisoncell")
                  .end({remove(inRoom + "keyprisontumb"), opacity(inRoom + "water", 1)})
                  .frees({"get_keyprisontumb"}),
              get("keyprisontumb"),
              use("crest").plays(brick, "use_crest").end({opacity(inRoom + "crest", 1)}).frees({"clk_sink"}),
              click("sink")
                  .plays(brick, "click_brick")
                  .end({remove(inRoom + "brick"), remove(inRoom + "crest")})
                  .frees({"get_sharpening"})
                  .logic({reveal("spr_sink_figurineguard")}),  // it lies under the blade
              get("sharpening").end({remove(inRoom + "sharpening")}).frees({"get_figurineguard"}),
              get("figurineguard").end({remove(inRoom + "figurineguard")}),
          }};
}

ZoneRows PrisonCell::tomb() {
  const TurnRows lock = disks();
  const std::string tomb = "anm_prisontumb_anm", key = "anm_prisontumb_mmg_anm_key",
                    inRoom = "spr_prisoncell_zz_prisontumb_";
  return {.name = "prisontumb",
          .steps =
              {
                  get("wheel3").partOf("wheel").end({remove(inRoom + "wheel3")}),
                  use("keyprisontumb")
                      .plays(tomb, "use_key")
                      .end({attach(lock.board, "zz_prisontumb"), opacity(inRoom + "key", 1)}),
                  win(lock.name)
                      .plays(key, "use_open")
                      .uncovers(lock.board)
                      .plays(tomb, "open")
                      .end({remove(lock.board), remove(inRoom + "open"), remove(inRoom + "key"), enable(kPaper)})
                      .frees({"get_crest"})
                      .logic({reveal(kPaper)}),
                  get("crest").end({remove(inRoom + "crest"), remove(kPaper)}),
              },
          .puzzle = {std::make_shared<TurnPuzzle>(game, lock), {"use_keyprisontumb"}}};
}

void PrisonCell::MakeObjects() {
  game.stage.create(Kind::Group, kOutro);
  makeVideo(game, kWayOut, kOutro);
  makeVideo(game, kDocks, kOutro);
  game.stage[kDocks].visible = false;
  Room::MakeObjects();
}

void PrisonCell::Init() {
  Room::Init();
  bindToys(game, {{"anm_prisontumb_mmg_anm_key", "use_wrong", "aud_mmg_prisontumb_wrong"}});
}

// Rivod sees the heroine before she sees him.
void PrisonCell::Open() {
  if (game.progress->IsEventDone("opn_prisoncell")) return Room::Open();
  game.locks->Lock(true);
  game.roomTransitions->Look(name, {.at = {460, 320}, .scale = 1.5, .stays = 0.8}, [this] {
    game.locks->Lock(false);
    Room::Open();
  });
  game.timers->StartTimer(
      0.8, [this] { game.captions->ShowBbt("priconcell_rivod", {.speaker = "rivod", .voice = "aud_rivod_6_voc"}); });
}

// Out of the prison, and on to the next chapter without a break.
void PrisonCell::leaveTown(const Action& over) {
  game.motion.play(kWayOut, "", [this, over] {
    game.stage[kWayOut].visible = false;
    game.stage[kDocks].visible = true;
    game.sounds->SoundVid("aud_intro_2lvl");
    game.sounds->SoundVoice("aud_intro_2lvl_voc", 0, "str_" + kDocks);
    game.motion.play(kDocks, "", [this, over] {
      seenDocks_ = true;
      over();
    });
  });
}

}  // namespace

std::unique_ptr<Module> rm_prisoncell(Game& game) { return std::make_unique<PrisonCell>(game); }

}  // namespace game
