// What the hint button points at, from wherever the player stands.
#include "game/rules/hints.h"
#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/hints/hint_effect.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/rules/progress.h"
#include "game/services/tutorial.h"
#include "game/steps/item_scenes.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

// A mini-game or a hidden-object scene of the square.
struct Scene : Module {
  using Module::Module;
  void Init() override {
    HintRecord win;
    win.type = "win";
    win.room = "rm_square";
    win.zz = name;
    win.zz_gate = "g" + name.substr(0, 3) + "square_" + name.substr(3);
    game.hints->hint["win_" + name.substr(3)] = win;
  }
  bool clk_hint() override { return ++hinted, true; }
  int hinted = 0;
};

struct Stall : Room {
  using Room::Room;
  bool IsZoomable() const override { return true; }
};

template <class Kind, class... Made>
ModuleMaker make(Made... made) {
  return [=](Game& game) { return std::make_unique<Kind>(game, made...); };
}

void market(Game& game, const std::string&) {
  const std::map<std::string, double> widgets{{"int_frame_subroom", 8}, {"int_inventory", 9},    {"int_complex_inv", 9},
                                              {"int_button_hint", 11},  {"int_dialog_hint", 20}, {"int_dialog", 30}};
  for (const auto& [widget, depth] : widgets) game.ui.WidgetAdd(widget, depth);
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_square",
      .items = make<ItemScenes>(
          std::vector<ItemSceneRows>{{.name = "bag",
                                      .steps = {use("wrench_clasp").logic({enable("spr_bag_note")}), get("note")},
                                      .notes = {{"spr_bag_letter", "spr_bag_letter_open", "", false}}}}),
      .modules = {make<Room>(RoomRows{.name = "square",
                                      .exits = {"grm_square_street", "gmg_square_lock", "gho_square_shop"},
                                      .steps = {get("bag").opensScene(), get("rope")},
                                      .zones = {{.name = "statue",
                                                 .steps = {get("wrench"), click("nose").hinted([&game] {
                                                             game.hintEffect->HintShowAnm("gfx_statue_clk_nose_zone");
                                                           })},
                                                 .notes = {{"spr_statue_poem", "spr_statue_poem_open", "", false}}},
                                                {.name = "well", .steps = {use("rope")}}}}),
                  make<Room>(RoomRows{.name = "street", .exits = {"grm_street_square", "grm_street_stall"}}),
                  make<Stall>(RoomRows{.name = "stall", .exits = {"grm_stall_street"}, .steps = {get("apple")}}),
                  make<Scene>("mg_lock"), make<Scene>("ho_shop")},
      .progress_names = {"opn_square", "use_rope", "get_bag", "get_rope", "get_wrench", "clk_nose", "use_wrench_clasp",
                         "get_note", "opn_street", "opn_stall", "get_apple", "win_lock", "win_shop"}};
  game.tutorial->Init({{.name = "tutorial_hint"}});
  LevelLoad(game);
}

struct Hinting : testing::Test {
  SaveFolder saves;
  Playing play{market, saves.path};
  Game& game = play.game();

  // What lights up at a press of the button; with a "!" when that has cost its charge.
  Names press() {
    play.hand.wait(3);
    game.ui.hint->Reload(0);
    EXPECT_EQ(play.hand.click("obj_int_button_hint_button"), "");
    Names lit = lights("root");
    if (game.ui.hint->GetTime() > 0) lit.push_back("!");
    return lit;
  }
  Names lights(const std::string& below) {
    Names lit;
    for (const std::string& child : game.stage.children(below)) {
      if (child.starts_with("obj_hint_")) lit.push_back(child.substr(9));
      for (const std::string& deeper : lights(child)) lit.push_back(deeper);
    }
    return lit;
  }
};

