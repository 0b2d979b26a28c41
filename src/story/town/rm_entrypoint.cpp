// Before the gates of the town: the game begins here, with its intro and with Rivod.
//
// His letter (see mg_rivod) opens the three close-ups of the room: the gates, which lead to the square, the
// lantern, and the booth with its ring of coloured stones.
#include "game/core/events.h"
#include "game/core/game.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/cut_scenes.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/objects/told_objects.h"
#include "game/steps/room.h"
#include "story/town/modules.h"
#include "story/town/small_talk.h"

namespace game {

namespace {

const std::string kIntro = "obj_entrypoint_intro", kRivod = "anm_entrypoint_rivod";
const Names kFromRivod{"win_rivod", "get_councilcascet", "get_keygates"};

SwapRows ring() {
  return {.name = "booth",
          .board = "spr_booth_mmg_back",
          .piece = "spr_booth_part_",
          .places = {{-117, -144},
                     {-1, -186},
                     {117, -144},
                     {184, -30},
                     {161, 92},
                     {68, 174},
                     {-66, 174},
                     {-160, 94},
                     {-183, -29}},
          .start = {1, 2, 3, 4, 5, 6, 7, 8, 9},
          .solved = {8, 9, 3, 2, 6, 7, 5, 1, 4},
          .kinds = {3, 2, 1, 3, 3, 2, 2, 1, 1},
          .drawings = {"leaf_stone", "wave_stone", "flame_stone", "leaf_stone", "leaf_stone", "wave_stone",
                       "wave_stone", "flame_stone", "flame_stone"}};
}

class EntryPoint : public Room {
 public:
  explicit EntryPoint(Game& game) : Room(game, {.name = "entrypoint"}) { rows = story(); }

  void MakeObjects() override;
  void PreOpen() override;
  void Open() override;

 private:
  RoomRows story();
  // The second amulet opens the booth; until then a click only turns its own.
  static Step amulet(const std::string& number, const std::string& other);

  void seeIntro();
  void showCard(const Action& over);
  void begin();
  void hearRivod();
  void urge() { game.captions->ShowBbt("rivod_3", {.speaker = "rivod"}); }

  void OpenAgain() override;
  bool begun() const { return game.progress->IsEventDone("opn_entrypoint"); }
  bool introSeen() const { return begun() || game.progress->IsEventStart("opn_entrypoint"); }

