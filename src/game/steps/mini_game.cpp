#include "game/steps/mini_game.h"

#include "game/core/game.h"
#include "game/rules/awards.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/sounds.h"
#include "game/steps/objects/place_objects.h"
#include "game/steps/puzzle.h"

namespace game {

MiniGame::MiniGame(Game& game, MiniGameRows rows) : PuzzleHost(game, "mg_" + rows.name), rows(std::move(rows)) {}

void MiniGame::Tell() {
  const std::string room = "rm_" + rows.room, way = "gmg_" + rows.room + "_" + rows.name;
  std::vector<Step> steps = rows.steps;
  Step& win = winOf(*rows.puzzle.what, steps);
  win.beforeCheck = [this, own = win.beforeCheck] {
    game.sounds->SoundMgTheme(false);
    game.awards->ShowMgAchievements(rows.name);
    if (own) own();
  };
  // Nobody has to come back once all is done. In the secret room there is no room around it.
  Names all;
  for (const Step& step : steps) all.push_back(step.event);
  if (game.stage.exists(room)) game.steps->Define(room, {all, {hide(way)}});
  tell({room, name, way, name}, std::move(steps), rows.puzzle);
}

void MiniGame::MakeObjects() { makeObjects(game, rows); }

// What is heard in the room goes on here, also for a player who was here when the game was closed.
void MiniGame::PreOpen() {
  game.sounds->SoundEnv("aud_" + rows.room + "_env");
  if (game.progress->CheckRequirements(rows.puzzle.after)) rows.puzzle.what->prepare();
}

void MiniGame::Open() {
  const bool again = game.progress->IsEventStart("win_" + rows.name);
  if (!rows.puzzle.what->won()) game.sounds->SoundMgTheme();
  play(rows.puzzle);
  if (rows.opens && !again) rows.opens();
}

void MiniGame::Close() {
  if (rows.puzzle.what->won()) return;
  game.puzzles->MiniGameHide(rows.name, false);
  game.sounds->SoundMgTheme(false);
}

}  // namespace game
