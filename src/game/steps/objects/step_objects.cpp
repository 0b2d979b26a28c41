#include "game/steps/objects/step_objects.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/steps/objects/item_objects.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/objects/note_objects.h"
#include "game/steps/objects/told_objects.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"

namespace game {

namespace {

constexpr double kClose = 400;                   // what fills a close-up
constexpr double kSoonOver = 0.4, kWatched = 1;  // seconds

// What is clicked or taken. Other steps may speak of it, so it must be there before them.
void makeThing(Game& game, const std::string& place, const Step& step, Point at) {
  const std::string name = thingOf(step, lastWord(place));
  const Object* there = game.stage.find(subjectOf(step));
  if (there && game.stage.parent(there->name) == place) at = {there->x, there->y};
  if (!step.played.empty()) at.y -= 24;  // what moves behind it has its name below
  const std::string look = step.kind == Step::Kind::Get ? "find" : step.kind == Step::Kind::Win ? "none" : "place";
  if (step.kind == Step::Kind::Win && game.stage.exists(game.steps->thing(step.event)))
    return;  // the puzzle's own board
  Object& object = makeObject(game, name, place, at, look);
  object.input = true;
  object.depth = 3;
  if (step.kind == Step::Kind::Get) nameAlways(game, object, "inv_" + step.item);
  else nameAfter(game, object, step.event);
  if (game.platform.drawings.has(subjectOf(step))) object.label = " ";  // what it is done to can be seen
  if (!step.note) return;
  // It is read by a click on the place of the step, and by one on itself only afterwards.
  makeNote(game, place, *step.note, at);
  game.stage[step.note->closed].input = false;
}

// Whoever only stands at a frame of it, or comes back to it, doesn't say how long it takes.
void makePlayed(Game& game, const std::string& place, const std::string& object, const std::string& sequence, Point at,
                std::optional<double> seconds = {}) {
  if (object.empty()) return;
  if (!game.stage.exists(object)) {
    // What moves in the room as well, when something is done in a zone, stands below its gate.
    const std::string where = word(object, 1), gate = "gzz_" + where + "_" + lastWord(place);
    const bool outside = game.stage.exists(gate);
    if (outside) at = {game.stage[gate].x, game.stage[gate].y + 1.4 * kThing};
    Object& animation = makeObject(game, object, outside ? "rm_" + where : place, at, "scenery");
    animation.width = kScenery.x;
    animation.height = kScenery.y;
    animation.depth = outside ? 0 : 1;
    if (!outside && fillsPlace(game, place, object)) {
      const Object& back = game.stage["back " + place];
      animation.look = "whole";
      animation.x = back.x;
      animation.y = back.y;
      animation.width = animation.height = kClose;
    }
  }
  engine::Clip& clip = game.stage[object].clips[sequence];
  clip.seconds = seconds.value_or(clip.seconds);
}

// A video is watched, and so is what goes on by itself. With the last part, the player wants to go on.
double secondsOf(const Step& step, const Step::Play& part) {
  const auto follows = [&](const Step::Play& later) { return &later > &part && later.others == part.others; };
  const bool goesOn = !step.next.empty() || std::ranges::any_of(step.played, follows);
  return goesOn || part.kind == Step::Play::Kind::Video ? kWatched : kSoonOver;
}

void makeSurroundings(Game& game, const std::string& place, const Step& step, Point at) {
  for (const Step::Play& part : step.played)
    if (part.moves()) makePlayed(game, place, part.object, part.sequence, at, secondsOf(step, part));
  for (const Step::Idle& idle : step.idles) {
    const double seconds = idle.sequence.empty() ? kWatched : kSoonOver;  // a video has none
    makePlayed(game, place, idle.object, idle.sequence, at, seconds);
    makePlayed(game, place, idle.object, idle.after, at);
  }
  for (const Effects* effects : {&step.shown, &step.begins, &step.ends, &step.enables})
    makeChanges(game, place, *effects, at);
  if (step.kind == Step::Kind::Get) makeItem(game, "inv_" + step.item);
  if (step.isPart) makeParts(game, "inv_" + step.item);
  if (step.talked)
    makeSpeaker(game, GetObjectName(step.event), *step.talked, place, game.stage[thingOf(step, lastWord(place))], at);
  if (step.filmed) makeVideo(game, step.filmed->video);
  if (step.recalled) makeFlashback(game, *step.recalled);
}

}  // namespace

void makeSteps(Game& game, const std::string& place, const std::vector<Step>& steps, Spots spots) {
  const std::map<const Step*, Point> places = layOut(game, place, steps, spots);
  for (const Step& step : steps) makeThing(game, place, step, places.at(&step));
  for (const Step& step : steps) makeSurroundings(game, place, step, places.at(&step));
}

void makeChanges(Game& game, const std::string& place, const Effects& effects, Point at) {
  for (const Effect& effect : effects) {
    const std::string prefix = GetObjectPrefix(effect.object);
    if (prefix == "vid" && effect.verb == Effect::Verb::Loop)
      makeObject(game, effect.object, place, at, "none");  // smoke, birds
    else if (effect.verb == Effect::Verb::Stand || effect.verb == Effect::Verb::Loop)
      makePlayed(game, place, effect.object, effect.other, at);
    if (word(effect.object, 1) != lastWord(place)) continue;
    if (prefix == "inv") makeMark(game, effect.object);
    const bool shadow = has(StringDivide(effect.object), "sh");
    if (prefix != "spr" || shadow) continue;
    Object& object = makeObject(game, effect.object, place, {at.x + kThing / 3, at.y + kThing / 3}, "decor");
    if (object.depth == 0) object.depth = 2;
  }
}

}  // namespace game
