#include "game/toolkit/photograph.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/services/place_hooks.h"

namespace game {

namespace {

std::string nailOf(const std::string& frame) { return frame + "_photograph"; }

// What a place is called, and where its ways lead: as small as it hangs there, nobody could read that.
bool namesPlaces(const Object& object) {
  return object.name.starts_with("back ") || object.look == "way_on" || object.look == "way_back";
}

bool canBeSeen(const Object& object) {
  return object.visible && object.opacity > 0 && object.kind != Kind::Particles && object.kind != Kind::Timer;
}

Photograph::Thing taken(const Object& object) {
  Photograph::Thing thing{object.kind, object.name, object, {}};
  engine::Properties& looks = thing.looks;
  for (Handler* handler : {&looks.onPress, &looks.onRelease, &looks.onEnter, &looks.onLeave, &looks.onDragStart,
                           &looks.onDragMove, &looks.onDrop, &looks.onDragEnter, &looks.onDragLeave, &looks.onSubmit})
    *handler = {};
  looks.input = looks.draggable = looks.playing = false;
  looks.mask.clear();
  if (namesPlaces(object)) looks.label = " ";
  for (const Object* part : Stage::ordered(object))
    if (canBeSeen(*part)) thing.parts.push_back(taken(*part));
  return thing;
}

// The last part of a name tells what a thing is a drawing of, so only its beginning is another one.
void copy(Stage& stage, const Photograph::Thing& thing, const std::string& mark, const std::string& parent) {
  const std::string name = mark + thing.name;
  stage.create(thing.kind, name, parent).copy(thing.looks);
  for (const Photograph::Thing& part : thing.parts) copy(stage, part, mark, name);
}

}  // namespace

Photograph takePhotograph(const Stage& stage, const std::string& thing, const Rect& area) {
  Photograph made{area, taken(stage[thing])};
  static_cast<engine::Pose&>(made.whole.looks) = {};
  made.whole.looks.visible = true;
  made.whole.looks.tint = {};
  made.whole.looks.clip.reset();
  return made;
}

Photograph takePhotograph(Game& game, const std::string& room, const Rect& area) {
  game.events->CallRoomEventHandlers(room);
  game.hooks->ZRMeventRun("PreOpenBefore", room);
  return takePhotograph(game.stage, room, area);
}

void takeDown(Stage& stage, const std::string& frame) { stage.remove(nailOf(frame)); }

void hangUp(Stage& stage, const Photograph& photograph, const std::string& frame) {
  takeDown(stage, frame);
  const Rect& area = photograph.area;
  const Point size{stage[frame].width, stage[frame].height};
  const double scale = std::max(size.x / area.width, size.y / area.height);
  Object& nail = stage.create(Kind::Group, nailOf(frame), frame);
  nail.clip = around({}, size);
  nail.input = false;
  std::string mark = frame + ' ';
  std::replace(mark.begin(), mark.end(), '_', ' ');
  copy(stage, photograph.whole, mark, nail.name);
  Object& whole = stage[mark + photograph.whole.name];
  whole.scaleX = whole.scaleY = scale;
  whole.x = -(area.left + area.width / 2) * scale;
  whole.y = -(area.top + area.height / 2) * scale;
}

}  // namespace game
