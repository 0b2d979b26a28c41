#include "game/core/developer_keys.h"

#include "game/core/rooms.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

void coast(Game& game, const std::string& parameter) {
  const auto room = [](const char* name) { return game::room({.name = name}); };
  game.level = {.name = "level",
                .type = "std",
                .startRoom = "rm_town",
                .modules = {room("town"), room("docks")},
                .progress_names = {"opn_town", "clk_ship", "opn_docks", "clk_net"}};
  LevelLoad(game, developerJump(game, parameter));
}

TEST(DeveloperKeys, JumpIntoTheStoryOnlyInDevelopersBuilds) {
  for (const bool developers : {false, true}) {
    SaveFolder saves;
    engine::Engine engine({ASSETS, saves.path}, {.cheatBuild = developers});
    Application application(engine, {{"level", coast}}, "level");
    engine.profiles.add("Ann");
    application.player.ProfileSet("Ann", true);
    engine.start();
    engine::Hand hand(engine);
    EXPECT_EQ(hand.settle(), "");
    constexpr int f2 = 113;
    engine.input.key(f2);
    EXPECT_EQ(hand.settle(), "");
    Game& game = application.game();
    EXPECT_EQ(game.rooms->GetCurrentRoom(), developers ? "rm_docks" : "rm_town");
    EXPECT_EQ(game.progress->IsEventDone("clk_ship"), developers);
    EXPECT_FALSE(game.progress->IsEventDone("clk_net"));

    constexpr int toTheSecretRoom = 116;  // a level that nobody has made
    engine.input.key(toTheSecretRoom);
    EXPECT_EQ(hand.settle(), "");
    EXPECT_TRUE(engine.stage.live(engine.stage[game.rooms->GetCurrentRoom()]));
  }
}

}  // namespace
}  // namespace game
