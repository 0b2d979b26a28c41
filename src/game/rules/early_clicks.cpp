#include "game/rules/early_clicks.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/core/zones.h"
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

std::string EarlyClicks::under(Point at) const {
  const std::string there = game_.locks->below(at);
  return there.empty() ? game_.navigation->GetCurrentPlace() : there;
}

void EarlyClicks::press(Point at) {
  engine::Input& input = game_.platform.input;
  game_.zones->giveWay(at);  // or else what lies beside a close-up that closes would still be asleep
  const std::string on = under(at);
  const bool inPicture = !on.starts_with("obj_int_"), waits = game_.locks->isPlaying() || !clicks_.empty();
  const double when = input.putOff();
  // A page that turns with any click wouldn't have been read. Whoever clicks beside a close-up leaves it.
  if (!inPicture && !on.starts_with("obj_int_frame_") && !input.isButton(game_.stage[on])) return;
  const std::string place = game_.navigation->GetCurrentPlace();
  clicks_.push_back({.place = place,
                     .on = on,
                     .from = at,
                     .within = game_.stage.fromField(on, at),
                     .when = when,
                     .isMove = inPicture && waits && isSolving(game_),
                     .isAhead = on == place && game_.zones->opening()});
}

void EarlyClicks::release(Point at) {
  if (clicks_.empty() || clicks_.back().to) return;
  clicks_.back().to = at;
  makeUpSoon();
}

void EarlyClicks::leave() { clicks_.push_back({.to = Point{}}); }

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
    if (click.on.empty()) {
      game_.bus.send(message::kLeave);
      continue;
    }
    // What is in the hand is meant for what has only just come to light there.
    const bool isForPlace = click.place == game_.navigation->GetCurrentPlace() &&
                            (click.isAhead || (click.isMove ? isSolving(game_) : !input.dragged().empty()));
    const Point from = isForPlace ? click.from : game_.stage.toField(click.on, click.within);
    if (!isForPlace && under(from) != click.on) continue;
    input.press(from, click.when);
    if (click.to) input.release({click.to->x + from.x - click.from.x, click.to->y + from.y - click.from.y});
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
