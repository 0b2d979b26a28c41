#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "story/menu/menu.h"
#include "story/secret/hunt.h"
#include "story/secret/hunt_rooms.h"
#include "story/secret/secret.h"

namespace game {

namespace {

std::vector<TutorialStep> lessons() {
  const std::string question = "tutorial_opnsgm", counter = "tutorial_countersgm", timer = "tutorial_timersgm";
  return {{.name = question, .at = {500, 300}, .next = counter, .wait = 0.3},
          {.name = counter,
           .at = {500, 300},
           .shows = {"spr_panelsgm_ico_panel_anm"},
           .after = {question},
           .next = timer,
           .wait = 0.3},
          {.name = timer, .at = {500, 325}, .shows = {"spr_panelsgm_timer_back"}, .after = {counter}},
          {.name = "tutorial_prgbar", .at = {512, 420}, .shows = {"spr_panelsgm_progress_back"}, .after = {question}}};
}

}  // namespace

void StartSecretGame(Game& game, const std::string& step) {
  game.level = {.name = "levelsgm", .type = "sgm", .startRoom = "rm_entrypointsgm", .guests = guestScreens()};
  for (const Quest& quest : kQuests)
    for (int number = 1; number <= quest.finds; ++number)
      game.level.progress_names.push_back("get_" + findName(quest, number));
  constexpr std::array<std::pair<const char*, double>, 9> widgets{{{"int_pause", 1800},
                                                                   {"int_button_hint", 11},
                                                                   {"int_effects", 9},
                                                                   {"int_popup", 12},
                                                                   {"int_blackbartext", 1500},
                                                                   {"int_dialog", 30},
                                                                   {"int_window", 1444},
                                                                   {"int_tutorial", 30},
                                                                   {"int_dialog_hint", 20}}};
  for (const auto& [widget, depth] : widgets) game.ui.WidgetAdd(widget, depth);
  game.level.modules = huntRooms(std::make_shared<Hunt>(game));
  game.tutorial->Init(lessons());
  game.sounds->SoundTheme();
  if (!LevelLoad(game, step)) game.platform.switchLevel({"menu", "game"});
}

}  // namespace game
