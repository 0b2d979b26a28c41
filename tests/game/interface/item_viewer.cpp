#include "game/interface/panels/item_viewer.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/notes.h"
#include "game/steps/objects/place_objects.h"
#include "game/steps/steps.h"
#include "playing/playing.h"

namespace game {
namespace {

// A bag with a clasp, in which a coin and a letter lie; the letter has to be unfolded first.
struct Bag : Module {
  explicit Bag(Game& game) : Module(game, "test_inv") {}

  const std::vector<Step> steps{click("clasp"), get("coin"), get("letter").pauses(0.1)};
  std::string life;

  void MakeObjects() override {
    game.stage.create(Kind::Group, "inv_complex_bag");
    makeObjects(game, "inv_complex_bag", steps, ItemViewer::kScene);
  }
  void Tell() override {
    for (const Step& step : steps) game.steps->Define({kItemScenes, "inv_complex_bag", "inv_bag", ""}, step);
  }
  void Init() override {
    for (const std::string moment : {"preopen", "open", "preclose", "close"})
      operations["bag_" + moment] = [this, moment](const std::string&) { life += moment + " "; };
  }
};

RoomRows hall() {
  return {.name = "hall",
          .zones = {{.name = "chest", .steps = {click("lid")}}},
          .notes = {{.closed = "spr_hall_letter", .opened = "spr_hall_letter_big"}}};
}

void trip(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.ui.WidgetAdd("int_complex_inv", 9);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {[](Game& g) { return std::make_unique<Bag>(g); }, room(hall())},
                .progress_names = {"opn_hall", "clk_lid", "clk_clasp", "get_coin", "get_letter"}};
  LevelLoad(game);
}

TEST(ItemViewer, OpensAnItemAndMakesTheLastPickUpsItself) {
  SaveFolder saves;
  Playing play(trip, saves.path);
  Game& game = play.game();
  ItemViewer& viewer = *game.ui.viewer;
  const std::string& life = static_cast<Bag*>(game.modules->Find("test_inv"))->life;

  play.click("gzz_hall_chest");
  viewer.Show("inv_complex_bag");
  EXPECT_EQ(viewer.GetCurrentName(), "inv_complex_bag");
  EXPECT_EQ(viewer.GetCurrentComplexInv(), "") << "it is still growing";
  viewer.Hide();
  play.settle();
  EXPECT_TRUE(viewer.IsOnScreen());
  EXPECT_FALSE(game.navigation->IsInSubRoom());
  EXPECT_EQ(life, "preopen open ");

  play.click("btn_int_complex_inv_impl_close");
  EXPECT_EQ(life, "preopen open preclose close ");
  EXPECT_FALSE(game.progress->IsEventDone("get_coin")) << "something else is still to be done in there";

  viewer.Show("inv_complex_bag");
  play.settle();
  play.click("gfx_bag_clk_clasp_zone");
  play.click("obj_int_complex_inv_impl_exit");
  EXPECT_TRUE(game.progress->CheckRequirements({"get_coin", "get_letter"}));
  EXPECT_EQ(life, "preopen open preclose close preopen open preclose close ");
  EXPECT_EQ(viewer.GetCurrentName(), "");
  EXPECT_FALSE(play["int_complex_inv"].visible);
}

TEST(ItemViewer, PutsBackWhatItWouldCover) {
  SaveFolder saves;
  Playing play(trip, saves.path);
  play.click("spr_hall_letter");
  ASSERT_EQ(play.game().notes->NoteOpened(), "spr_hall_letter_big");
  play.game().ui.viewer->Show("inv_complex_bag");
  play.settle();
  EXPECT_EQ(play.game().notes->NoteOpened(), "");
  EXPECT_TRUE(play.game().ui.viewer->IsOnScreen());

  play.game().stage.create(Kind::Group, "inv_complex_box");
  play.game().ui.viewer->Show("inv_complex_box");
  play.settle();
  EXPECT_EQ(play.game().ui.viewer->GetCurrentComplexInv(), "inv_complex_box") << "another item takes its place";
}

}  // namespace
}  // namespace game
