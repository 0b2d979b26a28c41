// The map as a player uses it, on both screens.
#include "game/interface/map/map.h"

#include "game/core/events.h"
#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void house(Game& game, const std::string&) {
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_hall",
      .modules = {room({.name = "hall",
                        .steps = {get("apple")},
                        .zones = {{.name = "chest", .steps = {click("lid").plays("anm_chest_lid", "open")}}}}),
                  room({.name = "yard"}), room({.name = "attic"}), room({.name = "cellar"})},
      .progress_names = {"opn_hall", "get_apple", "clk_lid", "opn_yard", "opn_attic", "opn_cellar"},
      .map = {.rooms = {{"hall", 3, {200, 300}, "house"},
                        {"yard", 3, {400, 300}, "tree"},
                        {"cellar", 3, {600, 300}, "barrel"},
                        {"moon", 3, {800, 300}, "star"},  // of another level
                        {"attic", 4, {500, 200}, "tower"}},
              .arrows = {{3, 4, "attic"}, {4, 3, "attic"}}}};
  for (const char* widget : {"frame_subroom", "inventory", "popup"}) game.ui.WidgetAdd(std::string("int_") + widget, 9);
  game.ui.WidgetAdd("int_button_map", 15);
  game.ui.WidgetAdd("int_map", 16);
  LevelLoad(game);
}

struct MapTest : testing::TestWithParam<bool> {
  SaveFolder saves;
  Playing play{house, saves.path};
  Game& game = play.game();

  MapTest() {
    play.engine.display.wideScreen = GetParam();
    play.engine.bus.send(engine::message::kScreenUpdate);
    for (const char* seen : {"opn_yard", "opn_attic"}) game.progress->SetEventDone(seen);
  }

  void open() {
    play.click("obj_int_button_map");
    ASSERT_TRUE(game.ui.map->isShown());
  }
  bool canGoTo(const std::string& room) { return play.hand.reach(MapPages::target(room)).has_value(); }
  std::string room() { return game.rooms->GetCurrentRoom(); }
  void travelled() {
    play.hand.wait(3.5);
    play.settle();
    EXPECT_FALSE(game.ui.map->isOpen());
  }
};

TEST_P(MapTest, LeadsWhereThePlayerHasBeen) {
  open();
  EXPECT_TRUE(canGoTo("hall") && canGoTo("yard"));
  EXPECT_FALSE(canGoTo("cellar") || canGoTo("moon") || canGoTo("attic"));
  EXPECT_TRUE(play["spr_map_impl_cellar_block"].visible);
  EXPECT_FALSE(play["spr_map_impl_moon_block"].visible);
  EXPECT_TRUE(play["spr_map_impl_hall_pointer_screen_action"].visible);
  EXPECT_FALSE(play["spr_map_impl_yard_pointer_screen_action"].visible);
  play.click("spr_map_arrow_3_4");
  play.hand.wait(1.5);
  EXPECT_FALSE(canGoTo("yard"));
  ASSERT_EQ(play.hand.click(MapPages::target("attic")), "");
  play.hand.wait(1);
  EXPECT_EQ(room(), "rm_hall") << "the journey has not begun";
  travelled();
  EXPECT_EQ(room(), "rm_attic");
  open();
  EXPECT_TRUE(canGoTo("attic")) << "the map opens where the player is";

  game.ui.map->Close();
  play.settle();
  game.ui.map->RoomLock("rm_attic", true);
  open();
  EXPECT_FALSE(canGoTo("attic"));
}

TEST_P(MapTest, IsLeafedThroughAsFastAsThePlayerClicks) {
  open();
  for (const char* arrow : {"spr_map_arrow_3_4", "spr_map_arrow_4_3", "spr_map_arrow_3_4"}) {
    ASSERT_EQ(play.hand.click(arrow), "");
    EXPECT_FALSE(canGoTo("yard") || canGoTo("attic")) << "neither can be seen";
    play.hand.wait(0.25);
  }
  while (play[MapPages::picture("attic")].opacity == 0) play.hand.wait(0.02);
  EXPECT_TRUE(canGoTo("attic")) << "it can be seen";
  EXPECT_FALSE(canGoTo("yard"));
}

