#include "game/steps/objects/place_objects.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/gates.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/item_objects.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/objects/note_objects.h"
#include "game/steps/objects/step_objects.h"
#include "game/steps/puzzle.h"
#include "game/steps/steps.h"

namespace game {

namespace {

// Clear of the bar below, the buttons in the corners and the exits above the bar.
constexpr Rect kRoomArea{110, 110, 804, 370};
constexpr double kExits = 538;
constexpr Point kWayOut{kWayBack.x, kWayBack.y - 74};  // of a puzzle, which has two buttons more

void makeBackdrop(Game& game, const std::string& place, const std::string& look, const Rect& area) {
  Object& back = makeObject(game, "back " + place, place, {}, look);
  back.fill(area);
  back.depth = -1;
  nameAlways(game, back, (isItem(place) ? "inv_" : "") + lastWord(place));
}

// The story has been there before. Whatever lies around a puzzle or a scene was there first.
bool leadsBack(const Game& game, const std::string& gate, const std::string& room) {
  if (!isRoom(room)) return true;
  const Names& story = game.level.progress_names;
  const auto opened = [&](const std::string& place) { return std::ranges::find(story, "opn_" + GetObjectName(place)); };
  return opened(gateTarget(gate)) < opened(room);
}

void makeGate(Game& game, const std::string& gate, const std::string& room, Point at) {
  const bool near = isZone(gateTarget(gate)), back = !near && leadsBack(game, gate, room);
  Object& object = makeObject(game, gate, room, at, near ? "loupe" : back ? "way_back" : "way_on");
  object.input = true;
  object.depth = 2.5;  // before all that stands in the room
  nameAlways(game, object, lastWord(gate));
  object.onPress = [&game, gate] { game.gates->Gate_MDown(gate); };
  object.onEnter = [&game, gate, cursor = back ? std::optional(CURSOR_DOWN) : std::nullopt] {
    game.gates->Gate_MEnter(gate, cursor);
  };
  object.onLeave = [&game, gate] { game.gates->Gate_MLeave(gate); };
  Object& light = makeObject(game, gate + "_focus", gate, {}, "glow");
  light.glow = true;
  light.tint = {0.5, 0.45, 0.3};
  light.opacity = 0;
  if (!isZone(gateTarget(gate)) && !isHiddenObjectScene(gateTarget(gate))) return;
  Object& sparks = game.stage.create(Kind::Particles, sparksOf(gate), gate);
  sparks.width = sparks.height = isZone(gateTarget(gate)) ? 110 : 170;
}

// What moves by itself in a place. It reacts where it is.
void makeVideos(Game& game, const std::string& place, const std::vector<BackgroundVideo>& videos,
                const std::function<Point()>& spot) {
  for (const BackgroundVideo& video : videos) {
    if (video.place != place) continue;
    const bool named = game.platform.texts.has("pop_" + video.clips.front());
    const Point at = named ? spot() : Point{};
    for (const Names* clips : {&video.clips, &video.reactions})
      for (const std::string& clip : *clips) {
        Object& object = makeObject(game, clip, place, at, named ? "scenery" : "none");
        object.width = kScenery.x;
        object.height = kScenery.y;
        nameAfter(game, object, video.clips.front());
      }
  }
}

void makeZone(Game& game, const RoomRows& room, const ZoneRows& zone, Point at) {
  const std::string zz = "zz_" + zone.name;
  Object& object = game.stage[zz];
  object.width = zone.size.x;
  object.height = zone.size.y;
  makeBackdrop(game, zz, "zone", around({}, zone.size));
  makeGate(game, "gzz_" + room.name + "_" + zone.name, "rm_" + room.name, at);
  // Before the steps, which speak of its board.
  if (zone.puzzle.what) zone.puzzle.what->sketch(zz, {});
  const Rect inside{-zone.size.x * 0.45, -zone.size.y * 0.4, zone.size.x * 0.9, zone.size.y * 0.8};
  makeNotes(game, zz, zone.notes);
  makeVideos(game, zz, room.videos, [&] { return Point{0, inside.top / 2}; });
  makeSteps(game, zz, zone.steps, spotsFor(zz, zone.steps, inside));
}

}  // namespace

void makeObjects(Game& game, const RoomRows& room) {
  const std::string name = "rm_" + room.name;
  makeBackdrop(game, name, room.backdrop, kWholeField);
  const auto here = [&](const BackgroundVideo& video) { return video.place == name; };
  Spots spots(kRoomArea, room.zones.size() + room.steps.size() + room.consequences.size() + room.notes.size() +
                             static_cast<std::size_t>(std::ranges::count_if(room.videos, here)));
  Spots exits({kRoomArea.left, kExits - 1, kRoomArea.width, 2}, room.exits.size());
  for (const std::string& exit : room.exits) makeGate(game, exit, name, exits.next());
  for (const ZoneRows& zone : room.zones) makeZone(game, room, zone, spots.next());
  for (const Note& note : room.notes) makeNote(game, name, note, spots.next());
  for (const Consequence& consequence : room.consequences) makeChanges(game, name, consequence.effects, spots.next());
  makeVideos(game, name, room.videos, [&] { return spots.next(); });
  makeSteps(game, name, room.steps, spots);
  // Nobody has to do them.
  Names byThemselves;
  for (const Arrival& arrival : room.arrivals) byThemselves.push_back(arrival.step);
  for (const ZoneRows& zone : room.zones) byThemselves.push_back(zone.arrival);
  for (const std::string& step : byThemselves)
    if (game.steps->find(step)) game.stage[game.steps->thing(step)].look = "none";
}

void makeObjects(Game& game, const MiniGameRows& miniGame) {
  const std::string name = "mg_" + miniGame.name;
  makeBackdrop(game, name, miniGame.backdrop, kWholeField);
  makeGate(game, "grm_" + miniGame.name + "_" + miniGame.room, name, kWayOut);
  // The puzzle itself has the middle; what it hides lies beside it.
  std::vector<Step> beside;
  for (const Step& step : miniGame.steps)
    if (step.kind != Step::Kind::Win) beside.push_back(step);
  miniGame.puzzle.what->sketch(name, {beside.empty() ? 512.0 : 470.0, 330});
  makeSteps(game, name, beside, spotsFor(name, beside, {810, 120, 130, 400}));
}

void makeObjects(Game& game, const HiddenObjectRows& scene) {
  const std::string name = "ho_" + scene.name;
  makeBackdrop(game, name, scene.backdrop, kWholeField);
  Object& back = game.stage["back " + name];
  back.tint = scene.wall;
  back.label = " ";
  if (!scene.things.empty()) strew(game, scene, name);
  makeGate(game, "grm_" + scene.name + "_" + scene.room, name, kWayBack);
  makePrize(game, "spr_" + scene.name + "_win", "inv_" + scene.reward);
}

void makeObjects(Game& game, const std::string& place, const std::vector<Step>& steps, const Rect& area) {
  makeBackdrop(game, place, "zone", area);
  makeSteps(game, place, steps, spotsFor(place, steps, area));
}

}  // namespace game
