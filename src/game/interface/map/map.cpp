#include "game/interface/map/map.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/interface/controls.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/hints.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {

const std::string kClickWindow = "tmr_map_port_click", kReveal = "tmr_map_reveal", kNext = "tmr_map_next",
                  kRead = "tmr_map_read";
const Names kTimers{kClickWindow, kReveal, kNext, kRead};
constexpr double kLook = 2;                   // seconds that a room stays under the magnifier
constexpr double kOutFor = 1.5;               // and a side button outside, once it has been tapped
constexpr double kLeave = 1.5;                // from a click to the journey
constexpr double kEach = 0.05, kRoom = 0.15;  // rooms go and come one after another
constexpr double kPage = 0.3;                 // in between, the page changes
constexpr double kRests = -45, kOut = 122;    // a side button, across
constexpr double kInside = 56;                // from an edge of the picture to the middle of a button

const std::vector<Map::SideButton> kSideButtons{
    {"puzzle", "things/piece"}, {"card", "things/card"}, {"miniature", "things/mouse"}, {"achievement", "things/star"}};

std::string side(const std::string& screen) { return "spr_map_btn_" + screen; }

}  // namespace

void Map::build() {
  cover("int_map_input");
  pages_.build(skin);
  lens_.build(skin);
  for (const std::string& timer : kTimers) part(Kind::Timer, timer);
  for (const MapRoom& room : game.level.map.rooms) {
    Object& target = game.stage[MapPages::target(room.name)];
    target.onPress = [this, name = room.name] { press(name); };
    target.onRelease = [this, name = room.name](const engine::PointerEvent& event) { release(name, event.at); };
    target.onEnter = [this] { game.cursors->show(CURSOR_HAND); };
    target.onLeave = [this] { game.cursors->show(CURSOR_DEFAULT); };
  }
  buildWaysOut();
  awaitShow();
}

void Map::buildWaysOut() {
  for (const MapArrow& way : game.level.map.arrows) {
    const bool on = way.to > way.from;
    const std::string name = MapPages::arrow(way);
    Object& arrow = part(Kind::Sprite, name, "button", {on ? 936.0 : 16.0, 330, 72, 72}, MapPages::group(way.from));
    arrow.label = on ? "►" : "◄";
    pressable(game, arrow, [this, way] { turn(way.from, way.to); });
  }
  const Action leave = [this] {
    Close();
    giveWay();
    for (const char* sound : {"reserved/aud_click_menu", "reserved/aud_closemap"}) game.sounds->SoundSfx(sound);
  };
  const auto wayOut = [&](const char* name, const char* label, const Rect& area, CursorId cursor) {
    Object& button = part(Kind::Sprite, "obj_map_btn_" + std::string(name), "button", area);
    button.label = label;
    button.depth = 7;
    pressable(game, button, leave, {.sounds = true, .cursor = cursor});
  };
  wayOut("close", "×", {956, 22, 46, 46}, CURSOR_HAND);
  wayOut("exit", "▼", {442, 714, 140, 32}, CURSOR_DOWN);

  Object& gates = part(Kind::Group, "obj_map_gates");
  gates.depth = 7;
  gates.visible = gates.active = gates.input = game.platform.config.collectorsEdition;
  double y = 16;
  for (const SideButton& button : kSideButtons) buildSideButton(button, y += 62);
}

// Only its end looks out, until the pointer comes there. A finger can't point: its first tap brings the button out, to
// be read, and the second one goes there.
void Map::buildSideButton(const SideButton& row, double y) {
  const std::string screen = row.screen, name = side(screen);
  const Action visit = [this, screen] {
    game.bus.send(message::kNotification, {{"notification_type", screen}});
    game.motion.start(kNext, 0.5, [this] { Close(); });
  };
  Object& button = makeButton(game, "obj_map_gates", name, {-100, y - 24, 200, 48}, "str_map_" + screen, visit);
  button.inputArea = Rect{-300, -24, 400, 48};  // the pointer is still on it when it has come out
  if (game.platform.config.onDevice()) {
    button.onPress = [this, screen, go = button.onPress](const engine::PointerEvent& event) {
      if (read_ == screen) return go(event);
      putBack();
      slide(read_ = screen, true);
      game.motion.start(kRead, kOutFor, [this] { putBack(); });
    };
  } else {
    button.onEnter = [this, screen, light = button.onEnter](const engine::PointerEvent& event) {
      light(event);
      slide(screen, true);
    };
    button.onLeave = [this, screen, light = button.onLeave](const engine::PointerEvent& event) {
      light(event);
      slide(screen, false);
    };
  }
  game.stage["txt_map_btn_" + screen].x = -22;
  mapSprite(game, name + "_icon", name, row.drawing, {74, 0}, 36);
}

void Map::slide(const std::string& screen, bool out) {
  game.anim->Fly(side(screen), {.pos_x = (out ? kOut : kRests) + game.platform.display.left(), .interpolation = Both});
}

void Map::putBack() {
  if (!read_.empty()) slide(std::exchange(read_, ""), false);
}

