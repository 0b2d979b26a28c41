#include "game/hints/hint_effect.h"

#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/zones.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/panels/zone_frame.h"
#include "game/phone/touch.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

const std::string kGroup = "obj_hint_", kParticles = "pfx_hint_";
constexpr double kInFront = 1000, kFade = 0.4;

// Sixths of a circle, counted from the right.
Point onCircle(double radius, int sixth) {
  const double angle = sixth * std::numbers::pi / 3;
  return {radius * std::cos(angle), radius * std::sin(angle)};
}

}  // namespace

void HintEffect::HintShowAnm(const std::string& target) {
  const std::string group = kGroup + target;
  if (!game_.stage.exists(target) || game_.stage.exists(group)) return;
  latest_ = group;
  isItem(target) ? glow(target, group) : spiral(target, group);
}

std::string HintEffect::space() const {
  const std::string place = game_.navigation->GetCurrentPlace();
  if (isItem(place)) return game_.ui.viewer->skin;
  if (!isZone(place) || !game_.zones->GetSubRoomOwner(place).empty()) return place;
  // The frame lies over its zone, so what is shown in the zone has to lie in the frame. But what two fingers enlarge
  // takes its hints along.
  return game_.platform.display.zoomAllowed ? game_.touch->picture() : game_.ui.frame->skin;
}

void HintEffect::light(const std::string& name, const std::string& group, const std::string& picture,
                       const std::string& look, Point size) {
  Object& made = game_.stage.create(look.empty() ? Kind::Particles : Kind::Sprite, name, group);
  made.picture = "interface/resources/fx/hint/" + picture;
  made.look = look;
  made.width = size.x;
  made.height = size.y;
}

void HintEffect::spiral(const std::string& target, const std::string& group) {
  // The exit of a frame moves with it, and other buttons lie above all places.
  const bool isButton = target == game_.zones->GetSubRoomExitButton() || target.starts_with("obj_int_");
  const std::string parent = isButton ? target : space();
  const Point at = game_.stage.positionIn(target, parent);
  const double arrival = isZone(parent) ? 0.8 : 1, end = arrival + 1.5;
  Object& shown = game_.stage.create(Kind::Group, group, parent);
  shown.x = at.x;
  shown.y = at.y;
  shown.depth = kInFront;
  shown.input = false;
  game_.motion.animate(group, Channel::Opacity,
                       {{0, Even, 0}, {kFade, Even, 1}, {end, Even, 1}, {end + kFade, Even, 0}},
                       [this, group] { game_.stage.remove(group); });
  game_.motion.animate(group, Channel::Angle, {{0, Even, 0}, {arrival, Even, -std::numbers::pi}});
  for (int stream = 1; stream <= 6; ++stream) {
    const std::string name = kParticles + target + "_" + std::to_string(stream);
    light(name, group, "fx_hint01", "", {24, 24});
    const Point from = onCircle(500, stream - 1), to = onCircle(40, stream);
    game_.motion.animate(name, Channel::Position, {{0, Even, from.x, from.y}, {arrival, SlowDown, to.x, to.y}},
                         [this, name] { game_.stage[name].active = false; });
  }
  const std::string ring = kParticles + target + "_center";
  light(ring, group, "fx_hint_ring", "ring", {120, 120});
  game_.motion.animate(ring, Channel::Opacity, {{1, Even, 0}, {1, Even, 1}});
}

void HintEffect::glow(const std::string& item, const std::string& group) {
  game_.ui.inventory->InventoryOpen();
  game_.ui.inventory->InventoryShowObject(item);
  const Point card = game_.stage.size(item);
  Object& shown = game_.stage.create(Kind::Group, group, item);
  shown.depth = kInFront;
  shown.input = false;
  light(kParticles + item, group, "fx_hint_inventory", "lit", {card.x + 24, card.y + 24});
  game_.motion.animate(group, Channel::Opacity, {{2.5, Even, 1}, {2.8, Even, 0}});
  // Not at the end of its own fade: that stands still while the item is scrolled out of the bar.
  game_.timers->StartTimer("tmr_inv_" + item, 2.8, [this, group] { game_.stage.remove(group); });
}

void HintEffect::DeleteHintFx() {
  game_.stage.remove(latest_);
  latest_.clear();
}

void HintEffect::DeleteZzHintFx(const std::string& zone) {
  for (const std::string& space : {zone, game_.ui.frame->skin})
    for (const std::string& child : game_.stage.children(space))
      if (child.starts_with(kGroup)) game_.stage.remove(child);
}

}  // namespace game
