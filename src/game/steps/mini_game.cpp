#include "game/steps/mini_game.h"

#include "game/core/game.h"
#include "game/rules/awards.h"
#include "game/rules/puzzles.h"
#include "game/services/sounds.h"
#include "game/steps/sketch.h"
#include "game/steps/steps.h"

namespace game {

MiniGame::MiniGame(Game& game, MiniGameRows rows, std::unique_ptr<Puzzle> puzzle)
    : Module(game, "mg_" + rows.name), rows(std::move(rows)), puzzle(std::move(puzzle)) {}

void MiniGame::Sketch() { sketch(game, rows); }

void MiniGame::Init() {
  const std::string gate = "gmg_" + rows.room + "_" + rows.name;
  for (Step step : rows.steps) {
    if (step.kind == Step::Kind::Win)
      step.beforeCheck = [this, own = step.beforeCheck] {
        game.sounds->SoundMgTheme(false);
        game.awards->ShowMgAchievements(rows.name);
        if (own) own();
      };
    game.steps->Define({name, "rm_" + rows.room, name, gate, name}, step);
  }
}

void MiniGame::Open() {
  if (!puzzle->won()) game.sounds->SoundMgTheme();
  puzzle->play();
}

void MiniGame::Close() {
  if (puzzle->won()) return;
  game.puzzles->MiniGameHide(rows.name, false);
  game.sounds->SoundMgTheme(false);
}

}  // namespace game
