#include "game/core/rooms.h"

#include <utility>

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/room_transitions.h"
#include "game/interface/notices/caption_bar.h"
#include "game/services/place_hooks.h"

namespace game {

Rooms::Rooms(Game& game) : game_(game) {
  game.stage.create(Kind::Group, kHub, Stage::kRooms).visible = false;
  Object& black = game.stage.create(Kind::Sprite, RoomTransitions::BLACK_NAME, kHub);
  black.look = "black";
  black.fill(kWholeField);
  black.depth = 1000;
}

bool Rooms::isZoomable(const std::string& room) const {
  const Module* module = game_.modules->Find(room);
  return module && module->IsZoomable();
}

bool Rooms::isPart(const std::string& room, const std::string& whole) const {
  return isZoomable(room) && game_.stage.exists(RoomTransitions::gate(room, whole));
}

void Rooms::execute(const std::string& room, const std::string& moment) {
  static const std::map<std::string, void (Module::*)()> steps{{"PreOpen", &Module::PreOpen},
                                                               {"Open", &Module::Open},
                                                               {"PreClose", &Module::PreClose},
                                                               {"Close", &Module::Close}};
  Module* module = game_.modules->Find(room);
  game_.hooks->around(moment, room, [&] {
    if (module) (module->*steps.at(moment))();
  });
}

void Rooms::Switch(const std::string& next) {
  if (switching_) return void(next_ = next);
  switching_ = true;
  game_.stage[next].fillsField = true;
  game_.platform.input.restHere(0.8);  // whoever clicks the way again means nothing that lies behind it
  const bool zooms = isPart(next, current_) || isPart(current_, next) || !game_.roomTransitions->VIA_BLACK_SCREEN;
  zooms ? byZoom(next) : throughBlack(next);
}

void Rooms::arrive() {
  switching_ = false;
  if (const std::string next = std::exchange(next_, ""); !next.empty()) return Switch(next);
  game_.ui.caption->GoOn();
}

void Rooms::coverWithBlack(double opacity) {
  Object& black = game_.stage[RoomTransitions::BLACK_NAME];
  black.active = black.visible = true;
  black.opacity = opacity;
}

void Rooms::leave(const std::string& room) {
  if (!room.empty()) {
    execute(room, "Close");
    game_.stage.attach(room, kHub);
    game_.stage[room].active = true;
  }
  if (autosave_) game_.player.Save();
}

void Rooms::throughBlack(const std::string& next) {
  game_.stage.attach(RoomTransitions::BLACK_NAME, Stage::kRooms);
  coverWithBlack(0);
  const std::string old = current_;
  const Action change = [this, old, next] {
    leave(old);
    current_ = next;
    enterFromBlack(next);
  };
  if (old.empty()) return change();
  execute(old, "PreClose");
  game_.stage[old].input = false;
  game_.stage[old].active = false;
  game_.roomTransitions->ShowBlack(change);
}

void Rooms::enterFromBlack(const std::string& next) {
  game_.stage.attach(next, Stage::kRooms);
  execute(next, "PreOpen");
  coverWithBlack(1);
  Object& room = game_.stage[next];
  // What is clicked as it appears is done once it is there. It may hold itself back again for a story scene.
  room.input = room.active = room.visible = true;
  room.opacity = 1;
  game_.roomTransitions->HideBlack([this, next] {
    execute(next, "Open");
    Object& black = game_.stage[RoomTransitions::BLACK_NAME];
    black.active = black.visible = false;
    black.opacity = 0;
    game_.stage.attach(RoomTransitions::BLACK_NAME, kHub);
    arrive();
  });
}

void Rooms::byZoom(const std::string& next) {
  const std::string old = current_;
  const bool into = isZoomable(next);
  game_.roomTransitions->SetZoomSwitch(into ? next : old, into ? old : next);
  const Action gone = [this, old] { leave(old); };
  if (old.empty()) {
    gone();
  } else {
    execute(old, "PreClose");
    game_.stage[old].input = false;
    game_.stage[old].active = true;  // a zone that closes just now has frozen it, and it has to move
    game_.roomTransitions->Hide(old, gone);
  }
  current_ = next;
  game_.stage.attach(next, Stage::kRooms);
  execute(next, "PreOpen");
  Object& room = game_.stage[next];
  room.input = room.active = room.visible = true;
  room.opacity = 0;
  game_.roomTransitions->Show(next, [this, next] {
    execute(next, "Open");
    arrive();
  });
}

void Rooms::SetCurrentRoomActive(bool on) {
  if (!on || !switching_) game_.stage[current_].active = on;
}

void Rooms::SetCurrentRoomInput(bool on) {
  if (!on || !switching_) game_.stage[current_].input = on;
}

}  // namespace game
