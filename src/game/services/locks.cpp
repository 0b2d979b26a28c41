#include "game/services/locks.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/windows/window_stack.h"
#include "game/steps/puzzle.h"
#include "game/steps/puzzle_host.h"

namespace game {

namespace {
const std::string kRoot = "int_lock", kMain = "obj_int_lock", kEarly = "obj_int_lock_early", kHere = "obj_int_here";
constexpr Rect kField{-400, -200, 1824, 1168};
constexpr double kHurry = 3;
constexpr double kMouse = 40, kFinger = 120;  // how near a double click comes

bool isSolving(const Game& game) {
  const Puzzle* const puzzle = puzzleIn(game, game.navigation->GetCurrentPlace());
  return puzzle && puzzle->inPlay() && game.ui.windows->top().empty();
}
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
  if (on && !any()) cause_ = under(game_.platform.input.pointer());
  blocker(name).input = on;
  if (!on && !early_.empty()) makeUpSoon();
}

Object& Locks::blocker(const std::string& name) {
  if (Object* const known = game_.stage.find(name)) return *known;
  Object& blocker = game_.stage.create(Kind::Sprite, name, kRoot);
  blocker.look = "none";
  blocker.inputArea = kField;
  blocker.onPress = [this](const engine::PointerEvent& event) { remember(event.at); };
  blocker.onRelease = [this](const engine::PointerEvent& event) {
    if (early_.empty() || early_.back().to) return;
    early_.back().to = event.at;
    makeUpSoon();
  };
  return blocker;
}

std::string Locks::under(Point at) const {
  const Object* const there = game_.stage.under(at, game_.stage.find(kRoot));
  return there ? there->name : "";
}

void Locks::remember(Point at) {
  const std::string on = under(at);
  const bool inPicture = !on.starts_with("obj_int_");
  if (inPicture && (LockStateNow || !early_.empty()) && isSolving(game_)) return void(early_.push_back({"", at, {}}));
  const std::string before = early_.empty() ? cause_ : early_.back().on;
  if (on == before) return;  // a double click is meant once
  // What does nothing need not be clicked later, and a page that turns with any click wouldn't have been read.
  const Object& there = game_.stage[on];
  const bool answers = game_.platform.input.isButton(there) || there.draggable || (there.onPress && inPicture);
  const bool takesItem = !early_.empty() && game_.ui.inventory->holds(before);
  if (answers || takesItem) early_.push_back({on, at, {}});
}

void Locks::ClickSoon(const std::string& button) {
  const Point at = game_.stage.toField(button);
  if (under(at) == button) early_.push_back({button, at, at});
}

// As soon as whoever has lowered the lock is ready. What is clicked until then stands in line.
void Locks::makeUpSoon() {
  blocker(kEarly).input = true;
  game_.motion.start(kRoot, 0, [this] { makeUp(); });
}

void Locks::makeUp() {
  if (early_.size() > 1 && !early_.back().to) return;  // the button that is held has to be let go first
  blocker(kEarly).input = false;
  engine::Input& input = game_.platform.input;
  const Point now = input.pointer();
  while (!early_.empty() && !any()) {
    const Click click = early_.front();
    early_.pop_front();
    // What is in the hand is meant for what has only just come to light there.
    const bool fits = !input.dragged().empty() || (click.on.empty() ? isSolving(game_) : under(click.from) == click.on);
    if (!fits) early_.clear();
    if (fits) input.press(click.from);
    if (fits && click.to) input.release(*click.to);
  }
  input.move(now);
}

double Locks::hurried(double seconds) const { return early_.empty() ? seconds : seconds / kHurry; }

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
