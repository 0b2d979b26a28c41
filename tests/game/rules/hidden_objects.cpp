// A hidden-object scene: what has been found stays found, and the prize leads back into the story.
#include "game/rules/hidden_objects.h"

#include "game/core/events.h"
#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/rooms.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

struct Shop : Module {
  explicit Shop(Game& game) : Module(game, "ho_shop") {}
  std::string heard;

  void Init() override {
    game.level.exitroom[name] = "rm_docks";
    for (const std::string object : {"fan", "bell", "kettle"}) {
      Object& thing = game.stage.create(Kind::Sprite, object, name);
      thing.x = 300 + 100.0 * static_cast<double>(object.size());
      thing.y = 300;
      thing.width = thing.height = 50;
      thing.input = true;
      thing.onPress = [this, object] { game.hiddenObjects->HoTaskFind("shop", object, "task " + object); };
    }
  }
  void PreOpen() override {
    if (!game.progress->IsEventStart("win_shop")) {
      game.hiddenObjects->InitHo("shop");
      for (const char* task : {"open", "shut"}) game.hiddenObjects->SetMarkedTask("shop", task);
    }
    game.hiddenObjects->ProcessHoStart("shop");
  }
  void ItemFound(const std::string& what) override { heard += what + "; "; }
};

void harbour(Game& game, const std::string&) {
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_docks",
                .modules = {room({.name = "docks", .exits = {"gho_docks_shop"}}),
                            [](Game& g) { return std::make_unique<Shop>(g); }},
                .progress_names = {"opn_docks", "win_shop", "win_ship"}};
  LevelLoad(game);
}

TEST(HiddenObjects, ComeBackAsTheyWereAndEndInTheStory) {
  SaveFolder saves;
  {
    Playing play(harbour, saves.path);
    play.click("gho_docks_shop");
    play.click("fan");
    play.click("bell");
    play.game().hiddenObjects->UnmarkTask("shop", "open");
    // A damaged save must not take away more than the scene's own things.
    play.game().progress->store().events["win_shop"].found.push_back({"task", "", std::string(Stage::kRooms)});
    EXPECT_EQ(static_cast<Shop*>(play.game().modules->Find("ho_shop"))->heard, "task fan; task bell; ");
    play.game().bus.send(engine::message::kClosing);
  }
  Playing play(harbour, saves.path);
  Game& game = play.game();
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "ho_shop");
  for (const char* object : {"fan", "bell", "kettle"})
    EXPECT_EQ(game.stage.exists(object), object == std::string("kettle")) << object;
  EXPECT_TRUE(game.hiddenObjects->IsUnmarkedTask("shop", "open"));
  EXPECT_FALSE(game.hiddenObjects->IsUnmarkedTask("shop", "shut"));

  std::string happened;
  game.events->AddSubscriber("win_shop", [&] { happened += "win_shop "; });
  game.bus.send(message::kSceneIsFound);
  EXPECT_TRUE(game.progress->IsEventDone("win_shop"));
  EXPECT_EQ(game.progress->store().common.currentroom, "rm_docks") << "who leaves now starts outside";
  EXPECT_EQ(happened, "") << "the player still looks at the prize";
  game.bus.send(message::kPrizeIsTaken);
  play.settle();
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_docks");

  // A hunt in a zone has something of its own to follow, once.
  game.hiddenObjects->DialogHo_Hide_Custom = [&] { happened += "hook "; };
  game.bus.send(message::kPrizeIsTaken);
  game.bus.send(message::kPrizeIsTaken);
  EXPECT_EQ(happened, "win_shop hook ");
  EXPECT_EQ(game.rooms->GetCurrentRoom(), "rm_docks");
}

TEST(HiddenObjects, GoInTheSizeInWhichTheyWereSeen) {
  SaveFolder saves;
  Playing play(harbour, saves.path);
  play.click("gho_docks_shop");
  play[std::string(Stage::kLevel)].scaleX = play[std::string(Stage::kLevel)].scaleY = 1.5;
  const Point corner{25, 25}, seen = play.engine.stage.toField("fan", corner);
  ASSERT_EQ(play.hand.click("fan"), "");
  EXPECT_EQ(play.engine.stage.parent("fan"), Interface::kTop);
  EXPECT_EQ(play.engine.stage.toField("fan", corner), seen);
}

}  // namespace
}  // namespace game
