#include "game/phone/touch.h"

#include <array>

#include "engine/finger.h"
#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/notices/popup.h"
#include "game/phone/report.h"
#include "game/toolkit/has.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
const std::string kGuard = "obj_port_tap_down", kPopupTimer = "tmr_port_show_popup";
}

Touch::Touch(Game& game) : game_(game) {
  Object& guard = game.stage.create(Kind::Sprite, kGuard, Stage::kLevel);
  guard.look = "none";
  guard.depth = 1000;
  guard.inputArea = kWholeField;
  asked_ = game.bus.answer(engine::message::kEnlarged, [this](const Value&) { return picture_; });
  game.events->AddListener([&game](const std::string& event) {
    const std::string kind = GetObjectPrefix(event);
    if (kind == "opn") report(game, Report::PlaceOpened, GetObjectName(event));
    if (kind == "get") report(game, Report::ItemTaken, GetObjectName(event));
  });
}

std::string Touch::ios_lang() const {
  constexpr std::array known{"en", "ja", "ru", "de", "fr"};
  const engine::Config& config = game_.platform.config;
  return config.onDevice() && has(known, config.language) ? config.language : "en";
}

void Touch::TapDown(double seconds, Action end) {
  game_.stage[kGuard].input = true;
  game_.timers->StartTimer(seconds, [this, end = std::move(end)] {
    game_.stage[kGuard].input = false;
    end();
  });
}

void Touch::AnimRoomGmfx(const std::string& room) {
  if (!game_.stage.exists(room) || !seen_.insert(room).second) return;
  Names coming = game_.stage.children(room);
  std::erase_if(coming, [this](const std::string& name) {
    const Object& object = game_.stage[name];
    const std::string kind = GetObjectPrefix(name);
    const bool light = kind == "gfx" && object.picture.empty();  // a hollow in a lid has always been there
    return !object.visible || (kind != "gzz" && kind != "gmg" && !light);
  });
  // One after the other, however many there are: nobody waits longer for a room with much in it.
  constexpr double lastStarts = 1;
  double start = 0;
  for (const std::string& name : coming) {
    game_.stage[name].opacity = 0;
    start += lastStarts / double(coming.size());
    game_.motion.animate(name, Channel::Opacity, {{start, Even, 0}, {start + 0.5, Even, 1}});
  }
}

void Touch::VideoResizeInRoom(const std::string& place) {
  const auto videos = game_.level.smallVideos.find(GetObjectName(place));
  if (videos == game_.level.smallVideos.end()) return;
  for (const std::string& name : videos->second) {
    Object& video = game_.stage[name];
    if (video.scaleX != 1) continue;    // enlarged before, or sized by its room
    if (!video.look.empty()) continue;  // a sketch has its full size
    video.scaleX = 2 * video.scaleX + 0.1;
    video.scaleY = 2 * video.scaleY + 0.1;
    video.pictureOffset.x /= 2;
    video.pictureOffset.y /= 2;
  }
}

void Touch::InventoryPopupInit(const std::string& hub) {
  for (const std::string& name : game_.stage.children(hub)) {
    Object& item = game_.stage[name];
    item.onPress = [point = item.onEnter, press = item.onPress](const engine::PointerEvent& event) {
      point(event);
      press(event);
    };
    item.onEnter = item.onLeave = Handler();
  }
}

void Touch::ShowPopUp() {
  game_.timers->StartTimer(kPopupTimer, 2, [this] { game_.ui.popup->Hide(); });
}

void Touch::hidePopup() {
  if (!game_.stage.exists(kPopupTimer)) return;
  game_.stage.remove(kPopupTimer);
  game_.ui.popup->Hide();
}

void Touch::Scale(bool on, const std::string& room) {
  const std::string& place = room.empty() ? game_.navigation->GetCurrentRoom() : room;
  enlarges(on && isHiddenObjectScene(place) ? std::string(Stage::kLevel) : "");
}

void Touch::enlarges(const std::string& picture) {
  resetZoom();
  game_.platform.display.zoomAllowed = game_.platform.display.multitouch = !picture.empty();
  picture_ = picture.empty() ? std::string(Stage::kLevel) : picture;
}

void Touch::resetZoom() { static_cast<engine::Pose&>(game_.stage[picture_]) = {}; }

void Touch::fixUI() {
  const std::string bar = "spr_bottom_background_ui";
  const engine::Config& config = game_.platform.config;
  if (config.platform != "ios" || config.deviceModel != "iPhone X" || game_.stage.exists(bar)) return;
  Object& object = game_.stage.create(Kind::Sprite, bar, Stage::kInterface);
  object.look = "tray";
  object.label = " ";
  object.width = 1366;
  object.height = 76;
  object.x = 512;
  object.y = 775.28;
  object.depth = 8;
}

}  // namespace game
