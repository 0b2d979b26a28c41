#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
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
           .arrows = {{-275, 215, 2.36}},
           .wide = {0, -1},
           .after = {question},
           .next = timer,
           .wait = 0.3},
          {.name = timer, .at = {500, 325}, .arrows = {{300, 250, 3.925}}, .wide = {0, 1}, .after = {counter}},
          {.name = "tutorial_prgbar", .at = {512, 420}, .arrows = {{-115, 180, 3.14}}, .after = {question}}};
}

}  // namespace

void StartSecretGame(Game& game, const std::string& step) {
  game.level = {.name = "levelsgm", .type = "sgm", .startRoom = "rm_entrypointsgm"};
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
