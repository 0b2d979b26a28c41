#include "game/interface/map/map_pages.h"

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/interface/controls.h"
#include "game/rules/collectibles.h"
#include "game/rules/progress.h"

namespace game {

namespace {

const std::string kDrawings = "interface/resources/map/", kPlayer = "spr_map_impl_pointer_screen_player";
constexpr double kRoom = 92, kMark = 30;

struct Mark {
  const char* name;
  std::string drawing;
  Point at;  // against the room's picture
};
const std::vector<Mark> kMarks{{"place", kDrawings + "pointer_screen_place", {46, -40}},
                               {"action", kDrawings + "pointer_screen_action", {46, -40}},
                               {"lock", kDrawings + "pointer_screen_lock", {46, -8}},
                               {"puzzle", "things/piece", {-46, -40}}};

std::string markOf(const std::string& room, const char* mark) {
  return MapPages::picture(room) + "_pointer_screen_" + mark;
}
std::string cover(const std::string& room) { return MapPages::picture(room) + "_block"; }

}  // namespace

Object& mapSprite(Game& game, const std::string& name, const std::string& parent, const std::string& drawing, Point at,
                  double size) {
  Object& made = game.stage.create(Kind::Sprite, name, parent);
  made.picture = drawing;
  made.x = at.x;
  made.y = at.y;
  made.width = made.height = size;
  return made;
}

std::string MapPages::arrow(const MapArrow& way) {
  return "spr_map_arrow_" + std::to_string(way.from) + "_" + std::to_string(way.to);
}

void MapPages::build(const std::string& skin) {
  game_.stage.create(Kind::Group, kRoot, skin);
  for (const MapRoom& room : game_.level.map.rooms) {
    if (!game_.stage.exists(group(room.page))) {
      game_.stage.create(Kind::Group, group(room.page));
      const std::string number = std::to_string(room.page);
      const std::string drawing = kDrawings + "screen_" + number;
      mapSprite(game_, "spr_map_impl_screen_" + number, group(room.page), drawing, {}, 0).fill(kWholeField);
      game_.stage.create(Kind::Group, rooms(room.page), group(room.page));
    }
    build(room);
  }
  mapSprite(game_, kPlayer, "", kDrawings + "pointer_screen_player", {0, -52}, 44).depth = 2;
}

void MapPages::build(const MapRoom& room) {
  const std::string name = picture(room.name);
  mapSprite(game_, cover(room.name), rooms(room.page), kDrawings + "cover", room.at, kRoom);
  mapSprite(game_, name, rooms(room.page), "things/" + room.drawing, room.at, kRoom);
  Object& text = game_.stage.create(Kind::Text, "txt_map_impl_" + room.name, name);
  text.text = "pop_" + room.name;
  text.y = 60;
  text.style.size = legible(game_, 19, 28);
  text.style.colour = {0.23, 0.16, 0.1};
  text.style.outline = 2;
  text.style.outlineColour = {0.96, 0.9, 0.75};
  for (const Mark& mark : kMarks) mapSprite(game_, markOf(room.name, mark.name), name, mark.drawing, mark.at, kMark);
  Object& press = mapSprite(game_, target(room.name), name, kDrawings + "light", {}, 1.8 * kRoom);
  press.depth = -1;
  press.inputArea = Rect{-kRoom / 2 - 8, -kRoom / 2 - 8, kRoom + 16, kRoom + 36};
  press.opacity = 0;
  press.input = true;
}

void MapPages::lock(const std::string& room, bool on) {
  const std::string name = lastWord(room);
  on ? void(locked_.insert(name)) : void(locked_.erase(name));
}

void MapPages::UpdateMap(int page) {
  for (const std::string& old : game_.stage.children(kRoot)) game_.stage.detach(old);  // one may still be going
  shown_ = page;
  game_.stage.attach(group(page), kRoot);
  game_.motion.stop(group(page), Channel::Opacity);
  Object& paper = game_.stage[group(page)];
  paper.opacity = 1;
  paper.depth = 0;
  paper.input = game_.stage[rooms(page)].input = true;
  markPlayer();
  for (const MapRoom& room : game_.level.map.rooms)
    if (room.page == page) mark(room);
  for (const MapArrow& way : game_.level.map.arrows) {
    Object& object = game_.stage[arrow(way)];
    object.visible = object.input = game_.progress->CheckRequirements({"opn_" + way.room});
    object.opacity = 1;
  }
}

void MapPages::markPlayer() {
  std::string room = game_.progress->store().common.currentmaproom;
  // A room that is entered by zooming in is a part of the one around it.
  if (game_.rooms->isZoomable(room)) room = game_.hintSearch->roomOf(room);
  const std::string here = picture(GetObjectName(room));
  if (game_.stage.exists(here)) game_.stage.attach(kPlayer, here);
  else game_.stage.detach(kPlayer);
}

void MapPages::mark(const MapRoom& room) {
  const std::string module = "rm_" + room.name;
  const bool opened = game_.progress->CheckRequirements({"opn_" + room.name});
  Object& place = game_.stage[picture(room.name)];
  game_.motion.stop(place.name, Channel::Opacity);
  game_.motion.stop(place.name, Channel::Scale);
  place.opacity = place.scaleX = place.scaleY = 1;
  place.visible = opened;
  place.input = opened && !locked(room.name);
  game_.stage[cover(room.name)].visible = !opened && game_.modules->Find(module);
  const bool helps = tasksShown(game_);
  const bool waits = opened && helps && !game_.hintSearch->SmartHint_GetNearestPrg_InRoom(module).empty();
  const bool holds = helps && !locked(room.name) && game_.collectibles->leftIn(module);
  const std::map<std::string, bool> marks{
      {"place", !waits}, {"action", waits}, {"lock", locked(room.name)}, {"puzzle", holds}};
  for (const auto& [mark, on] : marks) game_.stage[markOf(room.name, mark.c_str())].visible = on;
}

}  // namespace game
