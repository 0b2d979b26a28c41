// How one room gives way to another: who is called when, and that the player always gets there.
#include "game/core/rooms.h"

#include "game/core/events.h"
#include "game/core/level_load.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/room_transitions.h"
#include "game/core/zones.h"
#include "game/services/place_hooks.h"
#include "playing/playing.h"

namespace game {
namespace {

// Writes down what happens to it.
struct Place : Module {
  Place(Game& game, std::string name, std::string& calls) : Module(game, std::move(name)), calls(calls) {
    for (const char* moment : {"PreOpen", "Open", "PreClose", "Close"}) {
      game.hooks->ZRMeventAdd(std::string(moment) + "Before", this->name, [this] { this->calls += "("; });
      game.hooks->ZRMeventAdd(std::string(moment) + "After", this->name, [this] { this->calls += ") "; });
    }
  }
  void PreOpen() override { calls += name + " PreOpen"; }
  void Open() override {
    calls += name + " Open";
    EXPECT_TRUE(game.stage[name].input) << "a room may hold itself back again as it opens";
    if (const Action then = std::exchange(opened, {})) then();
  }
  void PreClose() override { calls += name + " PreClose"; }
  void Close() override { calls += name + " Close"; }
  bool IsZoomable() const override { return isMiniGame(name); }

  std::string& calls;
  Action opened;
};

struct Switching : testing::Test {
  SaveFolder saves;
  std::string calls;
  std::optional<Playing> play;
  engine::Subscription saving;

  void SetUp() override {
    play.emplace(
        [this](Game& game, const std::string&) {
          game.ui.WidgetAdd("int_frame_subroom", 8);
          game.level = {.name = "test", .type = "std", .startRoom = "rm_hall"};
          for (const char* name : {"rm_hall", "rm_yard", "mg_lock"})
            game.level.modules.push_back([this, name](Game& g) { return std::make_unique<Place>(g, name, calls); });
          LevelLoad(game);
          game.stage.create(Kind::Group, "zz_chest").width = 400;
        },
        saves.path);
    // A save that fails says so, and can be heard.
    play->engine.profiles.remove("Ann");
    saving = play->engine.bus.on(kSaveFailed, [this](const Value&) { calls += "saved "; });
  }
  Game& game() { return play->game(); }
  Place& place(const char* name) { return *static_cast<Place*>(game().modules->Find(name)); }
  std::string go(const std::string& room) {
    calls.clear();
    game().navigation->GotoRoom(room);
    play->settle();
    return calls;
  }
};

TEST_F(Switching, CallsRoomsHooksAndTheAutosaveInTheirOrder) {
  EXPECT_EQ(calls, "(rm_hall PreOpen) (rm_hall Open) ");
  const struct {
    std::string to, calls;
  } cases[]{
      {"rm_yard", "(rm_hall PreClose) (rm_hall Close) saved (rm_yard PreOpen) (rm_yard Open) "},
      {"rm_yard", "(rm_yard PreClose) (rm_yard Close) saved (rm_yard PreOpen) (rm_yard Open) "},
      {"mg_lock", "(rm_yard PreClose) (mg_lock PreOpen) (rm_yard Close) saved (mg_lock Open) "},
      {"rm_yard", "(mg_lock PreClose) (rm_yard PreOpen) (mg_lock Close) saved (rm_yard Open) "},
      {"mg_lock", "(rm_yard PreClose) (mg_lock PreOpen) (rm_yard Close) saved (mg_lock Open) "},
      {"rm_hall", "(mg_lock PreClose) (mg_lock Close) saved (rm_hall PreOpen) (rm_hall Open) "},
      {"mg_lock", "(rm_hall PreClose) (rm_hall Close) saved (mg_lock PreOpen) (mg_lock Open) "},
  };
  game().stage.create(Kind::Sprite, "gmg_yard_lock", "rm_yard");
  for (const auto& [to, expected] : cases) {
    EXPECT_EQ(go(to), expected);
    EXPECT_EQ(game().rooms->GetCurrentRoom(), to);
    EXPECT_EQ(game().stage.parent(to), Stage::kRooms);
    EXPECT_FALSE(play->hand.reach(RoomTransitions::BLACK_NAME));
  }
}

TEST_F(Switching, LetsTheStoryChangeARoomBeforeItIsSeen) {
  std::string onScreen;
  game().events->AddSubscriber(
      "flood", [&] { onScreen = game().rooms->GetCurrentRoom() + calls; }, "rm_yard");
  game().events->CallEventHandler("flood");
  EXPECT_EQ(onScreen, "");
  go("rm_yard");
  EXPECT_EQ(onScreen, "rm_hall");
}

TEST_F(Switching, ArrivesWhereverARoomSendsThePlayerOn) {
  place("rm_yard").opened = [this] { game().navigation->GotoRoom("rm_hall"); };
  place("rm_hall").opened = [this] { game().navigation->GotoRoom("mg_lock"); };
  go("rm_yard");
  EXPECT_EQ(game().rooms->GetCurrentRoom(), "mg_lock");
  EXPECT_TRUE(calls.ends_with("(mg_lock Open) ")) << calls;
  EXPECT_FALSE(game().stage[RoomTransitions::BLACK_NAME].visible);
}

TEST_F(Switching, KeepsAClickOnWhatIsSeenOfTheNextRoom) {
  std::string pressed;
  const auto put = [&](const std::string& name, const std::string& room, double x, const Action& then) {
    Object& object = game().stage.create(Kind::Sprite, name, room);
    object.fill({x, 300, 60, 60});
    object.input = true;
    object.onPress = [&pressed, name, then] { pressed += name + " ", then(); };
  };
  const auto missed = play->engine.bus.on(engine::message::kMissed, [&](const Value&) { pressed += "wall "; });
  // One is seen through a black screen, the other at once.
  for (const auto& [next, apart] : {std::pair<std::string, double>("rm_yard", 0.2), {"mg_lock", 0.1}}) {
    SCOPED_TRACE(next);
    go("rm_hall");
    pressed.clear();
    put("gmg_hall_lock", "rm_hall", 200, [&, next = next] { game().navigation->GotoRoom(next); });
    put("behind", next, 200, [] {});
    put("bell", next, 500, [] {});
    for (const double x : {230, 230, 230, 530, 830}) {  // impatient, and then quick
      play->hand.clickAt({x, 330});
      play->hand.wait(apart);
    }
    play->settle();
    EXPECT_EQ(pressed, "gmg_hall_lock bell wall ");
  }
}

TEST_F(Switching, LeavesARoomWhoseZoneIsStillClosing) {
  for (const std::string to : {"mg_lock", "rm_hall", "rm_yard"}) {
    SCOPED_TRACE(to);
    const std::string from = game().rooms->GetCurrentRoom();
    game().navigation->GotoSubRoom("zz_chest");
    play->settle();
    game().navigation->CloseSubRoom();
    play->hand.wait(0.2);
    go(to);
    EXPECT_NE(calls.find("(" + from + " Close) "), std::string::npos) << calls;
    EXPECT_TRUE(game().stage[to].input && game().stage[to].active);
  }
}

}  // namespace
}  // namespace game
