#include "shared/game_mode.h"

#include "game/playing.h"
#include "levels/common/rules/hints.h"

namespace game {
namespace {

TEST(GameMode, ReachesButtonsAndMarkers) {
  SaveFolder saves;
  Playing play([](Game&, const std::string&) {}, saves.path);
  Game& game = play.game();
  game.hints->hint["clk_clasp"] = {.type = "click", .room = kItemScenes, .zz_gate = "inv_bag"};
  game.stage.create(Kind::Sprite, "spr_bag_plus");
  Value told;
  const auto listening = game.bus.on(kGameModeChanged, [&](const Value& mode) { told = mode; });
  const struct {
    GameMode mode;
    bool sparkles, markers;
    GameMode look;
    bool plus;
  } cases[]{{GameMode::Hardcore, true, false, GameMode::Hardcore, true},
            {GameMode::Custom, true, true, GameMode::Casual, true},
            {GameMode::Custom, false, false, GameMode::Custom, false}};
  for (const auto& [mode, sparkles, markers, look, plus] : cases) {
    ProfileRecord& record = game.player.record;
    record.gamemode = mode;
    record.gamemode_custom.sparkle_area = sparkles;
    record.gamemode_custom.plus_inv = markers;
    UpdateGameMode(game);
    EXPECT_EQ(told, (Value{{"mode", look}, {"realmode", mode}}));
    EXPECT_EQ(play["spr_bag_plus"].visible, plus);
  }
}

}  // namespace
}  // namespace game
