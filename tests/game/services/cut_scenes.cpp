#include "game/services/cut_scenes.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/rules/progress.h"
#include "game/services/sounds.h"
#include "playing/playing.h"

namespace game {
namespace {

const std::string kSkip = "obj_int_dialog_video_skip";

void town(Game& game, const std::string&) {
  for (const char* widget :
       {"frame_subroom", "inventory", "button_hint", "button_map", "button_menu", "button_guide", "dialog_video"})
    game.ui.WidgetAdd(std::string("int_") + widget, 30);
  const Step attack = click("attack").film({.video = "vid_street_attack"});
  const Step flight =
      click("flight").film({.video = "vid_street_flight"}).then([&game] { game.navigation->GotoRoom("rm_square"); });
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_street",
                .modules = {room({.name = "street",
                                  .exits = {"grm_street_cave"},
                                  .steps = {flight},
                                  .zones = {{.name = "door", .steps = {attack}}}}),
                            room({.name = "square", .exits = {"grm_square_street"}}),
                            room({.name = "cave",
                                  .arrivals = {{"clk_landing"}},
                                  .steps = {click("landing").film({.video = "vid_cave_landing"})}})},
                .progress_names = {"opn_street", "clk_attack", "clk_flight", "opn_square", "opn_cave", "clk_landing"}};
  LevelLoad(game);
  for (const char* video : {"vid_street_attack", "vid_street_flight"}) game.stage[video].clips[""].seconds = 10;
  game.sounds->SoundEnv("aud_street_env");
}

struct CutScenesTest : testing::Test {
  SaveFolder saves;
  Playing play{town, saves.path};
  Game& game = play.game();

  double air() const { return play.engine.sound.loudness(play.engine.sound.playing().front()); }

  // What has been taken for the video is given back.
  void expectAsBefore() {
    play.settle();
    for (const std::string widget : {"inventory", "button_hint", "button_map", "button_menu", "button_guide"})
      EXPECT_TRUE(play["int_" + widget].visible && play["int_" + widget].input) << widget;
    EXPECT_TRUE(play["obj_int_button_hint_impl"].active);
    EXPECT_FALSE(play["int_dialog_video"].active);
    const engine::Object& room = play[game.rooms->GetCurrentRoom()];
    EXPECT_TRUE(room.active && room.tint.r == 1);
    EXPECT_EQ(air(), 1);
  }
};

TEST_F(CutScenesTest, AStepIsDoneWhenItsVideoIsOver) {
  play.click("gzz_street_door");
  ASSERT_EQ(play.hand.click("gfx_door_clk_attack_zone"), "");
  play.hand.wait(9);
  play["rm_street"].tint = {0, 0, 0};  // as a room is that opens with a film
  EXPECT_FALSE(play["rm_street"].active) << "though its zone has closed meanwhile";
  EXPECT_FALSE(play["int_inventory"].visible);
  EXPECT_LT(air(), 0.5);
  EXPECT_GT(air(), 0) << "a film without sounds is no dead silence";
  EXPECT_FALSE(game.progress->IsEventDone("clk_attack"));
  play.hand.wait(1.1);
  EXPECT_TRUE(game.progress->IsEventDone("clk_attack"));
  expectAsBefore();
}

TEST_F(CutScenesTest, AfterAWhileTheVideoCanBeSkippedOnTheWayToAnotherRoom) {
  ASSERT_EQ(play.hand.click("gfx_street_clk_flight_zone"), "");
  const auto subtitle = [&](int show, const char* text) {
    game.bus.send(engine::message::kSubtitle, {{"show", show}, {"text_id", text}});
    play.hand.wait(0.5);
    return play["txt_int_dialog_video_subtitle"].opacity;
  };
  subtitle(1, "one");
  subtitle(1, "two");
  EXPECT_EQ(subtitle(0, "one"), 1) << "its time is over, but not that of the next one";
  EXPECT_EQ(subtitle(0, "two"), 0);
  play.hand.wait(1.5);
  EXPECT_NE(play.hand.click(kSkip), "");
  play.hand.wait(0.5);
  EXPECT_EQ(play.hand.click(kSkip), "");
  play.hand.wait(0.5);
  EXPECT_EQ(play["rm_street"].tint.r, 0) << "nobody is to see it again on the way";
  EXPECT_FALSE(play["int_inventory"].visible) << "nor the bar, over a black field";
  expectAsBefore();
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_square");
  play.click("grm_square_street");
  EXPECT_EQ(play["rm_street"].tint.r, 1);
}

TEST_F(CutScenesTest, NothingIsSeenOfARoomBeforeTheFilmThatItBeginsWith) {
  ASSERT_EQ(play.hand.click("grm_street_cave"), "");
  play.hand.wait(0.7);
  EXPECT_TRUE(game.rooms->switching());
  EXPECT_EQ(play["rm_cave"].tint.r, 0);
  EXPECT_FALSE(play["int_inventory"].visible) << "nor of what lies around it";
  expectAsBefore();
  EXPECT_TRUE(game.progress->IsEventDone("clk_landing"));
}

TEST_F(CutScenesTest, ANewTaskCanBeReadWhenTheFilmIsOver) {
  const auto isSeen = [&] {
    play.hand.wait(0.2);
    return play["int_dialog_task"].visible;
  };
  game.ui.WidgetAdd("int_dialog_task", 20);
  game.ui.DisplaySetVisible(false);
  EXPECT_FALSE(isSeen()) << "there is none yet";
  game.ui.objectiveDialog->Show("new_task", "leveltask_1");
  EXPECT_TRUE(isSeen());
  game.cutScenes->Start({.video = "vid_street_attack"}, {});
  EXPECT_FALSE(isSeen());
  play.hand.wait(4);
  EXPECT_EQ(play.hand.click(kSkip), "");
  EXPECT_TRUE(isSeen());
}

TEST_F(CutScenesTest, EachEndsOnceWhateverHappens) {
  std::string ended;
  const auto start = [&](const std::string& video) {
    game.cutScenes->Start({.video = video}, [&ended, video] { ended += video + " "; });
  };
  start("vid_nobody_has_drawn");
  EXPECT_EQ(ended, "");
  expectAsBefore();
  start("vid_street_attack");
  play.hand.wait(1);
  start("vid_street_flight");
  play.hand.wait(8);
  EXPECT_EQ(ended, "vid_nobody_has_drawn vid_street_attack ");
  play.hand.wait(3);
  EXPECT_EQ(ended, "vid_nobody_has_drawn vid_street_attack vid_street_flight ");
  expectAsBefore();
  start("vid_street_attack");
  play.engine.input.key(27);
  EXPECT_TRUE(ended.ends_with("vid_street_flight vid_street_attack "));
  expectAsBefore();
}

}  // namespace
}  // namespace game
