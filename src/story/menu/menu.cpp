#include "story/menu/menu.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/services/cursors.h"
#include "story/backstage.h"
#include "story/main_game.h"
#include "story/menu/dialogs.h"
#include "story/menu/screens.h"

namespace game {

std::map<std::string, ModuleMaker> guestScreens() {
  return {{"rm_credits", rm_credits},
          {"rm_achievements", rm_achievements},
          {"rm_cards", rm_cards},
          {"rm_collectibles", rm_collectibles},
          {"rm_screensaver", rm_screensaver}};
}

void StartMenu(Game& game, const std::string& parameter) {
  const bool firstStart = parameter.empty();
  game.level = {.name = "menu", .guests = guestScreens()};
  game.level.modules = {rm_intro, [firstStart](Game& menu) { return rm_menu(menu, firstStart); }, rm_sequel};
  if (game.platform.config.collectorsEdition) game.level.modules.push_back(rm_extra);
  constexpr std::array<std::pair<const char*, double>, 6> widgets{{{"int_window", 1444},
                                                                   {"int_pause", 2000},
                                                                   {"int_dialog_video", 3},
                                                                   {"int_popup", 4},
                                                                   {"int_dialog", 30},
                                                                   {"int_strategy_guide", 7}}};
  for (const auto& [widget, depth] : widgets) game.ui.WidgetAdd(widget, depth);
  addSettingsDialogs(game);
  addPlayerDialogs(game);
  game.ui.strategyGuide->author = [&game] { return guideTo(mainGame(), game.platform); };

  for (const ModuleMaker& maker : game.level.modules) game.modules->Make(maker, game.level.name);
  game.cursors->show(CURSOR_DEFAULT);
  const bool fromSecretRoom = std::exchange(game.player.record.is_scr, false);
  game.navigation->GotoRoom(fromSecretRoom ? "rm_extra" : firstStart ? "rm_intro" : "rm_menu");
}

}  // namespace game
