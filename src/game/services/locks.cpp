#include "game/services/locks.h"

#include "game/core/game.h"
#include "game/rules/early_clicks.h"

namespace game {

namespace {
const std::string kRoot = "int_lock", kMain = "obj_int_lock", kHere = "obj_int_here";
constexpr Rect kField{-400, -200, 1824, 1168};
constexpr double kMouse = 40, kFinger = 120;  // how large the place is that LockHere() means
}  // namespace

Locks::Locks(Game& game) : game_(game) {
  game.stage.create(Kind::Group, kRoot, Stage::kInterface).depth = 1490;
  // Below the interface and no part of it: what is put down there is meant for the picture.
  Object& here = game.stage.create(Kind::Sprite, kHere, Stage::kInterfaceRoot);
  here.look = "none";
  here.depth = -1;
  here.onPress = [] {};  // no answer to a click that isn't meant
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

void Locks::LockHere(double seconds) {
  const engine::Input& input = game_.platform.input;
  if (input.pressed().empty()) return;  // a key has done it, or nobody
  const double near = game_.platform.config.onDevice() ? kFinger : kMouse;
  game_.stage[kHere].inputArea = around(input.pointer(), {near, near});
  game_.stage[kHere].input = true;
  game_.motion.start(kHere, seconds, [this] { game_.stage[kHere].input = false; });
}

bool Locks::tookClick() const { return game_.stage.parent(game_.platform.input.pressed()) == kRoot; }

bool Locks::any() const {
  for (const std::string& blocker : game_.stage.children(kRoot))
    if (game_.stage[blocker].input) return true;
  return false;
}

}  // namespace game
