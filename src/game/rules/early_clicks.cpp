#include "game/rules/early_clicks.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/windows/window_stack.h"
#include "game/services/locks.h"
#include "game/steps/puzzle_host.h"

namespace game {

namespace {

const std::string kInLine = "obj_int_lock_early";  // what is clicked until they are made comes after them
constexpr double kHurry = 3;

bool isSolving(const Game& game) {
  return isInPlay(game, game.navigation->GetCurrentPlace()) && game.ui.windows->top().empty();
}

}  // namespace

void EarlyClicks::press(Point at) {
  const Locks& locks = *game_.locks;
  const std::string on = locks.below(at);
  const bool inPicture = !on.starts_with("obj_int_"), inLine = !clicks_.empty();
  if (inPicture && (locks.isPlaying() || inLine) && isSolving(game_)) return void(clicks_.push_back({"", at, {}}));
  const std::string before = inLine ? clicks_.back().on : "";
  if (game_.platform.input.isDouble() || on == before) return;
  // What does nothing need not be clicked later, and a page that turns with any click wouldn't have been read. Whoever
  // clicks beside a close-up leaves it.
  const Object& there = game_.stage[on];
  const bool isMeant = inPicture || on.starts_with("obj_int_frame_");
  const bool answers = game_.platform.input.isButton(there) || there.draggable || (there.onPress && isMeant);
  const bool takesItem = inLine && game_.ui.inventory->holds(before);
  if (answers || takesItem) clicks_.push_back({on, at, {}});
}

void EarlyClicks::release(Point at) {
  if (clicks_.empty() || clicks_.back().to) return;
  clicks_.back().to = at;
  makeUpSoon();
}

void EarlyClicks::leave() { clicks_.push_back({"", {}, Point{}, true}); }

// As soon as whoever has lowered the lock is ready.
void EarlyClicks::makeUpSoon() {
  if (clicks_.empty()) return;
  game_.locks->blocker(kInLine).input = true;
  game_.motion.start(kInLine, 0, [this] { makeUp(); });
}

void EarlyClicks::makeUp() {
  game_.locks->blocker(kInLine).input = false;
  if (game_.locks->any()) return;
  engine::Input& input = game_.platform.input;
  const Point now = input.pointer();
  while (!clicks_.empty() && !game_.locks->any()) {
    const Click click = clicks_.front();
    clicks_.pop_front();
    if (click.leaves) {
      game_.bus.send(message::kLeave);
      continue;
    }
    // What is in the hand is meant for what has only just come to light there.
    const bool isPutDown = !input.dragged().empty();
    const bool fits = isPutDown || (click.on.empty() ? isSolving(game_) : game_.locks->below(click.from) == click.on);
    if (!fits) continue;
    input.press(click.from);
    if (click.to) input.release(*click.to);
  }
  if (!clicks_.empty() && !clicks_.back().to) {  // whoever holds the button still does
    const Point held = clicks_.back().from;
    clicks_.pop_back();
    input.press(held);
  }
  input.move(now);
}

double EarlyClicks::hurried(double seconds) const { return clicks_.empty() ? seconds : seconds / kHurry; }

}  // namespace game
