// The kennel behind the forest, where somebody has kept the relics of the werewolves. Three stone creatures open a box,
// its amulet opens the candlesticks, and the scroll behind them tells of the dagger and the shield.
#include "game/core/game.h"
#include "game/puzzles/near_puzzle.h"
#include "game/puzzles/swap_puzzle.h"
#include "game/puzzles/turn_puzzle.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/near_view.h"
#include "game/steps/room.h"
#include "game/steps/toys.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInCorner{shelf({-230, -118}, {230, -118}, 78), shelf({-230, -27}, {230, -27}, 78),
                                     shelf({-230, 64}, {230, 64}, 78), shelf({-230, 155}, {230, 155}, 78)};

ZoneHuntRows medicine() {
  return {.name = "medicineminiho",
          .reward = "werewolfmedicine",
          .things = {{"aaa", "mushroom"},
                     {"bbb", "spider"},
                     {"ccc", "egg"},
                     {"ddd", "root"},
                     {"eee", "hourglass"},
                     {"fff", "moon"}},
          .clutter = {"jar", "bottle", "book", "candle", "tin", "cup", "flask", "spoon", "bundle", "ink", "oil", "jug",
                      "dried_herbs", "pickles", "potion", "medicine", "urn", "garlic", "jam"},
          .surfaces = kInCorner,
          .zone = "decorcorner"};
}

// Four cylinders with four signs each. The paper in the cipher box shows the order.
const Names kSigns{"moon", "wolf", "star", "paw"};

TurnRows cylinders() {
  TurnRows rows{.name = "boxcode",
                .board = "obj_candlesticks_cylinders",
                .piece = "spr_candlesticks_detail_",
                .start = {0, 3, 2, 1},
                .solved = {3, 2, 1, 0},
                .hinted = true};
  for (int cylinder = 0; cylinder < 4; ++cylinder) {
    rows.pieces.push_back({{74.0 * cylinder - 111, 0}, {68, 84}, kSigns});
    rows.handles.emplace_back().turns.resize(4);
    rows.handles.back().turns[cylinder] = 1;
  }
  return rows;
}

// The glass has fallen out of its leads and been put back in any order.
SwapRows stainedGlass() {
  SwapRows rows{.name = "stainedglass",
                .board = "spr_guns_win_stainedglass_zoom_block",
                .piece = "spr_romb_",
                .places = {{-105, -120},
                           {1, -120},
                           {107, -120},
                           {-158, -37.5},
                           {-52, -37.5},
                           {54, -37.5},
                           {160, -37.5},
                           {-105, 45},
                           {1, 45},
                           {107, 45},
                           {-52, 127.5},
                           {54, 127.5}},
                .size = {106, 165},
                .picture = "stainedglass",
                .cut = Cut::Diamond,
                .reach = 170};
  // On which place each piece lies.
  const std::vector<int> places{11, 5, 1, 9, 12, 8, 4, 10, 2, 7, 3, 6};
  rows.start.resize(places.size());
  for (int piece = 1; piece <= std::ssize(places); ++piece) {
    rows.start[places[piece - 1] - 1] = piece;
    rows.solved.push_back(piece);
    rows.kinds.push_back(piece);
  }
  return rows;
}

const std::string kBox = "anm_decorcorner_anm_box";  // it only gives way a little while it is closed
const std::vector<Toy> kToys{{"anm_kennel_anm_cklick", "cklick", "aud_xx_rm_kennel_right_horseshoe"},
                             {"anm_kennel_anm_cklick1", "cklick1", "aud_xx_rm_kennel_left_horseshoe"},
                             {"anm_kennel_anm_chiken", "cklick_chiken", "aud_xx_rm_kennel_chicken", "chiken"},
                             {kBox, "hh_box", "aud_xx_zz_decorcorner_cell_down"}};

class Kennel : public Room {
 public:
  explicit Kennel(Game& game) : Room(game, {.name = "kennel"}) { rows = story(); }

  void MakeObjects() override {
    Room::MakeObjects();
    makeToys(game, name, kToys);
    game.stage[kBox].input = true;
  }
  void Init() override {
    Room::Init();
    bindToys(game, kToys);
  }

