#include "game/steps/puzzle.h"

#include <utility>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/steps/steps.h"

namespace game {

bool Puzzle::won() const { return game.progress->IsEventDone("win_" + name); }

void Puzzle::play() {
  if (won()) return rest();
  enter();
  if (followsFinger()) game.platform.device.ask("drag mode", false);
  prepare();
}

void Puzzle::prepare() {
  if (won()) return rest();
  if (std::exchange(shown_, true)) return;
  const ProgressEntry* entry = game.progress->find("win_" + name);
  if (!entry || !restore(entry->state)) save();
  show();
}

void Puzzle::enter() { game.puzzles->MiniGameShow(name); }

void Puzzle::Reset() {
  if (!won()) reset();
}

void Puzzle::Skip() {
  if (!won()) skip();
}

void Puzzle::save() const {
  if (ProgressEntry* entry = game.progress->find("win_" + name)) entry->state = state();
}

void Puzzle::leave() {
  if (followsFinger()) game.platform.device.ask("drag mode", true);
}

// What is clicked from now on is no move any more.
void Puzzle::win() {
  shown_ = false;
  game.steps->perform("win_" + name);
}

Object& Puzzle::sketchBoard(const std::string& place, Point at, Point size) const {
  if (Object* there = game.stage.find(board)) return *there;
  const bool panel = GetObjectPrefix(board) == "spr";
  Object& object = game.stage.create(panel ? Kind::Sprite : Kind::Group, board, place);
  object.x = at.x;
  object.y = at.y;
  object.depth = 10;
  if (!panel) return object;
  object.look = "panel";
  object.label = " ";
  object.width = size.x;
  object.height = size.y;
  object.input = true;
  return object;
}

}  // namespace game
