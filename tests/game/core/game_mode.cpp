#include "game/core/game_mode.h"

#include "game/core/level_load.h"
#include "playing/playing.h"

namespace game {
namespace {

TEST(GameMode, LooksCasualWithSparkles) {
  SaveFolder saves;
  const LevelDriver street = [](Game& game, const std::string&) {
    game.level = {.name = "test",
                  .type = "std",
                  .startRoom = "rm_hall",
                  .modules = {room({.name = "hall", .exits = {"gho_hall_pantry"}})},
                  .progress_names = {"opn_hall"}};
    LevelLoad(game);
  };
  Playing play(street, saves.path);
  Game& game = play.game();
  Value told;
  const auto listening = game.bus.on(kGameModeChanged, [&](const Value& mode) { told = mode; });
  const struct {
    GameMode mode;
    bool sparkles;
    GameMode look;
  } cases[]{{GameMode::Hardcore, true, GameMode::Hardcore},
            {GameMode::Custom, true, GameMode::Casual},
            {GameMode::Custom, false, GameMode::Custom}};
  for (const auto& [mode, sparkles, look] : cases) {
    game.player.record.gamemode = mode;
    game.player.record.gamemode_custom.sparkle_area = sparkles;
    UpdateGameMode(game);
    EXPECT_EQ(told, (Value{{"mode", look}, {"realmode", mode}}));
    EXPECT_EQ(play["pfx_gho_hall_pantry"].visible, look == GameMode::Casual);
  }
}

}  // namespace
}  // namespace game