void Map::WideScreenUpdate() {
  const double left = game.platform.display.left(), right = left + game.platform.display.width();
  for (const SideButton& button : kSideButtons) game.stage[side(button.screen)].x = kRests + left;
  game.stage["obj_map_btn_close"].x = right - kInside;
  for (const MapArrow& way : game.level.map.arrows)
    game.stage[MapPages::arrow(way)].x = way.to > way.from ? right - kInside : left + kInside;
}

// A scene or a puzzle lies on the page of the room that it belongs to.
int Map::pageOf(std::string place) const {
  if (const HintRecord* record = game.hints->find("win_" + GetObjectName(place)); record && !record->room.empty())
    place = record->room;
  const auto& rooms = game.level.map.rooms;
  const auto found =
      std::find_if(rooms.begin(), rooms.end(), [&](const MapRoom& room) { return "rm_" + room.name == place; });
  return found == rooms.end() ? 1 : found->page;
}

void Map::Show() {
  if (!added() || isShown()) return;
  putAway();
  pages_.UpdateMap(pageOf(game.rooms->GetCurrentRoom()));
  lens_.update();
  come([this] {
    if (game.level.type == "std") game.events->CallEventHandler("show_map");
  });
}

void Map::Close() {
  for (const std::string& timer : kTimers) game.motion.stop(timer);
  lookAway();
  read_.clear();
  for (const SideButton& button : kSideButtons) slide(button.screen, false);
  go();
}

// Whatever lies over the room must not stay there without it.
void Map::putAway() {
  game.notes->NoteHide();
  if (game.navigation->IsInSubRoom() && !game.zones->closing()) game.navigation->CloseSubRoom();
  game.ui.viewer->Hide();
}

double Map::scatter(int page, bool in, double start) {
  Names rooms;
  for (const MapRoom& room : game.level.map.rooms)
    if (room.page == page && game.stage[MapPages::picture(room.name)].visible)
      rooms.push_back(MapPages::picture(room.name));
  std::shuffle(rooms.begin(), rooms.end(), game.random);
  const double after = in ? 1 : 0, large = in ? 1.05 : 1, small = in ? 1 : 1.05;
  const double began = start;
  for (const std::string& room : rooms) {
    // A page that is turned at once has only some of its rooms.
    const double before = in ? 0 : game.stage[room].opacity;
    const double end = start + kRoom;
    game.motion.animate(room, Channel::Opacity, {{start, Even, before}, {end, in ? SpeedUp : SlowDown, after}});
    game.motion.animate(room, Channel::Scale, {{start, Even, large, large}, {end, SlowDown, small, small}});
    start += kEach;
  }
  for (const MapArrow& way : game.level.map.arrows)
    if (way.from == page)
      game.motion.animate(MapPages::arrow(way), Channel::Opacity,
                          {{began, Even, 1 - after}, {start + kRoom, Even, after}});
  return start + kRoom;
}

// The new page lies below the old one until that has gone. Its arrows are there at once, so whoever leafs on needn't
// wait; its rooms are, as soon as the first can be seen.
void Map::turn(int from, int to) {
  lookAway();
  std::uniform_int_distribution<int> any(1, 3);
  game.sounds->SoundSfx("aud_turn_page_" + std::to_string(any(game.random)));
  const std::string old = MapPages::group(from), rooms = MapPages::rooms(to);
  pages_.UpdateMap(to);
  game.stage.attach(old, MapPages::kRoot);
  game.stage[old].depth = 1;
  game.stage[old].input = game.stage[rooms].input = false;
  const double gone = scatter(from, false);
  game.motion.animate(old, Channel::Opacity, {{gone, Even, 1}, {gone + kPage, SlowDown, 0}},
                      [this, old] { game.stage.detach(old); });
  scatter(to, true, gone + kPage);
  game.motion.start(kNext, gone + kPage, [this, rooms] { game.stage[rooms].input = true; });
}

void Map::press(const std::string& room) {
  const bool another = !pressed_.empty();
  lookAway();
  if (another) game.motion.start(kReveal, 1, [this, room] { look(room); });
  else look(room);
  game.anim->Light(MapPages::target(room), true, 1, 0.35);
}

void Map::look(const std::string& room) {
  pressed_ = room;
  lens_.Show(room);
  game.motion.start(kClickWindow, kLook, [this] { lookAway(); });
}

void Map::lookAway() {
  game.motion.stop(kReveal);
  game.motion.stop(kClickWindow);
  if (pressed_.empty()) return;
  lens_.Hide();
  game.anim->Light(MapPages::target(pressed_), false, 1, 0.35);
  pressed_.clear();
}

void Map::release(const std::string& room, Point at) {
  if (!game.stage.covers(MapPages::target(room), at) || pages_.locked(room)) return;
  const bool looked = pressed_.empty();
  for (const std::string& timer : {kReveal, kClickWindow}) game.motion.stop(timer);  // it stays in view until then
  game.motion.start(kNext, looked ? 0 : kLeave, [this, room] { jump(room); });
}

void Map::jump(const std::string& room) {
  game.stage[skin].input = false;
  game.sounds->SoundSfx("reserved/aud_teleport");
  putAway();
  game.navigation->GotoRoom("rm_" + room);
  game.motion.start(kNext, 0.5, [this] { Close(); });
}

}  // namespace game