TEST_P(MapTest, LetsThePlayerThinkAgainBeforeTheJourney) {
  open();
  ASSERT_EQ(play.hand.click(MapPages::target("yard")), "");
  play.hand.wait(0.3);
  play.click("obj_map_btn_close");
  play.hand.wait(2);
  EXPECT_EQ(room(), "rm_hall");
  open();
  for (const char* place : {"hall", "yard"}) {
    ASSERT_EQ(play.hand.click(MapPages::target(place)), "");
    play.hand.wait(0.3);
  }
  EXPECT_TRUE(game.rooms->switching()) << "who clicks again has seen enough";
  travelled();
  EXPECT_EQ(room(), "rm_yard");
}

TEST_P(MapTest, LeavesNothingStandingOverTheNewRoom) {
  play.click("gzz_hall_chest");
  open();
  play.click(MapPages::target("yard"));
  travelled();
  EXPECT_EQ(room(), "rm_yard");
  EXPECT_FALSE(game.navigation->IsInSubRoom());
  EXPECT_TRUE(play["rm_yard"].input);
}

TEST_P(MapTest, OnlyShowsARoomWhoseButtonIsLetGoBesideIt) {
  bool rung = false;
  game.events->AddSubscriber(
      "clk_bell", [&rung] { rung = true; }, "rm_yard");
  game.events->CallEventHandler("clk_bell");
  open();
  const Point yard = *play.hand.reach(MapPages::target("yard")), beside{yard.x, yard.y + 200};
  play.engine.input.press(yard);
  play.hand.wait(0.5);
  EXPECT_EQ(play["obj_map_general"].opacity, 1);
  EXPECT_TRUE(play.engine.stage.exists("txt_map_magnifier_letter_4")) << "y, a, r, d";
  EXPECT_TRUE(rung) << "it is seen as it is by now";
  play.engine.input.release(beside);
  play.hand.wait(3);
  EXPECT_TRUE(game.ui.map->isShown());
  EXPECT_EQ(play["obj_map_general"].opacity, 0);
  EXPECT_EQ(room(), "rm_hall");
}

TEST_P(MapTest, ClosesAndKeepsItsHandsOffWhatLiesBelow) {
  play.click("spr_hall_apple");
  play.drop("inv_apple", "obj_int_button_map");
  EXPECT_TRUE(game.ui.inventory->holds("inv_apple"));
  EXPECT_FALSE(game.ui.map->isOpen()) << "that was no click";
  for (const char* way : {"obj_map_btn_close", "obj_map_btn_exit"}) {
    open();
    EXPECT_FALSE(play.hand.reach("inv_apple") || play.hand.reach("gzz_hall_chest"));
    play.click(way);
    EXPECT_FALSE(game.ui.map->isOpen());
  }
  EXPECT_TRUE(play.hand.reach("inv_apple") && play.hand.reach("gzz_hall_chest"));
}

TEST_P(MapTest, ASideButtonComesOutToThePointerAndLeadsToItsScreen) {
  std::string asked;
  const auto listening =
      game.bus.on(message::kNotification, [&](const Value& click) { asked += click.value("notification_type", ""); });
  open();
  const Object& button = play["spr_map_btn_card"];
  const double rests = button.x;
  const std::optional<Point> end = play.hand.reach(button.name);
  ASSERT_TRUE(end);
  play.engine.input.move(*end);
  play.hand.wait(1);
  EXPECT_GT(button.x, rests + 100);
  play.hand.clickAt(*end);
  EXPECT_EQ(asked, "card");
  play.hand.wait(1);
  EXPECT_FALSE(game.ui.map->isOpen());
}

TEST(Map, ATapBringsASideButtonOutAndTheNextOneGoesThere) {
  SaveFolder saves;
  Playing play(house, saves.path, engine::Config{.platform = "android"});
  int asked = 0;
  const auto listening = play.game().bus.on(message::kNotification, [&](const Value&) { ++asked; });
  play.click("obj_int_button_map");
  for (const int times : {0, 1}) {
    EXPECT_EQ(play.hand.click("spr_map_btn_card"), "");
    EXPECT_EQ(asked, times);
    play.hand.wait(1);
  }
}

INSTANTIATE_TEST_SUITE_P(Fields, MapTest, testing::Bool(),
                         [](const auto& field) { return field.param ? "Wide" : "Narrow"; });

}  // namespace
}  // namespace game