 private:
  RoomRows story();
  ZoneRows corner();
  ZoneRows candlesticks();
  ZoneRows guns();
};

RoomRows Kennel::story() {
  const std::string lumber = "gho_kennel_lumberroom";
  return {
      .name = "kennel",
      .exits = {"grm_kennel_forest", lumber},
      .backdrop = "cellar",
      .ambience = "aud_kennel_env",
      .steps = {use("lemon").plays("anm_kennel_anm_lemon", "use_limon").logic({enable(lumber)})},
      .zones = {corner(), candlesticks(), guns()},
      .consequences = {{{"win_lumberroom"}, {remove("spr_kennel_light_ho")}}},
      .nearMisses = {
          {"gfx_guns_rivet_zone", {"magnet"}},
          {"gfx_decorcorner_statuettewolf_zone", {"statuettedragon", "statuettephoenix"}, "decorcorner_other_pedestal"},
          {"gfx_decorcorner_statuettedragon_zone", {"statuettephoenix", "statuettewolf"}, "decorcorner_other_pedestal"},
          {"gfx_decorcorner_statuettephoenix_zone", {"statuettedragon", "statuettewolf"}, "decorcorner_other_pedestal"},
      }};
}

// The third statuette, whichever it is, opens the box below them.
Step statuette(const std::string& creature, const std::string& sequence, const std::string& number) {
  const Names all{"use_statuettewolf", "use_statuettedragon", "use_statuettephoenix"};
  Names others = all;
  std::erase(others, "use_statuette" + creature);
  return use("statuette" + creature)
      .plays("anm_decorcorner_anm_stat_" + creature, sequence)
      .touched(kBox, "hh_box")
      .touchSounds("aud_xx_zz_decorcorner_cell_down")
      .playsLast(others, kBox, "open_box", "aud_zz_decorcorner_insert_open_down_cell")
      .end({when(all, input(kBox, false)), when(all, opacity("spr_kennel_open_zz_coverdecorcorner", 1)),
            when(all, reveal("spr_kennel_symbolwerewolf")), when(all, reveal("spr_kennel_rivet3")),
            opacity("spr_kennel_zz_decorcorner_statuetka_" + number, 1), reveal("spr_decorcorner_" + creature)})
      .logic({when(all, frees("get_symbolwerewolf")), when(all, frees("get_rivet3"))});
}

ZoneRows Kennel::corner() {
  const std::string door = "anm_decorcorner_anm_door";
  return {.name = "decorcorner",
          .steps =
              {
                  get("bandages").end({remove("spr_kennel_bandage_zz_trash")}).frees({"use_statuettephoenix"}),
                  get("lemon").end({remove("spr_kennel_lemon_tr_zz")}).frees({"use_statuettewolf"}),
                  statuette("wolf", "wolf", "3"),
                  statuette("dragon", "dragon", "2"),
                  statuette("phoenix", "eagle", "1"),
                  get("symbolwerewolf"),
                  get("rivet3").partOf("rivet"),
                  use("starlife")
                      .plays(door, "open_starlife")
                      .end({stand(door, "klick_open", 0), opacity("spr_kennel_zz_decoration_w", 1)})
                      .frees({"clk_medicineminiho"}),
                  click("medicineminiho")
                      .makesUpFor("get_rivet3")
                      .plays(door, "klick_open")
                      .sounds("aud_zz_decorcorner_open_2doors")
                      .end({opacity("spr_kennel_zz_decorcorner_open", 1), remove("spr_kennel_zz_decorcorner_close"),
                            remove("spr_kennel_zz_decoration_w")}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, medicine()), {"clk_medicineminiho"}}};
}

