// Awards, earned by playing for them.
#include "game/rules/awards.h"

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/steps/hidden_object_scene.h"
#include "playing/lock.h"
#include "playing/playing.h"

namespace game {
namespace {

const Names kThings{"aaa", "bbb", "ccc", "ddd", "eee", "fff", "ggg", "hhh", "iii", "jjj"};

HiddenObjectRows search(const std::string& name) {
  HiddenObjectRows rows{.name = name, .room = "hall", .reward = name + "prize"};
  for (const std::string& thing : kThings) rows.things.push_back({thing, "key"});
  return rows;
}

void house(Game& game, const std::string&) {
  for (const char* widget :
       {"inventory", "taskpanel", "button_hint", "button_skip", "button_info", "button_reset", "panel_notification"})
    game.ui.WidgetAdd(std::string("int_") + widget, 9);
  game.ui.WidgetAdd("int_dialog_ho", 30);
  const auto scene = [](const std::string& name) {
    return [name](Game& g) { return std::make_unique<HiddenObjectScene>(g, search(name)); };
  };
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room({.name = "hall", .exits = {"gho_hall_shop", "gho_hall_attic", "gmg_hall_lock"}}),
                            scene("shop"), scene("attic"), lock},
                .progress_names = {"opn_hall", "opn_shop", "win_shop", "opn_attic", "win_attic", "win_lock", "get_key",
                                   "tutorial_hint"}};
  LevelLoad(game);
}

struct AwardsTest : testing::Test {
  SaveFolder saves;
  Playing play{house, saves.path};
  Game& game = play.game();
  Achievements& record = play.application.player.record.achievements;

  void find(const std::string& scene, std::size_t from, std::size_t to, double pause = 0) {
    for (std::size_t i = from; i < to; ++i) {
      ASSERT_EQ(play.hand.click("spr_" + scene + "_" + kThings[i]), "");
      play.hand.wait(pause);
    }
  }
  void takePrize() {
    play.hand.wait(2);
    play.click("obj_int_dialog_ho_button");
  }
};

TEST_F(AwardsTest, ComeFromFindingMuchInLittleTime) {
  play.click("gho_hall_shop");
  find("shop", 0, 2);
  play.hand.wait(4);
  find("shop", 2, 4);
  EXPECT_FALSE(record.flag["ho_complete_task_3"]) << "that was too slow";
  find("shop", 4, 5);
  EXPECT_TRUE(record.flag["ho_complete_task_3"]);
  find("shop", 5, 7);
  EXPECT_TRUE(record.flag["ho_complete_task_5"]);
  find("shop", 7, 10);
  EXPECT_EQ(record.counter["ho_without_hint"], 0);
  takePrize();
  EXPECT_EQ(record.counter["ho_without_hint"], 1);
  EXPECT_TRUE(record.flag["ho_less_1min"]);
  EXPECT_EQ(record.counter_std["ho_less_3min"], 1);

  play.click("gho_hall_attic");
  find("attic", 0, 1);
  play.hand.wait(100);
  play.click("obj_int_button_hint_button");
  play.click("grm_attic_hall");
  play.click("gho_hall_attic");
  play.hand.wait(100);
  find("attic", 1, 10);
  EXPECT_TRUE(record.flag["ho_complete_task_10"] || record.flag["ho_complete_task_5"]);
  takePrize();
  EXPECT_EQ(record.counter_std["ho_without_hint"], 1) << "a hint helped, though the scene was left since";
}

TEST_F(AwardsTest, ComeToThePatientToo) {
  play.click("gho_hall_shop");
  play.hand.wait(30);
  play.click("grm_shop_hall");
  play.click("gho_hall_attic");
  play.hand.wait(599);
  EXPECT_FALSE(record.flag["ho_more_10min"]);
  play.hand.wait(3);
  EXPECT_TRUE(record.flag["ho_more_10min"]);
  find("attic", 0, 10);
  takePrize();
  EXPECT_FALSE(record.flag["ho_less_1min"]);
  EXPECT_EQ(record.counter_std["ho_less_3min"], 0);
}