  bool introRuns_ = false;  // nothing of it may come after it has been skipped
};

RoomRows EntryPoint::story() {
  const auto teach = [this](const char* step) { return [this, step] { game.tutorial->first(step); }; };
  const Action found = [this] { game.tutorial->known("tutorial_zz"); };
  return {
      .name = "entrypoint",
      .exits = {"gmg_entrypoint_rivod", "grm_entrypoint_square"},
      .backdrop = "gates",
      .zones =
          {
              {.name = "gates",
               .steps =
                   {
                       get("emblemcity")
                           .end({remove("spr_gates_embrope"), remove("spr_gates_emblemshad"),
                                 remove("spr_gates_lock_tr")})
                           .frees({"use_keygates"})
                           .thenBefore(teach("tutorial_use")),
                       use("keygates")
                           .plays("anm_gates_anm", "use_key")
                           .end({opacity("spr_entrypoint_key", 1)})
                           .frees({"clk_gates"}),
                       click("gates")
                           .begin({remove("spr_entrypoint_lock"), remove("spr_entrypoint_key")})
                           .plays("anm_gates_anm", "click_key")
                           .thenInRoom("anm_entrypoint_open_door", "open_door", "aud_open_square_door_entrypoint")
                           .logic({openGate("grm_entrypoint_square"), run([this] {
                                     game.stage["spr_map_impl_entrypoint"].picture = "things/gates_standing_open";
                                   })})
                           .then(teach("tutorial_gate")),
                   },
               .opens = {.PreOpen = found,
                         .Open =
                             [this] {
                               game.tutorial->first("tutorial_get");
                               game.tutorial->first("tutorial_use");
                             }},
               .notes = {{.closed = "anm_gates_statick_poster", .opened = "spr_gates_bigposter", .holds = false}}},
              {.name = "lantern",
               .steps =
                   {
                       get("figuresatyr")
                           .plays("anm_lantern_get_satyr", "get_satyr")
                           .sounds("aud_get_statuette_entrypoint")
                           .end({remove("anm_lantern_get_satyr")}),
                       use("hairpin_lantern")
                           .plays("anm_lantern_needhairpin", "use_hairpin")
                           .sounds("aud_use_hairpin_entrypoint")
                           .end({opacity("spr_entrypoint_lantbase_open", 1)})
                           .frees({"use_candlefireless"}),
                       use("candlefireless")
                           .plays("anm_lantern_use_candle", "use_candle")
                           .end({remove("anm_lantern_use_candle")})
                           .frees({"get_candle"})
                           .leadsTo("get_candle"),
                       get("candle"),
                   },
               .opens = {.PreOpen = found}},
              {.name = "booth",
               .steps =
                   {
                       use("amuletdragon1")
                           .shows({reveal("anm_booth_use_amulet1")})
                           .plays("anm_booth_use_amulet1", "use_amulet1")
                           .end({hide("anm_booth_use_amulet1"), reveal("spr_booth_1amulet_start"),
                                 opacity("spr_entrypoint_1in_amulet", 1)})
                           .frees({"clk_amuletdragon1"}),
                       use("amuletdragon2")
                           .shows({reveal("anm_booth_use_amulet2")})
                           .plays("anm_booth_use_amulet2", "use_amulet2")
                           .end({hide("anm_booth_use_amulet2"), reveal("spr_booth_2amulet_start"),
                                 opacity("spr_entrypoint_2in_amulet", 1)})
                           .frees({"clk_amuletdragon2"}),
                       amulet("1", "2"),
                       amulet("2", "1"),
                       win("booth")
                           .sounds("aud_booth_open_entrypoint")
                           .plays("anm_booth_anm_mmgwheel", "open")
                           .uncovers("spr_booth_mmg_back")
                           .plays("anm_booth_anm_door", "open_mmgdoor")
                           .end({remove("spr_booth_mmg_back"), remove("spr_entrypoint_both_mmg"),
                                 opacity("spr_entrypoint_wrench", 1)})
                           .frees({"get_wrench"}),
                       get("wrench"),
                   },
               .opens = {.PreOpen = found},
               .puzzle = {std::make_shared<SwapPuzzle>(game, ring()), {"clk_amuletdragon1", "clk_amuletdragon2"}}},
          },
      .consequences =
          {
              {kFromRivod,
               {enable("gzz_entrypoint_gates"), enable("gzz_entrypoint_lantern"), enable("gzz_entrypoint_booth")},
               true},
              {kFromRivod, {hide("obj_entrypoint_rivod"), loop(kRivod, "rivod_st_2"), input(kRivod)}},
              {{"opn_entrypoint"}, {loop("vid_entrypoint_vid_ww_anim_80", "")}},
              {{"opn_square"}, {remove(kRivod)}},
          },
      .nearMisses =
          {
              {"gfx_gates_keygates_zone", {"emblemcity"}, "need_keygates"},
              {"gfx_lantern_hairpin_lantern_zone", {"candlefireless"}, "need_hairpin_lantern"},
              {"gfx_lantern_hairpin_lantern_zone", {"keygates", "keychild"}, "lantern_key"},
              {"gfx_booth_amuletdragon1_zone", {"emblemcity", "medallionedora"}, "need_amuletdragon1"},
              {"gfx_booth_amuletdragon2_zone", {"emblemcity", "medallionedora"}, "need_amuletdragon2"},
          },
  };
}

Step EntryPoint::amulet(const std::string& number, const std::string& other) {
  const std::string turned = "anm_booth_use_amulet" + number, waiting = "spr_booth_" + number + "amulet_start";
  const Names both{"clk_amuletdragon1", "clk_amuletdragon2"}, last{"clk_amuletdragon" + other},
      onDoors{"anm_booth_use_amulet1", "anm_booth_use_amulet2", "spr_booth_1amulet", "spr_booth_2amulet"};
  Effects open{hide(turned), remove(waiting), reveal("spr_booth_" + number + "amulet")};
  for (const std::string& amulet : onDoors) open.push_back(when(both, remove(amulet)));
  for (const Effect& effect : Effects{attach("spr_booth_mmg_back", "zz_booth"), remove("spr_entrypoint_1in_amulet"),
                                      remove("spr_entrypoint_2in_amulet"), opacity("spr_entrypoint_booth_open", 1),
                                      opacity("spr_entrypoint_both_mmg", 1)})
    open.push_back(when(both, effect));
  return click("amuletdragon" + number)
      .sounds("aud_clk_boothamulet_entrypoint")
      .shows({reveal(turned), hide(waiting)})
      .plays(turned, "click_amulet" + number)
      .takesAlong(onDoors, last)
      .playsLast(last, "anm_booth_anm_door", "open_door", "aud_open_booth_entrypoint")
      .end(open);
}

void EntryPoint::MakeObjects() {
  Room::MakeObjects();
  game.stage.create(Kind::Group, kIntro);
  makeVideo(game, "vid_entrypoint_intro", kIntro);
  makeVideo(game, "vid_entrypoint_intro2", kIntro);
  chats(game, kRivod, "rivod", [this] { return game.progress->IsEventDone("clk_gates") ? "rivod_4" : "rivod_3"; });
}

void EntryPoint::PreOpen() {
  if (!introSeen()) game.cutScenes->Darken(name);
}

void EntryPoint::Open() {
  if (!introSeen()) return seeIntro();
  if (!begun()) return begin();
  hearRivod();  // before the tips, which wait as long as somebody speaks
  OpenAgain();
}

// Back from Rivod, the heroine has something new to do, as soon as she has all that it takes.
void EntryPoint::hearRivod() {
  if (!game.progress->IsEventDone("win_rivod") || game.progress->IsEventDone("win_rivod_task")) return;
  if (!game.progress->CheckRequirements(kFromRivod)) return game.captions->ShowBbt("rivod_both", {.speaker = "rivod"});
  game.events->Happen("win_rivod_task");
  urge();
}

// A video, then a letter that is addressed to the player and waits for a click, then another video.
void EntryPoint::seeIntro() {
  introRuns_ = true;
  game.stage["txt_entrypoint_intro_text"].parameters[0] = game.platform.profiles.current().value_or("");
  for (const char* later : {"anm_entrypoint_intro", "vid_entrypoint_intro2"}) game.stage[later].visible = false;
  const auto play = [this](const Action& over) {
    game.motion.play("vid_entrypoint_intro", "", [this, over] {
      if (introRuns_) showCard(over);
    });
  };
  game.cutScenes->Start({.video = kIntro,
                         .sound = "aud_intro",
                         .voice = "aud_intro_voc",
                         .text = "str_vid_entrypoint_intro",
                         .plays = play},
                        [this] { begin(); });
}

void EntryPoint::showCard(const Action& over) {
  const std::string card = "anm_entrypoint_intro";
  game.stage[card].visible = true;
  game.stage["txt_vid_entrypoint_intro"].visible = false;
  game.sounds->SoundTheme("reserved/aud_track4_mus_env", true);
  game.motion.play(card, "card", [this, card] { game.stage[card].input = introRuns_; });
  game.stage[card].onPress = [this, card, over] {
    game.stage[card].input = false;
    game.motion.play(card, "card_end", [this, card, over] {
      if (!introRuns_) return;
      game.stage[card].visible = game.stage["vid_entrypoint_intro"].visible = false;
      game.stage["vid_entrypoint_intro2"].visible = true;
      game.sounds->SoundVid("aud_intro2");
      game.sounds->SoundVoice("aud_intro2_voc", 0, "str_vid_entrypoint_intro2");
      game.motion.play("vid_entrypoint_intro2", "", over);
    });
  };
}

void EntryPoint::begin() {
  introRuns_ = false;
  game.progress->SetEventStart("opn_entrypoint");  // whoever leaves at the question has seen the films
  game.sounds->SoundEnv("aud_entrypoint_env");
  game.tutorial->ask([this] {
    game.captions->ShowBbt("after_intro");
    game.events->Happen("opn_entrypoint");
  });
}

void EntryPoint::OpenAgain() {
  game.sounds->SoundEnv("aud_entrypoint_env");
  for (const char* step : {"tutorial_question", "tutorial_deploy", "tutorial_zz", "tutorial_dialog", "tutorial_gate"})
    game.tutorial->first(step);
}

}  // namespace

std::unique_ptr<Module> rm_entrypoint(Game& game) { return std::make_unique<EntryPoint>(game); }

}  // namespace game
