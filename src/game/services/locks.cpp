#include "game/services/locks.h"

#include "game/core/game.h"
#include "game/rules/early_clicks.h"

namespace game {

namespace {
const std::string kRoot = "int_lock", kMain = "obj_int_lock";
constexpr Rect kField{-400, -200, 1824, 1168};
}  // namespace

Locks::Locks(Game& game) : game_(game) {
  game.stage.create(Kind::Group, kRoot, Stage::kInterface).depth = 1490;
  game.platform.input.veil = kRoot;
  levelPause_ = game.bus.on(engine::message::kLevelPause, [&stage = game.stage](const Value& pause) {
    stage[kRoot].input = pause.value("pause", 0) == 0;
  });
}

void Locks::set(const std::string& name, bool on) {
  blocker(name).input = on;
  if (!on) game_.earlyClicks->makeUpSoon();
}

Object& Locks::blocker(const std::string& name) {
  if (Object* const known = game_.stage.find(name)) return *known;
  Object& blocker = game_.stage.create(Kind::Sprite, name, kRoot);
  blocker.look = "none";
  blocker.inputArea = kField;
  blocker.onPress = [this](const engine::PointerEvent& event) { game_.earlyClicks->press(event.at); };
  blocker.onRelease = [this](const engine::PointerEvent& event) { game_.earlyClicks->release(event.at); };
  return blocker;
}

std::string Locks::below(Point at) const {
  const Object* const there = game_.stage.under(at, game_.stage.find(kRoot));
  return there ? there->name : "";
}

bool Locks::Lock(bool on) {
  set(kMain, on);
  const bool refused = on && LockStateNow;
  LockStateNow = on;
  return !refused;
}

void Locks::LockRm(bool on) { set("obj_int_lock_room", on); }

void Locks::LockCustom(const std::string& name, bool on) { set("obj_int_lock_custom_" + name, on); }

bool Locks::tookClick() const { return game_.stage.parent(game_.platform.input.pressed()) == kRoot; }

bool Locks::any() const {
  if (!game_.stage[kRoot].input) return false;
  for (const std::string& blocker : game_.stage.children(kRoot))
    if (game_.stage[blocker].input) return true;
  return false;
}

}  // namespace game
