#include "game/core/navigation.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/hints/hint_effect.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/panels/item_viewer.h"
#include "game/phone/touch.h"
#include "game/rules/gates.h"
#include "game/steps/steps.h"

namespace game {

namespace {

// The room, all that it leads to, and its films.
Names seenFrom(const Game& game, const std::string& room) {
  Names places{room};
  for (const std::string& child : game.stage.children(room))
    if (const std::string target = gateTarget(child); !target.empty()) places.push_back(target);
  for (const auto& [event, row] : game.steps->rows())
    if (row.place.room == room && row.step.filmed) places.push_back(row.step.filmed->video);
  return places;
}

}  // namespace

void Navigation::GotoRoom(const std::string& room, bool record) {
  game_.platform.input.sendHome();
  const bool inMenu = game_.level.type.empty();
  if (record && room != room_) game_.ui.caption->Forget();  // who only looks at the awards comes back
  if (!inMenu && record) {
    room_ = room;
    ProgressCommon& common = game_.player.record.current().common;
    common.currentroom = room;
    if (isRoom(room)) common.currentmaproom = room;
    game_.events->CallRoomEventHandlers(room);
  }
  game_.touch->GrmLightOn(room);
  game_.touch->VideoResizeInRoom(room);
  game_.touch->resetZoom();
  game_.touch->Scale(true, room);
  game_.touch->hidePopup();
  game_.hintEffect->DeleteHintFx();
  game_.ui.teleport->Hide();
  if (!inMenu) game_.touch->AnimRoomGmfx(room);
  game_.rooms->Switch(room);
  game_.platform.display.soon = seenFrom(game_, room);
}

void Navigation::Visit(const std::string& screen) {
  const auto guest = game_.level.guests.find(screen);
  if (!game_.modules->Find(screen) && guest != game_.level.guests.end()) game_.modules->Make(guest->second, "menu");
  if (!game_.modules->Find(screen)) return game_.platform.log.line("ERROR: there is no screen " + screen);
  if (IsInSubRoom()) CloseSubRoom();
  game_.ui.viewer->Hide();
  GotoRoom(screen, false);
}

void Navigation::GotoStartRoom(const std::string& room, bool forced) {
  const std::string saved = game_.player.record.current().common.currentroom;
  GotoRoom(forced || saved.empty() ? room : saved);
}

void Navigation::GotoSubRoom(const std::string& zone, std::optional<Point> from) {
  const Point to = game_.zones->GetSubRoomOwnedInitPos(zone).value_or(Point{512, 350});
  current_zz_ = zone;
  game_.platform.input.sendHome();
  game_.platform.input.restHere();
  game_.touch->resetZoom();
  game_.touch->Scale(false);
  game_.touch->hidePopup();
  game_.ui.teleport->Hide();
  game_.hintEffect->DeleteHintFx();
  game_.stage.remove("obj_hint_obj_int_frame_subroom_button");
  game_.zones->Open(zone, from.value_or(game_.platform.input.pointer()), to);
  current_zz_ = game_.zones->GetSubRoomOpened();  // it may not be there, or have closed again at once
}

void Navigation::CloseSubRoom() {
  game_.platform.input.sendHome();
  game_.platform.input.restHere();
  game_.touch->Scale(true);
  game_.touch->hidePopup();
  // While the zone says goodbye, no zone is open.
  current_zz_.clear();
  game_.zones->Close();
  current_zz_ = game_.zones->GetSubRoomOpened();
}

std::string Navigation::GetCurrentPlace() const {
  const std::string scene = game_.ui.viewer->GetCurrentName();
  if (!scene.empty() && !game_.ui.viewer->isClosing()) return scene;
  return IsInSubRoom() ? current_zz_ : game_.rooms->GetCurrentRoom();
}

std::string Navigation::ObjGetOwnerZzRmMgHo(const std::string& object) const {
  std::string place = game_.stage.parent(object);
  const auto isPlace = [](const std::string& name) {
    return isZone(name) || isRoom(name) || isMiniGame(name) || isHiddenObjectScene(name) ||
           name.starts_with("inv_complex_");
  };
  while (!place.empty() && !isPlace(place)) place = game_.stage.parent(place);
  return place;
}

}  // namespace game
