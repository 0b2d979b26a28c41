// Nobody gets stuck: whoever holds something can press any button, key or exit and has it back, and whoever leaves
// something unfinished finds it again with just its own buttons, bar and sounds.
#include <algorithm>
#include <cmath>
#include <set>

#include "engine/keys.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/interface/map/map.h"
#include "game/interface/windows/window_stack.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/main_game.h"
#include "story/menu/menu.h"
#include "story/spring/spring.h"

namespace game {
namespace {

using engine::keys::kEscape;

struct Evening : Playing {
  Evening(const LevelDriver& level, const SaveFolder& saves, const std::string& step)
      : Playing(level, saves.path, {}, {{"menu", StartMenu}}) {
    application.player.record.gamemode = GameMode::Advanced;
    for (auto& [type, progress] : application.player.record.progress)
      for (auto& [event, entry] : progress.events)
        if (event.starts_with("tutorial_")) entry.done = 1;
    beginAt(step);
  }

  std::string here() { return game().rooms->GetCurrentRoom(); }
  void key(int code) {
    engine.input.key(code);
    hand.settle(5);
  }
};

struct Held {
  const char* what;
  LevelDriver level;
  std::string step;  // the story stands before this one
  Names way;         // what is clicked on the way there
  std::string thing;
  std::string screen = "";  // or a guest
};

void PrintTo(const Held& held, std::ostream* out) { *out << held.what; }

class WhatIsHeld : public testing::TestWithParam<Held> {};

TEST_P(WhatIsHeld, GoesHomeBeforeAnythingElseHappens) {
  const Held& held = GetParam();
  SaveFolder saves;
  Evening play(held.level, saves, held.step);
  Achievements& all = play.application.player.record.achievements;
  std::fill(all.puzzle.begin(), all.puzzle.end(), true);
  all.puzzle_screen[0] = true;
  for (const std::string& step : held.way) play.click(step);
  if (!held.screen.empty()) play.game().navigation->Visit(held.screen);
  play.settle();
  const std::string place = play.here();
  int pressed = 0;
  for (const std::string press :
       {"Escape", "obj_int_button_menu", "obj_int_button_hint_button", "obj_int_button_map", "obj_int_button_guide",
        "obj_int_button_info", "obj_int_button_reset", "a window", "another place", "nothing"}) {
    SCOPED_TRACE(press);
    if (press == "nothing" && !held.screen.empty()) continue;  // a jigsaw is laid down anywhere
    const bool button = press.starts_with("obj_");
    if (button && !play.hand.reach(press)) continue;
    ++pressed;
    const auto at = play.hand.reach(held.thing);
    ASSERT_TRUE(at);
    const Point home = play.engine.stage.toField(held.thing);
    play.hand.clickAt(*at);
    play.engine.input.move({512, 20});
    ASSERT_EQ(play.engine.input.dragged(), held.thing);
    if (button) EXPECT_EQ(play.hand.click(press), "");
    else if (press == "Escape") play.engine.input.key(kEscape);
    else if (press == "a window") play.engine.bus.send(message::kMenu);
    else if (press == "another place") play.game().navigation->GotoRoom(place, false);
    else play.engine.input.press({512, 20});
    EXPECT_EQ(play.engine.input.dragged(), "");
    play.hand.settle(5);
    if (press == "obj_int_button_menu" || press == "a window")
      EXPECT_EQ(play.game().ui.windows->top(), "wnd_dialog_options") << "one click is enough";
    // Whatever has opened is closed again.
    for (int i = 0; i < 4 && !play.hand.reach(held.thing); ++i) play.key(kEscape);
    play.settle();
    const Point now = play.engine.stage.toField(held.thing);
    EXPECT_LT(std::hypot(now.x - home.x, now.y - home.y), 2);
    EXPECT_EQ(play.here(), place);
  }
  EXPECT_GE(pressed, 3);
}

const std::vector<Held> kHeld{
    {"Item", StartMainGame, "use_keygates", {}, "inv_keygates"},
    {"TornLetter", StartMainGame, "win_rivod", {"gmg_entrypoint_rivod"}, "spr_rivod_piece_1"},
    {"Bridge", StartMainGame, "win_bridgerepair", {"gmg_nearmill_bridgerepair"}, "spr_bridgerepair_piece_1"},
    {"Millstone", StartMainGame, "win_millstone", {"gmg_mill_millstone"}, "spr_millstone_piece_1"},
    {"LooseThing", StartMainGame, "win_products", {"gho_lighthouse_products"}, "spr_products_kkk_part_1"},
    {"Horseshoe", StartSpring, "win_barnhoext", {"gho_entrypointext_barnhoext"}, "spr_barnhoext_item_lock_1"},
    {"Jigsaw", StartMainGame, "use_keygates", {}, "spr_screensaver_puzzle1", "rm_screensaver"},
};
INSTANTIATE_TEST_SUITE_P(Each, WhatIsHeld, testing::ValuesIn(kHeld), [](const auto& one) { return one.param.what; });

// The buttons and panels around the picture, and what plays on. Themes follow each other by chance.
std::set<std::string> around(Playing& play) {
  std::set<std::string> seen;
  for (const std::string& widget : play.engine.stage.children(Stage::kInterface)) {
    const Object& object = play[widget];
    if (object.active && object.visible && object.opacity > 0 && play.engine.stage[Stage::kInterface].visible)
      seen.insert(widget + (object.input ? "" : " (at rest)"));
  }
  for (const engine::Playing& sound : play.engine.sound.playing()) {
    const bool background = sound.path.find("aud_track") != std::string::npos;
    if (sound.loop || background) seen.insert(background ? "some theme" : sound.path);
  }
  return seen;
}

struct Unfinished {
  const char* what;
  std::string step;
  Names way;
  std::string exit;
};

void PrintTo(const Unfinished& scene, std::ostream* out) { *out << scene.what; }

class WhatIsUnfinished : public testing::TestWithParam<Unfinished> {};

TEST_P(WhatIsUnfinished, IsLeftByAnyWayAndFoundAgain) {
  SaveFolder saves;
  Evening play(StartMainGame, saves, GetParam().step);
  const std::string room = play.here();
  // All buttons that lead to these screens ask for them like this.
  const auto visit = [&](const std::string& screen) {
    play.game().navigation->Visit(screen);
    play.hand.wait(3);
  };
  const auto travel = [&](const std::string& to) {
    play.click("obj_int_button_map");
    play.click(MapPages::target(to));
    play.hand.wait(4);
    ASSERT_EQ(play.here(), "rm_" + to);
  };
  const Names screens{"rm_achievements", "rm_cards", "rm_screensaver", "rm_collectibles", "rm_credits"};
  std::map<std::string, std::set<std::string>> own{{room, around(play)}};
  for (const std::string& screen : screens) {
    visit(screen);
    own[screen] = around(play);
    play.engine.input.key(kEscape);
    play.hand.wait(4);
    ASSERT_EQ(play.here(), room);
    EXPECT_EQ(around(play), own[room]) << screen;
  }
  travel("forest");
  own["rm_forest"] = around(play);
  travel(GetObjectName(room));
  EXPECT_EQ(around(play), own[room]);

  const auto enter = [&] {
    for (const std::string& step : GetParam().way) play.click(step);
    play.hand.wait(3);
  };
  enter();
  const std::string scene = play.here();
  const std::set<std::string> before = around(play);
  for (const std::string& screen : screens) {
    SCOPED_TRACE(screen);
    visit(screen);
    EXPECT_EQ(around(play), own[screen]);
    for (int i = 0; i < 2; ++i) play.engine.input.key(kEscape);  // an impatient player
    for (int i = 0; i < 30 && play.here() != scene; ++i) play.hand.wait(0.1);
    if (isMiniGame(scene)) EXPECT_FALSE(play["int_inventory"].visible) << "the puzzle has its place";
    play.hand.wait(4);
    ASSERT_EQ(play.here(), scene);
    if (scene == room) enter();  // close-ups have closed
    EXPECT_EQ(around(play), before);
  }
  travel("forest");
  EXPECT_EQ(around(play), own["rm_forest"]);
  travel(GetObjectName(room));
  EXPECT_EQ(around(play), own[room]);
  enter();
  EXPECT_EQ(around(play), before);
  play.engine.switchLevel({"test", ""});  // through the menu
  play.hand.wait(4);
  if (scene == room) enter();
  EXPECT_EQ(around(play), before);
  play.click(GetParam().exit);
  play.hand.wait(3);
  EXPECT_EQ(play.here(), room);
  EXPECT_EQ(around(play), own[room]);
  enter();
  EXPECT_EQ(around(play), before);
}

const std::vector<Unfinished> kUnfinished{
    {"MiniGame", "win_millstone", {"gmg_mill_millstone"}, "grm_millstone_mill"},
    {"HiddenObjects", "win_lumberroom", {"gho_kennel_lumberroom"}, "grm_lumberroom_kennel"},
    {"CloseUp", "win_stainedglass", {"gzz_kennel_guns"}, "obj_int_frame_subroom_button"},
};
INSTANTIATE_TEST_SUITE_P(Each, WhatIsUnfinished, testing::ValuesIn(kUnfinished),
                         [](const auto& one) { return one.param.what; });

TEST(WaysOut, ANewTaskDoesNotLieOverTheJigsaws) {
  SaveFolder saves;
  Evening play(StartMainGame, saves, "use_keygates");
  play.game().ui.objectiveDialog->Show("new_task", "leveltask_2");
  play.hand.wait(1);
  play.game().navigation->Visit("rm_screensaver");
  play.hand.wait(3);
  EXPECT_FALSE(play.hand.reach("obj_int_dialog_task"));
  play.engine.input.key(kEscape);
  play.hand.wait(3);
  EXPECT_TRUE(play.hand.reach("obj_int_dialog_task"));
}

TEST(WaysOut, WhoGoesOnBeforeReadingATaskReadsTheNextOne) {
  SaveFolder saves;
  Evening play(StartSpring, saves, "dlg_sacredsourceext_sphinxext1");
  play.game().progress->SetEventDone("dlg_sacredsourceext_sphinxext1");
  play.hand.wait(0.5);
  play.game().navigation->GotoRoom("rm_nearprisonext");
  play.hand.wait(15);
  EXPECT_EQ(play["txt_int_dialog_task_description"].text, "str_dialog_task_leveltask_ce_5");
  EXPECT_TRUE(play.hand.reach("obj_int_dialog_task"));
}

TEST(WaysOut, ATalkGoesOnWhereItWasLeft) {
  SaveFolder saves;
  Evening play(StartSpring, saves, "opn_swampsext");
  play.click("obj_int_dialog_character_input");
  const std::string line = play["txt_int_dialog_character"].text;
  play.game().navigation->Visit("rm_credits");
  play.hand.wait(3);
  play.engine.input.key(kEscape);
  play.hand.wait(3);
  EXPECT_EQ(play["txt_int_dialog_character"].text, line);
}

TEST(WaysOut, AnItemOpensWhenThePuzzleBehindItHasItsButtons) {
  SaveFolder saves;
  Evening play(StartMainGame, saves, "win_millstone");
  EXPECT_EQ(play.hand.click("gmg_mill_millstone"), "");
  play.hand.wait(0.2);
  play.hand.click("inv_councilcascet");
  play.hand.wait(3);
  play.key(kEscape);
  play.key(kEscape);
  EXPECT_TRUE(play.hand.reach("obj_int_button_skip_button"));
}

TEST(WaysOut, RivodCallsBackWhoeverForgetsHisKey) {
  SaveFolder saves;
  Evening play(StartMainGame, saves, "get_councilcascet");
  if (play.here() != "mg_rivod") play.click("gmg_entrypoint_rivod");
  play.click("spr_rivod_councilcascet");
  ASSERT_EQ(play.hand.click("grm_rivod_entrypoint"), "");
  play.hand.wait(2);
  EXPECT_EQ(play["txt_int_blackbartext"].text, "bbt_rivod_both");
  play.settle();
  play.click("gmg_entrypoint_rivod");
  play.click("spr_rivod_keygates");
  EXPECT_TRUE(play.hand.reach("gzz_entrypoint_gates"));
}

}  // namespace
}  // namespace game
