#include "game/core/game_mode.h"

#include "playing/playing.h"

namespace game {
namespace {

TEST(GameMode, LooksCasualWithSparkles) {
  SaveFolder saves;
  Playing play([](Game&, const std::string&) {}, saves.path);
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
  }
}

}  // namespace
}  // namespace game
