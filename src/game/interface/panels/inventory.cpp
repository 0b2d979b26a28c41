#include "game/interface/panels/inventory.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/hints/hint_effect.h"
#include "game/interface/buttons/lock_button.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"

namespace game {

namespace {

constexpr double kShownY = 699, kHiddenY = 792;
constexpr double kOnPhone = 1.25, kShownOnPhone = 679, kHiddenOnPhone = 798;  // so large that names can be read
constexpr double kSlide = 0.4, kFlight = 0.5;
constexpr double kStaysOpen = 10, kHideDelay = 0.1;

const std::string kGone = "int_inventory_items_hub";
const std::string kCloseTimer = "int_inventory_timer_active_portable", kHideTimer = "int_inventory_timer_hide";
const std::string kTask = "obj_int_inventory_task", kLock = "obj_int_inventory_lock";  // buttons stand there
const std::string kTab = "spr_int_inventory_tab", kLights = "obj_int_inventory_fairy";
const std::array<std::string, 2> kEnds{"anm_int_inventory_fairy_left", "anm_int_inventory_fairy_right"};

}  // namespace

void Inventory::build() {
  SlotStrip::build();
  Object& root = game.stage[skin];
  root.x = 512;
  if (game.platform.config.onPhone()) root.scaleX = root.scaleY = kOnPhone;
  root.y = restsAt(false);
  const Action press = [this] {
    if (!opened_) return InventoryOpen();
    // A double click must not close what it has just opened.
    if (!game.motion.running(skin, Channel::Y)) InventoryClose();
  };
  game.stage["spr_" + name].onPress = press;
  // What looks out while the bar is hidden, and pulls it up.
  Object& tab = part(Kind::Sprite, kTab, "button", {-75, -58, 150, 32});
  tab.label = game.platform.texts.text("str_int_inventory_tab");
  pressable(game, tab, press);

  for (const std::string& place : {kTask, kLock}) part(Kind::Group, place).y = -42;
  Object& lights = part(Kind::Group, kLights);
  lights.visible = lights.active = false;
  for (const std::string& light : kEnds) {
    Object& end = part(Kind::Animation, light, "glow", {0, -30, 60, 60}, kLights);
    end.clips["DoAnim"];
    end.scenery = true;
    game.motion.playLoop(light, "DoAnim");
  }
  Object& gone = part(Kind::Group, kGone);
  gone.visible = gone.input = false;
  for (const std::string& timer : {kCloseTimer, kHideTimer}) part(Kind::Timer, timer);
}

void Inventory::WideScreenUpdate() {
  SlotStrip::WideScreenUpdate();
  game.stage[kEnds[0]].x = -reach();
  game.stage[kEnds[1]].x = reach();
  game.stage[kTask].x = -std::min(290.0, reach() - 84);
  game.stage[kLock].x = std::min(330.0, reach() - 44);
}

void Inventory::InventoryItemAdd(const std::string& item, const std::string& from, Action end) {
  if (!from.empty() && !taken_.insert(from).second) return;
  const bool flies = added() && game.stage.exists(from) && game.bus.ask(engine::message::kLoading) != true;
  if (!flies) game.stage.remove(from);
  if (!added()) return;
  if (!holds(item)) {
    insert(item);
    game.stage[item].draggable = true;
    visits_[item] = std::make_shared<Visit>();
    game.stage[holderOf(item)].opacity = !flies;  // it can't be in two places
  }
  ShowObject(item);
  if (flies) fly(item, from, std::move(end));
  else if (end) end();
  game.hintEffect->DeleteHintFx();
}

void Inventory::fly(const std::string& item, const std::string& from, Action end) {
  Stage& stage = game.stage;
  const std::string flight = "fly_" + name + "_" + GetObjectName(item) + "_" + std::to_string(++started_);
  const Point at = stage.positionIn(from, Interface::kTop);
  const double angle = stage.angleOnField(stage.parent(from));
  Object& group = stage.create(Kind::Group, flight, Interface::kTop);
  group.input = false;
  group.x = at.x;
  group.y = at.y;
  group.angle = angle;
  // It lands as large as the item's own picture.
  const Point size = stage.size(from), itemSize = stage.size(item);
  const double fits = size.x > 0 && size.y > 0 ? std::min({1.0, itemSize.x / size.x, itemSize.y / size.y}) : 1;
  stage.attach(from, flight);
  stage[from].x = stage[from].y = 0;
  stage[from].input = false;

  game.sounds->PlayGetSound();
  stage[slotOf(item)].input = false;
  const auto& visit = visits_[item];
  ++visit->flights;
  if (end) visit->awaited = visit->awaited.value_or(0) + 1;
  ++flights_;
  game.motion.fly(flight, targetOf(item), kFlight, scaleOnField() * fits, [=, this, visit = std::weak_ptr(visit)] {
    --flights_;
    game.stage.remove(flight);
    // The item may have left the bar meanwhile, and even have come back.
    if (const auto here = visit.lock()) {
      game.stage[holderOf(item)].opacity = 1;
      if (--here->flights == 0) game.stage[slotOf(item)].input = true;
      if (end) {
        --*here->awaited;
        end();
      }
    }
    hide();
  });
  open(false);
}

void Inventory::InventoryItemRemove(const std::string& item) {
  if (!holds(item)) return;
  visits_.erase(item);
  refused_.erase(item);
  erase(item, kGone);
  hide();
}

std::optional<int> Inventory::InventoryItemAddFly(const std::string& item) const {
  const auto visit = visits_.find(item);
  return visit == visits_.end() ? std::nullopt : visit->second->awaited;
}

void Inventory::InvSetDropable(const std::string& item, bool on, bool once) {
  if (!holds(item)) return game.platform.log.line("ERROR: " + item + " is not in the bar and can't be refused");
  if (on) refused_.erase(item);
  else refused_[item] = once;
}

bool Inventory::refuses(const std::string& item) {
  const auto refused = refused_.find(item);
  if (refused == refused_.end()) return false;
  if (refused->second) refused_.erase(refused);
  return true;
}

void Inventory::open(bool stays) {
  stays_ = stays_ || stays;
  game.motion.start(kCloseTimer, kSlide + kStaysOpen, [this] { InventoryClose(); });
  if (!opened_) slide(true, kSlide);
}

void Inventory::InventoryClose() {
  stays_ = false;
  hide();
}

void Inventory::hide() {
  game.motion.start(kHideTimer, kHideDelay, [this] {
    const bool needed = !autohide_ || stays_ || held_ || shared_ || flights_ > 0 || flying();
    if (opened_ && !needed) slide(false, kSlide);
  });
}

double Inventory::restsAt(bool up) const {
  if (game.platform.config.onPhone()) return up ? kShownOnPhone : kHiddenOnPhone;
  return up ? kShownY : kHiddenY;
}

void Inventory::slide(bool up, double time) {
  slide(up, {{0, Even, game.stage[skin].y}, {time, up ? SlowDown : SpeedUp, restsAt(up)}});
}

void Inventory::slide(bool up, Keys way) {
  opened_ = up;
  game.stage[kTab].visible = game.stage[kTab].input = !up;
  const auto dance = [this](bool on) { game.stage[kLights].visible = game.stage[kLights].active = on; };
  dance(true);
  game.motion.animate(skin, Channel::Y, std::move(way), [dance] { dance(false); });
}

void Inventory::TempLock(bool on) {
  held_ = on;
  on ? open(false) : hide();
}

void Inventory::ShareBottom(bool on, double seconds, double below, double beside) {
  shared_ = on;
  const bool up = on || !autohide_;
  const double rest = on ? beside : restsAt(up);
  slide(up, {{0, Even, game.stage[skin].y}, {seconds, SpeedUp, below}, {2 * seconds, SlowDown, rest}});
}

void Inventory::InventoryAutoHideSet(bool on, bool atOnce) {
  autohide_ = on;
  game.ui.lock->SetLock(on);
  if (!on && atOnce) slide(true, 0);
}

void Inventory::InventoryAutoHideSave() {
  // A level without a bar says nothing about how the player likes it.
  if (added()) game.player.record.inventory_autohide = autohide_;
}

void Inventory::InventoryAutoHideLoad() { InventoryAutoHideSet(game.player.record.inventory_autohide, true); }

}  // namespace game