TEST_F(Hinting, LeadsThroughTheStory) {
  for (const char* gate : {"gmg_square_lock", "gho_square_shop"}) play[gate].input = false;
  const struct {
    Names lit;
    std::string click;
    std::string target = "";
  } story[]{
      {{"spr_square_bag", "!"}, "gzz_square_well"},  // what lies in the room itself comes before its zones
      {{"obj_int_frame_subroom_button"}, "obj_int_frame_subroom_button"},
      {{"spr_square_bag", "!"}, "spr_square_bag"},
      {{"spr_square_rope", "!"}, "inv_bag"},
      {{"btn_int_complex_inv_impl_close"}, "btn_int_complex_inv_impl_close"},
      {{"spr_square_rope", "!"}, "spr_square_rope"},
      {{"gzz_square_well"}, "gzz_square_statue"},
      {{"spr_statue_wrench", "!"}, "obj_int_frame_subroom_button"},
      {{"gzz_square_well"}, "gzz_square_well"},
      {{"gfx_well_rope_zone", "inv_rope", "!"}, "inv_rope", "gfx_well_rope_zone"},
      {{"gzz_square_statue"}, "gzz_square_statue"},
      {{"spr_statue_wrench", "!"}, "spr_statue_wrench"},
      {{"gfx_statue_clk_nose_zone", "!"}, "spr_statue_poem"},
      {{"spr_statue_poem_open"}, "spr_statue_poem_open"},  // which lies over everything else
      {{"gfx_statue_clk_nose_zone", "!"}, "gfx_statue_clk_nose_zone"},
      {{"inv_bag"}, "inv_bag"},
      {{"gfx_bag_wrench_clasp_zone", "inv_wrench", "!"}, "spr_bag_letter"},
      {{"spr_bag_letter_open"}, "spr_bag_letter_open"},
      {{"gfx_bag_wrench_clasp_zone", "inv_wrench", "!"}, "inv_wrench", "gfx_bag_wrench_clasp_zone"},
      {{"spr_bag_note", "!"}, "spr_bag_note"},
      {{"grm_square_street", "!"}, "grm_square_street"},
      {{"grm_street_stall", "!"}, "grm_street_square"},
      {{}, "obj_int_dialog_hint_teleport"},
      {{"grm_street_stall", "!"}, "grm_street_stall"},
      {{"spr_stall_apple", "!"}, "grm_stall_street"},
      {{"grm_street_stall", "!"}, "grm_street_stall"},
      {{"spr_stall_apple", "!"}, "spr_stall_apple"},
  };
  for (const auto& [lit, click, target] : story) {
    SCOPED_TRACE(click);
    EXPECT_EQ(press(), lit);
    play.settle();
    target.empty() ? play.click(click) : play.drop(click, target);
  }
  for (const char* gate : {"gmg_square_lock", "gho_square_shop"}) play[gate].input = true;
  game.navigation->GotoRoom("rm_square");
  EXPECT_EQ(press(), Names{"gmg_square_lock"});
  game.progress->SetEventDone("win_lock");
  EXPECT_EQ(press(), Names{"gho_square_shop"});
  play.click("gho_square_shop");
  EXPECT_EQ(press(), Names{"!"});
  EXPECT_EQ(static_cast<Scene*>(game.modules->Find("ho_shop"))->hinted, 1);
}

TEST_F(Hinting, AreGivenWhileACloseUpStillCloses) {
  play.click("gzz_square_well");
  ASSERT_EQ(play.hand.click("obj_int_frame_subroom_button"), "");
  play.hand.wait(0.2);
  ASSERT_EQ(play.hand.click("obj_int_button_hint_button"), "");
  EXPECT_EQ(lights("root"), Names{"spr_square_bag"});
}

TEST_F(Hinting, AreNotCoveredByTheRefusalOfTheNext) {
  EXPECT_EQ(press(), (Names{"spr_square_bag", "!"}));
  for (const bool refused : {false, true}) {
    play.hand.wait(1.6);
    ASSERT_EQ(play.hand.click("obj_int_button_hint_button"), "");
    EXPECT_EQ(game.ui.text->isOpen(), refused);
  }
}

TEST_F(Hinting, DontLeadPastAClosedGate) {
  for (const std::string& event : game.level.progress_names)
    if (event != "get_apple") game.progress->SetEventDone(event);
  play.click("grm_square_street");
  play["grm_street_stall"].input = false;
  EXPECT_EQ(press(), Names{});
  EXPECT_FALSE(play["int_dialog_hint"].input) << "nor does it carry the player there";
  play["grm_street_stall"].input = true;
  EXPECT_EQ(press(), (Names{"grm_street_stall", "!"}));
}

TEST_F(Hinting, AreGivenAsThePlayerWantsThem) {
  const struct {
    GameMode mode;
    bool custom, charged, given;
  } cases[]{{GameMode::Casual, false, true, true},
            {GameMode::Casual, true, false, false},
            {GameMode::Hardcore, true, true, false},
            {GameMode::Custom, true, true, true},
            {GameMode::Custom, false, true, false}};
  for (const auto& [mode, custom, charged, given] : cases) {
    ProfileRecord& record = game.player.record;
    record.gamemode = mode;
    record.gamemode_custom.hint = custom;
    game.ui.text->Hide();
    play.hand.wait(3);
    for (const bool first : {true, false}) {
      game.hintEffect->DeleteHintFx();
      game.bus.send(message::kHint, {{"hint_state", charged}});
      EXPECT_EQ(lights("root").empty(), !(given && first))
          << static_cast<int>(mode) << " " << custom << charged << first;
    }
    EXPECT_EQ(play["int_dialog"].visible, !given) << "a refusal says why";
  }
  EXPECT_TRUE(game.progress->IsEventDone("tutorial_hint"));
}

}  // namespace
}  // namespace game
