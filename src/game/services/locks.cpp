#include "game/services/locks.h"

#include "game/core/game.h"

namespace game {

namespace {
const std::string kRoot = "int_lock";
constexpr Rect kField{-400, -200, 1824, 1168};
}  // namespace

Locks::Locks(Game& game) : game_(game) { game.stage.create(Kind::Group, kRoot, Stage::kInterface).depth = 1490; }

void Locks::set(const std::string& name, bool on) {
  if (!game_.stage.exists(name)) game_.stage.create(Kind::Sprite, name, kRoot).inputArea = kField;
  Object& blocker = game_.stage[name];
  blocker.look = "none";
  blocker.input = on;
}

bool Locks::Lock(bool on) {
  set("obj_int_lock", on);
  const bool refused = on && LockStateNow;
  LockStateNow = on;
  return !refused;
}

void Locks::LockRm(bool on) { set("obj_int_lock_room", on); }

void Locks::LockCustom(const std::string& name, bool on) { set("obj_int_lock_custom_" + name, on); }

bool Locks::any() const {
  for (const std::string& blocker : game_.stage.children(kRoot))
    if (game_.stage[blocker].input) return true;
  return false;
}

}  // namespace game
