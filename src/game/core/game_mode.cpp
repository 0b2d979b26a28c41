#include "game/core/game_mode.h"

#include "game/core/game.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/awards.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/plus_markers.h"

namespace game {

namespace {
bool allowed(const Game& game, bool CustomMode::*custom) {
  const ProfileRecord& record = game.player.record;
  return record.gamemode == GameMode::Custom ? record.gamemode_custom.*custom : record.gamemode < GameMode::Hardcore;
}
}  // namespace

void UpdateGameMode(Game& game) {
  const ProfileRecord& record = game.player.record;
  // With sparkles on, a custom game looks like a casual one.
  const bool casual = record.gamemode == GameMode::Custom && record.gamemode_custom.sparkle_area;
  game.plusMarkers->CheckInvPlus();
  game.bus.send(kGameModeChanged,
                {{"mode", casual ? GameMode::Casual : record.gamemode}, {"realmode", record.gamemode}});
}

bool hintsAllowed(const Game& game) { return allowed(game, &CustomMode::hint); }
bool skipsAllowed(const Game& game) { return allowed(game, &CustomMode::skip); }
bool tasksShown(const Game& game) { return allowed(game, &CustomMode::tasks); }

void ApplicationClose(Game& game) {
  if (game.level.type.empty()) return void(game.player.Save());  // in the menu
  ProgressEntry* win = game.progress->find("win_" + game.puzzles->current_mg);
  if (win && win->isHalfDone()) win->skiptimer = game.ui.skip->GetTime();
  game.progress->store().common.hinttimer = game.ui.hint->GetTime();
  game.ui.inventory->InventoryAutoHideSave();
  game.awards->SaveAchievementsTimers(game.rooms->GetCurrentRoom());
  game.bus.send(kGameCloses);
  game.player.Save();
}

}  // namespace game
