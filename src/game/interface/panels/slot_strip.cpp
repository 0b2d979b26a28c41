#include "game/interface/panels/slot_strip.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/controls.h"
#include "game/services/cursors.h"

namespace game {

namespace {
constexpr int kMost = 8;
constexpr double kPitch = 110, kArrow = 44;
constexpr double kFocusScale = 0.9, kHeld = 1.4;
constexpr double kMove = 0.3, kZoom = 0.15, kFlight = 0.4;
constexpr Point kAboveFinger{0, -76};  // which would hide it, and what it is meant for
}  // namespace

void SlotStrip::build() {
  part(Kind::Sprite, "spr_" + name, "tray", {0, -24, 0, 104}).input = true;
  for (int at = 0; at < kMost; ++at) part(Kind::Sprite, slot(at), "slot", {0, -21, kPitch - 8, 84});
  part(Kind::Group, "obj_" + name).y = 21;
  arrow("left", "◀", -1);
  arrow("right", "▶", 1);
}

void SlotStrip::arrow(const std::string& side, const char* label, int step) {
  const std::string arrow = "_" + name + "_btn_" + side;
  const Rect area{0, -21, 36, 84};
  Object& button = part(Kind::Sprite, "obj" + arrow, "button", area);
  button.label = label;
  pressable(game, button, [this, step] { scroll(step); });
  Object& idle = part(Kind::Sprite, "spr" + arrow + "_na", "button", area);
  idle.label = label;
  idle.tint = {0.6, 0.6, 0.6};
}

void SlotStrip::WideScreenUpdate() {
  const bool wide = game.platform.display.wideScreen, large = game.stage[skin].scaleX > 1;
  const int usual = large ? (wide ? 7 : 4) : wide ? kMost : 6;
  slots_ = std::clamp(static_cast<int>(game.platform.config.number("inventory_slots", usual)), 1, kMost);
  const double first = -(slots_ - 1) * kPitch / 2;
  game.stage["spr_" + name].width = 2 * reach();
  for (int at = 0; at < kMost; ++at) {
    game.stage[slot(at)].x = first + kPitch * at;
    game.stage[slot(at)].visible = at < slots_;
  }
  game.stage["obj_" + name].x = first;
  for (const auto& [side, x] : {std::pair("left", -1), std::pair("right", 1)})
    for (const std::string& arrow : {"obj_" + name + "_btn_" + side, "spr_" + name + "_btn_" + side + "_na"})
      game.stage[arrow].x = x * (reach() - kArrow / 2);
  scroll(0);
}

double SlotStrip::scaleOnField() const { return kScale * game.stage[skin].scaleX; }

double SlotStrip::reach() const { return slots_ * kPitch / 2 + kArrow; }

std::string SlotStrip::slot(int at) const { return "spr_" + name + "_slot" + std::to_string(at); }

std::string SlotStrip::object(const char* kind, const std::string& thing) const {
  return std::string(kind) + "_" + name + "_" + GetObjectName(thing);
}

SlotStrip::Things::const_iterator SlotStrip::find(const std::string& thing) const {
  return std::find_if(things_.begin(), things_.end(), [&](const Thing& one) { return one.name == thing; });
}

Names SlotStrip::things() const {
  Names names;
  for (const Thing& thing : things_) names.push_back(thing.name);
  return names;
}

void SlotStrip::own(const std::string& thing, Handler Thing::*handler, const engine::PointerEvent& event) const {
  const auto found = find(thing);
  if (found == things_.end()) return;
  const Handler kept = (*found).*handler;  // it may take the thing out of the strip
  kept(event);
}

void SlotStrip::insert(const std::string& thing) {
  Stage& stage = game.stage;
  Object& slot = stage.create(Kind::Group, slotOf(thing), "obj_" + name);
  stage.create(Kind::Group, targetOf(thing), slot.name);
  Object& back = stage.create(Kind::Sprite, object("spr", thing) + "_back", targetOf(thing));
  back.picture = "interface/resources/item_back";
  back.look = "none";
  back.glow = true;
  Object& holder = stage.create(Kind::Group, holderOf(thing), targetOf(thing));
  holder.depth = 13;
  holder.scaleX = holder.scaleY = kScale;

  stage.attach(thing, holder.name);
  Object& picture = stage[thing];
  const std::size_t index = thing == kept_ ? 0 : things_.size();
  things_.insert(things_.begin() + static_cast<std::ptrdiff_t>(index),
                 {thing, picture.onEnter, picture.onLeave, picture.onDragStart, picture.onDrop});
  picture.x = picture.y = 0;
  picture.input = true;
  picture.onEnter = [this, thing](const engine::PointerEvent& event) {
    zoom(thing, kFocusScale);
    own(thing, &Thing::enter, event);
  };
  picture.onLeave = [this, thing](const engine::PointerEvent& event) {
    zoom(thing, kScale);
    own(thing, &Thing::leave, event);
  };
  picture.onDragStart = [this, thing](const engine::PointerEvent& event) {
    takeOut(thing);
    own(thing, &Thing::dragStart, event);
  };
  picture.onDrop = [this, thing](const engine::PointerEvent& event) { drop(thing, event); };

  const int at = place(index);
  slot.x = kPitch * at;
  slot.scaleX = slot.scaleY = slot.opacity = seen(at);
  if (index + 1 < things_.size()) layout();  // the others make room
  else showArrows();
}

void SlotStrip::erase(const std::string& thing, const std::string& home) {
  const auto found = find(thing);
  if (found == things_.end()) return;
  if (carried_ == thing) {
    carried_.clear();
    game.platform.input.putDown(holderOf(thing));
    game.cursors->show(CURSOR_DEFAULT);
    returned();
  }
  Object& picture = game.stage[thing];
  picture.onEnter = found->enter;
  picture.onLeave = found->leave;
  picture.onDragStart = found->dragStart;
  picture.onDrop = found->drop;
  game.stage.attach(thing, home);
  game.stage.remove(holderOf(thing));
  game.stage.remove(slotOf(thing));

  // The row stays full as long as something waits on its left.
  if (first_ > 0 && found - things_.begin() < first_ + slots_) --first_;
  things_.erase(found);
  layout();
}

int SlotStrip::place(std::size_t index) const {
  const int at = static_cast<int>(index);
  if (at < keeps()) return at;
  return at - first_ < keeps() ? -1 : std::min(at - first_, slots_);
}

void SlotStrip::layout() {
  for (std::size_t index = 0; index < things_.size(); ++index) {
    const std::string name = slotOf(things_[index].name);
    const Object& slot = game.stage[name];
    const int at = place(index);
    const double size = seen(at);
    const int ease = seen(at) ? SpeedUp : SlowDown;
    game.motion.animate(name, Channel::X, {{0, Even, slot.x}, {kMove, Both, kPitch * at}});
    game.motion.animate(name, Channel::Scale, {{0, Even, slot.scaleX, slot.scaleY}, {kMove, ease, size, size}});
    game.motion.animate(name, Channel::Opacity, {{0, Even, slot.opacity}, {kMove, ease, size}});
  }
  showArrows();
}

// There are none as long as all can be seen.
void SlotStrip::showArrows() {
  const bool scrolls = static_cast<int>(things_.size()) > slots_;
  const auto show = [&](const std::string& side, bool more) {
    Object& button = game.stage["obj_" + name + "_btn_" + side];
    button.visible = scrolls;
    button.input = more;
    game.stage["spr_" + name + "_btn_" + side + "_na"].visible = scrolls && !more;
  };
  show("left", first_ > 0);
  show("right", first_ + slots_ < static_cast<int>(things_.size()));
}

void SlotStrip::scroll(int step) {
  first_ = std::clamp(first_ + step, 0, std::max(0, static_cast<int>(things_.size()) - slots_));
  layout();
}

void SlotStrip::ShowObject(const std::string& thing) {
  const auto found = find(thing);
  if (found == things_.end()) return;
  const int index = static_cast<int>(found - things_.begin());
  if (index < keeps()) return;
  const int first = std::clamp(first_, std::max(0, index - slots_ + 1), index - keeps());
  if (first == first_) return;
  first_ = first;
  layout();
}

void SlotStrip::zoom(const std::string& thing, double scale) {
  const std::string holder = holderOf(thing);
  const double now = game.stage[holder].scaleX;
  game.motion.animate(holder, Channel::Scale, {{0, Even, now, now}, {kZoom, Both, scale, scale}});
}

void SlotStrip::takeOut(const std::string& thing) {
  carried_ = thing;
  game.cursors->show(CURSOR_NULL);
  // Above everything, and not down with the panel when that hides.
  game.stage.attach(holderOf(thing), Interface::kTop);
  const bool byFinger = game.platform.config.onDevice();
  game.platform.input.carry(holderOf(thing), byFinger ? kAboveFinger : Point{});
  game.platform.input.homeBy([this, thing] { goHome(thing); });
  // After a tap there is no pointer that it could follow, so it moves by itself.
  if (byFinger)
    game.motion.loop(holderOf(thing), Channel::Scale, {{0, Both, 1, 1}, {0.4, Both, kHeld, kHeld}, {0.8, Both, 1, 1}});
}

void SlotStrip::drop(const std::string& thing, const engine::PointerEvent& event) {
  if (carried_ != thing || refuses(thing)) return;
  own(thing, &Thing::drop, event);
  if (carried_ == thing) game.platform.input.sendHome();
}

void SlotStrip::goHome(const std::string& thing) {
  carried_.clear();
  game.cursors->show(CURSOR_DEFAULT);
  game.stage[thing].input = false;
  game.motion.stop(holderOf(thing), Channel::Scale);
  game.motion.fly(holderOf(thing), targetOf(thing), kFlight, scaleOnField(), [this, thing] {
    game.stage.attach(holderOf(thing), targetOf(thing));
    Object& holder = game.stage[holderOf(thing)];
    holder.x = holder.y = 0;
    holder.scaleX = holder.scaleY = kScale;
    if (holds(thing)) game.stage[thing].input = true;
    returned();
  });
}

bool SlotStrip::flying() const {
  return std::any_of(things_.begin(), things_.end(),
                     [&](const Thing& thing) { return game.motion.running(holderOf(thing.name), Channel::Flight); });
}

}  // namespace game