ZoneRows Kennel::candlesticks() {
  const std::string amulet = "anm_candlesticks_anm_hh_wolf_amulet", scroll = "spr_candlesticks_scroll";
  Effects code;
  for (const char* sign : {"1", "2", "3", "4"}) code.push_back(reveal(std::string("spr_candlesticks_code_") + sign));
  return {
      .name = "candlesticks",
      .steps =
          {
              get("magnet").end({remove("spr_kennel_magnet_zz_candlesticks")}),
              get("glasspart").end({remove("spr_kennel_glasspart_zz_candlesticks")}),
              use("symbolwerewolf")
                  .plays(amulet, "wolfamulet")
                  .end({reveal("spr_kennel_zz_candlesticks_wolf")})
                  .frees({"clk_symbolwerewolf"}),
              click("symbolwerewolf")
                  .plays(amulet, "klick_wolf_amulet")
                  .sounds("aud_zz_candlesticks_click_opens_shield")
                  .end({opacity("spr_kennel_zz_candlesticks_open_candle", 1),
                        remove("spr_kennel_zz_candlesticks_close_candle"), remove("spr_kennel_zz_candlesticks_wolf"),
                        reveal("spr_kennel_scroll"), reveal("spr_kennel_starlife_zz_candlesticks")})
                  .logic({reveal(scroll), input(scroll), reveal("spr_candlesticks_starlife")})
                  .frees({"clk_prophecystory"}),
              click("prophecystory")
                  .shows({unfolds(game, scroll)})
                  .recalls({"candlesticks_vid_flashback", {"aud_vid_prophecy_1", "aud_vid_prophecy_2"}})
                  .end({remove(scroll), remove("spr_kennel_scroll")})
                  .frees({"get_starlife"})
                  .then([this] { game.gates->Gate_MDown("gzz_kennel_candlesticks"); }),
              get("starlife").end({remove("spr_kennel_starlife_zz_candlesticks")}),
              use("cipherbox")
                  .plays("anm_candlesticks_anm_papercode", "papercode")
                  .end({opacity("spr_kennel_code_zz_candlesticks", 1)})
                  .logic(code),
              win("boxcode")
                  .uncovers("obj_candlesticks_cylinders")
                  .plays("anm_candlesticks_anm_hh_box", "open_box")
                  .sounds("aud_zz_candlesticks_open_cell_after_mmg")
                  .end({remove("obj_candlesticks_cylinders"), opacity("spr_kennel_cover_open_zz_candlesticks", 1),
                        remove("spr_kennel_cover_zz_candlesticks")})
                  .frees({"get_lockdetail4"}),
              get("lockdetail4").partOf("lockdetail"),
          },
      .notes = {{.closed = scroll, .opened = scroll + "_open", .holds = false}},
      .puzzle = {std::make_shared<TurnPuzzle>(game, cylinders()), {"use_cipherbox"}}};
}

ZoneRows Kennel::guns() {
  const std::string doors = "anm_guns_anm_glass", shield = "spr_kennel_trash_magicshield";
  return {.name = "guns",
          .steps =
              {
                  use("glasspart").plays(doors, "use_partglass").end({remove("spr_kennel_gap")}).then([this] {
                    game.nearView->mmgZoomShow("win_stainedglass");
                  }),
                  win("stainedglass")
                      .shows({stand(doors, "mended")})
                      .plays(doors, "open_doors")
                      .sounds("aud_zz_guns_open_doors_after_mmg")
                      .end({opacity("spr_kennel_open_guns", 1), opacity("spr_kennel_scissors", 1),
                            opacity("spr_kennel_lockdetail2", 1)})
                      .frees({"get_scissors", "get_lockdetail2"}),
                  get("scissors"),
                  get("lockdetail2").partOf("lockdetail"),
                  use("rivet")
                      .plays("anm_guns_anm_cover", "use_rivet")
                      .sounds("aud_zz_guns_insert_down_3_stuffs_open")
                      .end({opacity(shield, 1), opacity("spr_kennel_open_cover_guns", 1)})
                      .logic({reveal("spr_guns_mini_text"), input("spr_guns_mini_text")})
                      .frees({"get_magicshield", "clk_instruct_paper"}),
                  click("instruct_paper")
                      .reads({.closed = "spr_guns_mini_text", .opened = "spr_guns_text", .caption = "guns_note"}),
                  get("magicshield").end({remove(shield)}).then([this] {
                    if (game.progress->IsEventDone("get_magicdagger"))
                      game.captions->ShowBbtAfter("get_magicdagger_get_magicshield");
                  }),
              },
          .puzzle = {std::make_shared<NearPuzzle<SwapPuzzle>>(game, stainedGlass()), {"use_glasspart"}}};
}

}  // namespace

std::unique_ptr<Module> rm_kennel(Game& game) { return std::make_unique<Kennel>(game); }

}  // namespace game
