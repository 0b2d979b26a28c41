#include "game/core/zones.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/core/zone_transitions.h"
#include "game/hints/hint_effect.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/panels/zone_frame.h"
#include "game/services/locks.h"
#include "game/services/place_hooks.h"

namespace game {

namespace {
const std::string kHub = "subroom", kDeep = "obj_subroom_deep", kFrameExit = "obj_int_frame_subroom_button",
                  kBeside = "obj_int_subroom_beside";
}

Zones::Zones(Game& game) : game_(game) {
  Object& hub = game.stage.create(Kind::Group, kHub, Stage::kRooms);
  hub.depth = 100;
  hub.visible = hub.active = hub.input = false;
  // Around a nested zone lies the one below it: a press there closes the nested one.
  game.stage.create(Kind::Group, kDeep, kHub).input = false;
  Object& around = game.stage.create(Kind::Sprite, kDeep + "_input", kDeep);
  around.look = "none";
  around.input = true;
  around.inputArea = kWholeField;
  Object& beside = game.stage.create(Kind::Sprite, kBeside, kHub);
  beside.look = "none";
  beside.inputArea = kWholeField;
  beside.onPress = [this](const engine::PointerEvent& event) {
    if (giveWay(event.at)) game_.platform.input.press(event.at);
  };
}

void Zones::Define(const std::string& zone, ZoneSteps steps, const std::string& owner) {
  const Object& object = game_.stage[zone];
  defined_[zone] = {std::move(steps), owner, {object.x, object.y}};
  if (!object.parent) game_.stage.attach(zone, Rooms::kHub);
}

std::string Zones::GetSubRoomOwner(const std::string& zone) const {
  const auto found = defined_.find(zone);
  return found == defined_.end() ? "" : found->second.owner;
}

std::optional<Point> Zones::GetSubRoomOwnedInitPos(const std::string& zone) const {
  if (GetSubRoomOwner(zone).empty()) return {};
  return defined_.at(zone).home;
}

std::string Zones::GetSubRoomExitButton(const std::string& zone) const {
  const std::string asked = zone.empty() ? GetSubRoomOpened() : zone;
  return GetSubRoomOwner(asked).empty() ? kFrameExit : "obj_" + word(asked, 1) + "_exit";
}

void Zones::execute(const std::string& zone, const std::string& moment, Action ZoneSteps::*step) {
  const auto found = defined_.find(zone);
  game_.hooks->around(moment, zone, found == defined_.end() ? Action() : found->second.steps.*step);
}

bool Zones::opening() const {
  return std::any_of(open_.begin(), open_.end(), [](const Opened& open) { return !open.shown; });
}

std::vector<Zones::Opened>::iterator Zones::find(const std::string& zone) {
  return std::find_if(open_.begin(), open_.end(), [&](const Opened& open) { return open.name == zone; });
}

void Zones::Open(const std::string& zone, Point from, Point to) {
  if (!game_.stage.exists(zone)) return game_.platform.log.line("ERROR: there is no zone " + zone);
  if (find(zone) != open_.end() || zone == closing_) return;
  open_.push_back({zone, from, to});
  const bool nested = open_.size() > 1;
  wakeRoom(false);
  Stage& stage = game_.stage;
  Object& hub = stage[kHub];
  hub.input = hub.visible = hub.active = true;
  stage.attach(ZoneTransitions::BLACK, kHub);
  stage[kBeside].input = false;
  stage[kDeep].depth = static_cast<double>(open_.size());
  stage[kDeep].input = nested;
  Object& object = stage[zone];
  object.depth = static_cast<double>(open_.size());
  object.input = true;  // what is clicked as it appears is done once it is there
  object.visible = true;
  stage.attach(zone, kHub);
  game_.zoneTransitions->Show(zone, from, to, nested, [this, zone] { shown(zone); });

  const std::string& frame = game_.ui.frame->name;
  if (!nested) {
    const Point size = stage.size(zone);
    object.clip = around({}, size);
    game_.ui.frame->Construct(size.x, size.y);
    if (frameDepth_) {
      stage[frame].depth = *frameDepth_;
      stage.attach(frame, Stage::kInterface);
      frameDepth_.reset();
    }
  } else if (!frameDepth_) {
    // A nested zone is drawn above the frame of the one that it lies in.
    frameDepth_ = stage[frame].depth;
    stage[frame].depth = 1;
    stage.attach(frame, kHub);
  }
  game_.hintEffect->DeleteZzHintFx(zone);
  execute(zone, "PreOpen", &ZoneSteps::PreOpen);
}

void Zones::shown(const std::string& zone) {
  find(zone)->shown = true;
  game_.ui.caption->MakeRoom();
  execute(zone, "Open", &ZoneSteps::Open);
}

void Zones::Close(const std::string& zone) {
  const auto found = zone.empty() && !open_.empty() ? open_.end() - 1 : find(zone);
  if (found == open_.end() || closing()) return;
  const Opened closed = *found;
  open_.erase(found);
  closing_ = closed.name;
  game_.stage[closed.name].input = false;
  game_.stage[kDeep].input = open_.size() > 1;
  game_.stage[kDeep].depth = static_cast<double>(open_.size());
  if (!open_.empty()) game_.locks->LockCustom("subroom_deep", true);
  game_.stage[kBeside].input = open_.empty();
  execute(closed.name, "PreClose", &ZoneSteps::PreClose);
  game_.zoneTransitions->Hide(closed.name, closed.from, closed.to, !open_.empty(),
                              [this, name = closed.name] { hidden(name); });
}

void Zones::hidden(const std::string& zone) {
  game_.locks->LockCustom("subroom_deep", false);
  execute(zone, "Close", &ZoneSteps::Close);
  closing_.clear();
  // Out of sight but alive, like a room: whatever still plays there comes to its end, and so does the lock that
  // waits for it.
  game_.stage.attach(zone, Rooms::kHub);
  if (!open_.empty()) return;
  game_.stage.detach(ZoneTransitions::BLACK);
  game_.stage[kBeside].input = false;
  if (game_.platform.config.onDevice()) game_.platform.device.ask("free textures", {{"object", zone}});
  Object& hub = game_.stage[kHub];
  hub.input = hub.visible = hub.active = false;
  wakeRoom(true);
}

void Zones::wakeRoom(bool on) {
  game_.rooms->SetCurrentRoomActive(on);
  game_.rooms->SetCurrentRoomInput(on);
}

bool Zones::giveWay(Point at) {
  // Below it, nobody has seen yet what lies there.
  if (!game_.stage[kBeside].input || game_.stage.covers(closing_, at)) return false;
  game_.stage[kBeside].input = false;
  wakeRoom(true);
  return true;
}

}  // namespace game
