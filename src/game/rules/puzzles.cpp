#include "game/rules/puzzles.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/info_button.h"
#include "game/interface/buttons/reset_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/awards.h"
#include "game/rules/progress.h"
#include "game/services/sounds.h"

namespace game {

bool Puzzles::fillsScreen() const {
  return isMiniGame(game_.rooms->GetCurrentRoom()) && game_.ui.viewer->GetCurrentName().empty();
}

bool Puzzles::MiniGameShow(const std::string& asked) {
  current_mg = asked.empty() ? GetObjectName(game_.rooms->GetCurrentRoom()) : asked;
  if (fillsScreen()) {
    game_.awards->StartMgAchievements(current_mg);
    game_.ui.inventory->WidgetSetInput(false);
    game_.ui.inventory->WidgetSetVisible(false, true);
  }
  const std::string win = "win_" + current_mg;
  const bool first = !game_.progress->IsEventStart(win);
  if (first) {
    game_.progress->SetEventStart(win);
    game_.sounds->SoundSfx("reserved/aud_mgenter_sfx");
  }
  if (game_.ui.info->ShowForGame.empty()) {
    game_.ui.hint->Hide();
    game_.ui.info->Show(current_mg);
    game_.ui.reset->Show();
    game_.ui.skip->Show();
  }
  game_.ui.info->ShowForGame = current_mg;
  const ProgressEntry* entry = game_.progress->find(win);
  game_.ui.skip->Reload(entry ? entry->skiptimer : 1);
  return first;
}

bool Puzzles::MiniGameHide(const std::string& asked, bool winSound) {
  if (current_mg.empty()) return false;
  const std::string name = asked.empty() ? current_mg : asked;
  current_mg.clear();
  if (game_.ui.viewer->GetCurrentName().empty()) {
    game_.ui.inventory->WidgetSetInput(true);
    game_.ui.inventory->WidgetSetVisible(true, true);
  }
  ProgressEntry* entry = game_.progress->find("win_" + name);
  const bool unwon = entry && entry->isHalfDone();
  if (unwon) entry->skiptimer = game_.ui.skip->GetTime();
  if (const std::string place = "mg_" + name; unwon && game_.stage.exists(place))
    game_.awards->SaveAchievementsTimers(place);
  if (unwon && winSound) game_.sounds->SoundSfx("reserved/aud_mg_win");
  game_.ui.info->Hide();
  game_.ui.reset->Hide();
  game_.ui.skip->Hide();
  game_.ui.hint->Show();
  return unwon;
}

}  // namespace game
