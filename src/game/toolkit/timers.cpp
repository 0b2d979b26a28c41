#include "game/toolkit/timers.h"

#include "game/core/game.h"

namespace game {

namespace {
const std::string kRoot = "cmn_timers";
}

Timers::Timers(Game& game) : game_(game) { game.stage.create(Kind::Group, kRoot, Stage::kRooms); }

void Timers::StartTimer(double delay, Action action) {
  StartTimer("timer " + std::to_string(++started_), delay, std::move(action));
}

void Timers::StartTimer(const std::string& name, double delay, Action action) {
  game_.stage.create(Kind::Timer, name, kRoot);
  game_.motion.start(name, delay, [this, name, action = std::move(action)] {
    game_.stage.remove(name);
    if (action) action();
  });
}

}  // namespace game
