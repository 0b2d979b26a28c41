#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/core/names.h"
#include "story/menu/dialogs.h"
#include "story/menu/menu.h"
#include "story/secret/replays.h"
#include "story/secret/secret.h"

namespace game {

void StartSecretRoom(Game& game, const std::string& step) {
  game.level = {.name = "levelscr",
                .type = "scr",
                .startRoom = "rm_secretroomscr",
                .progress_names = {"opn_secretroomscr"},
                .guests = guestScreens()};
  for (const auto& replays : {miniGames(), hiddenObjectScenes()})
    for (const Replay& replay : replays) {
      const std::string name = GetObjectName(replay.place);
      if (isHiddenObjectScene(replay.place)) game.level.progress_names.push_back("opn_" + name);
      game.level.progress_names.push_back("win_" + name);
      game.level.modules.push_back(replay.make);
    }
  game.level.modules.push_back(rm_secretroomscr);  // the last one, since it shows the others

  constexpr std::array<std::pair<const char*, double>, 18> widgets{{{"int_pause", 2000},
                                                                    {"int_button_menu", 13},
                                                                    {"int_button_hint", 11},
                                                                    {"int_button_skip", 11},
                                                                    {"int_button_info", 9},
                                                                    {"int_button_reset", 9},
                                                                    {"int_taskpanel", 9},
                                                                    {"int_effects", 9},
                                                                    {"int_dialog_ho", 30},
                                                                    {"int_itempanel", 9},
                                                                    {"int_popup", 15},
                                                                    {"int_blackbartext", 1500},
                                                                    {"int_dialog", 30},
                                                                    {"int_dialog_video", 30},
                                                                    {"int_dialog_story", 30},
                                                                    {"int_window", 1444},
                                                                    {"int_panel_notification", 10},
                                                                    {"int_dialog_hint", 20}}};
  for (const auto& [widget, depth] : widgets) game.ui.WidgetAdd(widget, depth);
  addSettingsDialogs(game);
  if (!LevelLoad(game, step)) game.platform.switchLevel({"menu", "game"});
}

}  // namespace game
