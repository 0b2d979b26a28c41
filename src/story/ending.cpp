#include "story/ending.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/notices/notifications.h"
#include "game/rules/progress.h"

namespace game {

bool isOver(const Game& game) {
  const std::string last = game.level.type == "std" ? "clk_outro3" : game.level.type == "ext" ? "clk_outroext" : "";
  const ProgressEntry* const entry = last.empty() ? nullptr : game.progress->find(last);
  return entry && entry->done == 1;
}

void endStory(Game& game) {
  ProgressCommon& common = game.player.record.current().common;
  common.gamewin = true;
  common.gamestart = false;
  game.player.Save();
  game.ui.notifications->WidgetSetVisible(false);  // what waited behind the last film must not flash up now
  game.navigation->Visit("rm_credits");
}

}  // namespace game
