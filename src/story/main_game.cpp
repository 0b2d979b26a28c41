#include "story/main_game.h"

#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/interface/buttons/objective_button.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/services/plus_markers.h"
#include "game/services/tutorial.h"
#include "story/backstage.h"
#include "story/coast/coast.h"
#include "story/ending.h"
#include "story/lake/lake.h"
#include "story/menu/dialogs.h"
#include "story/menu/menu.h"
#include "story/town/town.h"
#include "story/world.h"

namespace game {

namespace {

struct WidgetRow {
  const char* name;
  double depth;
  bool collectors = false;  // only in that edition
  double inSpring = 0;      // its depth in the bonus chapter, where that is another one
};

const std::vector<WidgetRow> kWidgets{
    {"int_pause", 1800},
    {"int_button_menu", 13, false, 12},
    {"int_button_hint", 11},
    {"int_button_skip", 11},
    {"int_button_info", 9},
    {"int_button_reset", 9},
    {"int_inventory", 9},
    {"int_taskpanel", 9},
    {"int_effects", 9},
    {"int_dialog_ho", 30},
    {"int_button_lock", 0},  // inside the bar
    {"int_frame_subroom", 8},
    {"int_itempanel", 9},
    {"int_popup", 15, false, 17},
    {"int_blackbartext", 1500},
    {"int_dialog", 30},
    {"int_dialog_video", 30},
    {"int_dialog_story", 30},
    {"int_dialog_character", 670},  // a gift flies into the bar behind what is being read
    {"int_window", 1444},
    {"int_tutorial", 32, false, 30},
    {"int_button_map", 15, false, 13},
    {"int_map", 16},
    {"int_panel_notification", 10},
    {"int_button_guide", 12, true},
    {"int_strategy_guide", 30, true},
    {"int_complex_inv", 9},
    {"int_dialog_hint", 20},
    {"int_button_task", 20},  // inside the bar
    {"int_dialog_task", 19, false, 10},
};

// Each of these gives the heroine something new to do: the third brings the objective "leveltask_3".
const Names kObjectives{
    "opn_entrypoint",
    "win_rivod_task",
    "clk_anmattack1",
    "dlg_edorahouse_astrid1",
    "clk_anmattack2",
    "dlg_street_gragon1",
    "clk_dragonawey",
    "dlg_prisoncell_rivod1",
    "clk_dragonawey2",
    "clk_anmorders",
    "dlg_lighthouse_lighthousekeeper",
    "use_ropewithhook_lighthouse",
    "win_memories_task",
    "clk_screamvampiressa",
    "dlg_nearcastle_vampiressa1",
    "dlg_castle_vampiressa2",
    "clk_outro2",
    "dlg_silverlake_mermaid1",
    "clk_mermaidend",
    "dlg_forest_werewolf1",
    "dlg_forest_werewolf3",
    "opn_mill",
    "dlg_mill_griffin2",
    "opn_neartower",
    "clk_portalclose",
};

}  // namespace

Level mainGame() {
  Level level{.name = "level", .type = "std", .startRoom = "rm_entrypoint", .level_tasks = kObjectives};
  tell(level, {town(), coast(), lake()});
  return level;
}

void StartMainGame(Game& game, const std::string& parameter) {
  game.level = mainGame();
  startLevel(game, parameter, townLessons());
}

void startLevel(Game& game, const std::string& parameter, std::vector<TutorialStep> lessons) {
  game.level.map = worldMap();
  game.level.collectibles = worldCollectibles();
  game.level.smallVideos = smallVideos();
  game.level.guests = guestScreens();
  for (const WidgetRow& widget : kWidgets) {
    if (widget.collectors && !game.platform.config.collectorsEdition) continue;
    const bool other = game.level.type == "ext" && widget.inSpring > 0;
    game.ui.WidgetAdd(widget.name, other ? widget.inSpring : widget.depth);
  }
  addSettingsDialogs(game);
  game.ui.strategyGuide->author = [&game, level = game.level] { return guideTo(level, game.platform); };
  game.tutorial->Init(std::move(lessons));
  if (!LevelLoad(game, parameter)) return game.platform.switchLevel({"menu", "game"});
  game.plusMarkers->ArrInvPlus();
  game.ui.objective->KeyUpdate();
  // A game that was left between its last event and the credits could never go on.
  if (isOver(game) && game.player.record.current().common.gamestart) endStory(game);
}

}  // namespace game