TEST_F(AwardsTest, APuzzleGoesOnWithTheRestOfItsMinute) {
  play.click("gmg_hall_lock");
  play.hand.wait(35);
  play.click("grm_lock_hall");
  play.hand.wait(30);
  play.click("gmg_hall_lock");
  play.hand.wait(15);
  play.click("spr_lock_piece_1");
  play.click("spr_lock_piece_2");
  play.hand.wait(2);
  EXPECT_EQ(record.counter["mg_without_skip"], 1);
  EXPECT_FALSE(record.flag["mg_less_1min"]) << "the minute has passed outside";
}

// Else whoever once quits in the last second of a scene would have a second for every later one.
TEST_F(AwardsTest, TheRestOfAClockBelongsToItsScene) {
  play.click("gho_hall_shop");
  play.hand.wait(50);
  game.bus.send(engine::message::kClosing);
  Playing again(house, saves.path);
  const Achievements& read = again.application.player.record.achievements;
  const auto playThrough = [&](const std::string& scene, double seconds) {
    again.hand.wait(seconds);
    for (const std::string& thing : kThings) ASSERT_EQ(again.hand.click("spr_" + scene + "_" + thing), "");
    again.hand.wait(2);
    again.click("obj_int_dialog_ho_button");
  };
  playThrough("shop", 15);
  EXPECT_FALSE(read.flag.at("ho_less_1min")) << "it was begun before";
  again.click("gho_hall_attic");
  playThrough("attic", 30);
  EXPECT_TRUE(read.flag.at("ho_less_1min"));
}

TEST_F(AwardsTest, SkippingEarnsNothing) {
  play.click("gmg_hall_lock");
  play.hand.wait(100);
  play.click("obj_int_button_skip_button");
  play.hand.wait(3);
  EXPECT_EQ(record.counter["mg_without_skip"], 0);
}

// The running counts of the other story go on, and what has been reached once stays.
TEST_F(AwardsTest, StayWhenTheStoryBeginsAnew) {
  record.counter["ho_without_hint"] = 3;
  record.counter_std["ho_without_hint"] = 2;
  record.counter_ext["ho_without_hint"] = 2;
  record.flag["ho_less_1min"] = true;
  record.data["ho_less_1min_miss"]["attic"] = true;
  play.application.player.ProgressReset("std");
  EXPECT_EQ(record.counter["ho_without_hint"], 3);
  EXPECT_EQ(record.counter_std["ho_without_hint"], 0);
  EXPECT_EQ(record.counter_ext["ho_without_hint"], 2);
  EXPECT_TRUE(record.flag["ho_less_1min"]);
  EXPECT_TRUE(record.data.empty());
}

TEST_F(AwardsTest, ADamagedPartCostsNothingElse) {
  record.counter["ho_without_hint"] = 3;
  record.card[2] = true;
  play.application.player.record.current().events["opn_attic"].done = 1;
  game.bus.send(engine::message::kClosing);
  engine::ProfileStore store(saves.path, play.engine.texts);
  Value saved;
  store.load(saved);
  Value& achievements = saved["achievements"];
  achievements["puzzle"] = "lost";
  achievements["counter_std"] = {{"ho_without_hint", 2e9}};
  achievements["data"] = {{"ho_less_1min", {{"attic", {{"time", -7}}}}},
                          {"ho_less_3min", 3},
                          {"ho_complete_task_3", {{"attic", {{"time", 2}, {"counter", 1e9}}}}},
                          {"mg_less_1min_miss", "all"}};
  EXPECT_TRUE(store.save(saved));

  Playing again(house, saves.path);
  const ProfileRecord& read = again.application.player.record;
  EXPECT_EQ(read.achievements.counter.at("ho_without_hint"), 3);
  EXPECT_TRUE(read.achievements.card[2]);
  EXPECT_EQ(read.achievements.puzzle, std::vector<bool>(48));
  EXPECT_EQ(read.progress.at("std").events.at("opn_attic").done, 1);
  for (const char* gate : {"gho_hall_attic", "grm_attic_hall", "gmg_hall_lock"}) again.click(gate);
  EXPECT_EQ(again.game().rooms->GetCurrentRoom(), "mg_lock");
}

}  // namespace
}  // namespace game
