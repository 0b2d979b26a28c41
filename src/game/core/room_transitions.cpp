#include "game/core/room_transitions.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/drops.h"
#include "game/rules/progress.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"

namespace game {

namespace {
constexpr double kTime = 0.5;
// A room that fades in does so as one picture, inside a holder whose origin is the field's centre.
const std::string kHolder = "obj_room_impl_scale", kBake = "obj_room_impl_bake";
}  // namespace

RoomTransitions::RoomTransitions(Game& game) : game_(game) {
  game.stage.create(Kind::Group, kHolder);
  game.stage.create(Kind::Group, kBake, kHolder);
}

void RoomTransitions::putInventoryAway(const std::string& room, bool fade) {
  const std::string win = "win_" + GetObjectName(room);
  const ProgressEntry* entry = isMiniGame(room) && game_.stage.exists(room) ? game_.progress->find(win) : nullptr;
  if (!entry || !entry->isHalfDone()) return;
  game_.ui.inventory->WidgetSetInput(false);
  game_.ui.inventory->WidgetSetVisible(false, fade);
}

void RoomTransitions::ShowBlack(Action end) {
  putInventoryAway(game_.navigation->GetCurrentRoom(), true);
  game_.motion.animate(BLACK_NAME, Channel::Opacity, {{0, Even, 0}, {kTime, Even, 1}}, std::move(end));
  game_.locks->LockRm(true);
}

void RoomTransitions::HideBlack(Action end) {
  // Where the game starts, nothing has faded to black before, and a screen that was only visited has brought it back.
  const std::string room = game_.navigation->GetCurrentRoom();
  putInventoryAway(room, false);
  game_.locks->LockRm(true);
  game_.motion.animate(BLACK_NAME, Channel::Opacity, {{0, Even, 1}, {kTime, Even, 0}}, [this, room, end] {
    game_.locks->LockRm(false);  // first, since the room may send the player on at once
    arrive(room, end);
  });
}

void RoomTransitions::arrive(const std::string& room, const Action& end) {
  if (!room.empty() && !isHiddenObjectScene(room)) game_.sounds->SoundBackTheme();
  end();
}

void RoomTransitions::SetZoomSwitch(const std::string& zoomRoom, const std::string& parentRoom) {
  zoomRoom_ = zoomRoom;
  parentRoom_ = parentRoom;
}

std::string RoomTransitions::gate(const std::string& zoomRoom, const std::string& parentRoom) {
  return "g" + word(zoomRoom, 0) + "_" + word(parentRoom, 1) + "_" + word(zoomRoom, 1);
}

void RoomTransitions::Hide(const std::string& room, Action end) {
  if (room != parentRoom_) {
    game_.motion.animate(room, Channel::Opacity, {{0, Even, 1}, {kTime, SpeedUp, 0}}, std::move(end));
    return;
  }
  Zoom(room, gate(zoomRoom_, parentRoom_), true, [this, room, end] {
    Object& left = game_.stage[room];
    game_.motion.stop(room, Channel::Position);
    left.scaleX = left.scaleY = 1;
    left.x = left.y = 0;
    end();
  });
}

void RoomTransitions::Show(const std::string& room, Action end) {
  putInventoryAway(room, true);
  game_.locks->LockRm(true);
  const Action arrived = [this, room, end] {
    game_.locks->LockRm(false);
    arrive(room, end);
  };
  if (room == parentRoom_) {
    const std::string from = gate(zoomRoom_, parentRoom_);
    parentRoom_.clear();
    fadeIn(room, arrived);
    Zoom(kHolder, from, false);
  } else {
    game_.drops->UseItemLock = true;
    fadeIn(room, [this, arrived] {
      game_.drops->UseItemLock = false;
      arrived();
    });
  }
}

void RoomTransitions::fadeIn(const std::string& room, Action end) {
  Stage& stage = game_.stage;
  stage.attach(kHolder, Stage::kRooms);
  stage.attach(room, kBake);
  Object& entered = stage[room];
  entered.opacity = 1;
  entered.x = -512;
  entered.y = -384;
  Object& holder = stage[kHolder];
  holder.x = 512;
  holder.y = 384;
  holder.scaleX = holder.scaleY = 1;
  game_.motion.animate(kBake, Channel::Opacity, {{0, Even, 0}, {kTime, Both, 1}}, [this, room, end] {
    game_.stage.attach(room, Stage::kRooms);
    Object& shown = game_.stage[room];
    shown.x = shown.y = 0;
    shown.active = true;
    game_.stage.detach(kHolder);
    end();
  });
}

void RoomTransitions::Zoom(const std::string& object, const std::string& target, bool in, Action end) {
  constexpr double scale = 1.1;
  const Object& moved = game_.stage[object];
  // Without the gate that leads there, the zoom goes to the middle of the field.
  const Point at =
      game_.stage.exists(target) ? game_.stage.positionIn(target, object) : game_.stage.fromField(object, {512, 384});
  const double d = 1 - 1 / scale;
  const engine::Key home{0, Even, moved.x, moved.y}, close{0, Even, moved.x - at.x * d, moved.y - at.y * d};
  const auto move = [&](engine::Key from, engine::Key to) {
    to.time = kTime;
    to.ease = SlowDown;
    return Keys{from, to};
  };
  game_.motion.animate(object, Channel::Position, in ? move(home, close) : move(close, home));
  game_.motion.animate(object, Channel::Scale,
                       {{0, Even, in ? 1 : scale, in ? 1 : scale}, {kTime, SlowDown, in ? scale : 1, in ? scale : 1}},
                       std::move(end));
}

void RoomTransitions::Look(const std::string& room, const View& view, Action end) {
  constexpr double begins = 0.3, there = 0.8;
  const double leaves = there + view.stays, home = leaves + view.back;
  const auto way = [&](Point near, Point whole) {
    return Keys{{0, Even, whole.x, whole.y},
                {begins, Even, whole.x, whole.y},
                {there, SlowDown, near.x, near.y},
                {leaves, Even, near.x, near.y},
                {home, Both, whole.x, whole.y}};
  };
  // What lies beyond the edge of the field has nothing behind it.
  const double left = game_.platform.display.left(), right = left + game_.platform.display.width();
  const Point moved{std::clamp(view.at.x, left, right) * (1 - view.scale), view.at.y * (1 - view.scale)};
  game_.motion.animate(room, Channel::Scale, way({view.scale, view.scale}, {1, 1}));
  game_.motion.animate(room, Channel::Position, way(moved, {}), std::move(end));
}

}  // namespace game
