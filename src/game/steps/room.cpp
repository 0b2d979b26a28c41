#include "game/steps/room.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/steps/objects/place_objects.h"
#include "game/steps/puzzle.h"

namespace game {

Room::Room(Game& game, RoomRows rows) : PuzzleHost(game, "rm_" + rows.name), rows(std::move(rows)) {}

void Room::Tell() {
  // Close-ups share their names across the game, and the first one keeps it.
  std::erase_if(rows.zones, [this](const ZoneRows& zone) {
    const std::string name = "zz_" + zone.name;
    const bool taken = game.stage.exists(name);
    if (taken) game.platform.log.line("ERROR: there are two " + name);
    else game.stage.create(Kind::Group, name);
    return taken;
  });
  std::vector<Step> steps = rows.steps;
  for (Step& step : steps) {
    step.byItself = std::ranges::count(rows.arrivals, step.event, &Arrival::step) > 0;
    if (!step.filmed || !isOpening(step.event)) continue;
    step.afterCheck = [this, own = step.afterCheck] {
      if (own) own();
      greet();
    };
  }
  tell({name, {}, "", name}, std::move(steps), {});
  for (const ZoneRows& zone : rows.zones)
    tell({name, "zz_" + zone.name, "gzz_" + rows.name + "_" + zone.name, name}, zone.steps, zone.puzzle);
  for (const Consequence& consequence : rows.consequences) game.steps->Define(name, consequence);
  // Who is elsewhere then can be shown the way.
  for (const Arrival& arrival : rows.arrivals)
    if (!arrival.after.empty() && std::ranges::count(rows.steps, arrival.step, &Step::event) > 0)
      game.steps->Define(name, {arrival.after, {frees(arrival.step)}, true});
}

void Room::MakeObjects() { makeObjects(game, rows); }

void Room::Init() {
  for (const ZoneRows& zone : rows.zones) {
    ZoneSteps opens = zone.opens;
    if (zone.puzzle.what) {
      opens.PreOpen = [this, &zone] {
        play(zone.puzzle);
        if (zone.opens.PreOpen) zone.opens.PreOpen();
      };
      opens.Close = [&zone] {
        zone.puzzle.what->leave();
        if (zone.opens.Close) zone.opens.Close();
      };
    }
    if (!zone.arrival.empty())
      opens.Open = [this, &zone] {
        if (zone.opens.Open) zone.opens.Open();
        if (!isDone(zone.arrival)) game.steps->perform(zone.arrival);
      };
    game.zones->Define("zz_" + zone.name, opens);
    for (const Note& note : zone.notes) game.notes->NoteInit(note);
  }
  for (const Note& note : rows.notes) game.notes->NoteInit(note);
  // Who still has to come here can be shown the way.
  for (const Arrival& arrival : rows.arrivals)
    if (arrival.after.empty() && game.steps->find(arrival.step)) apply(game, {frees(arrival.step)});
  for (const BackgroundVideo& video : rows.videos) game.videos->VidStaticInit(video);
  for (const Ambience& sound : rows.sounds) game.sounds->SoundEnvInit(sound);
  game.drops->nearMisses(rows.nearMisses);
  for (const Thought& thought : rows.thoughts) {
    Object& thing = game.stage[thought.about];
    thing.onPress = [this, &thought] { game.captions->ShowBbt(thought.caption); };
    game.cursors->showOver(thing, CURSOR_USE);
  }
}

bool Room::isOpening(const std::string& event) const {
  return std::ranges::any_of(rows.arrivals,
                             [&](const Arrival& arrival) { return arrival.after.empty() && arrival.step == event; });
}

const Step* Room::opening() const {
  const auto found = std::ranges::find_if(
      rows.steps, [this](const Step& step) { return isOpening(step.event) && !isDone(step.event); });
  return found == rows.steps.end() ? nullptr : &*found;
}

bool Room::isDark() const { return opening() && opening()->filmed; }

bool Room::isDone(const std::string& event) const { return game.progress->IsEventDone(event); }

void Room::greet() {
  if (!rows.theme.empty()) game.sounds->SoundTheme(rows.theme);
}

void Room::PreOpen() {
  if (!rows.ambience.empty()) game.sounds->SoundEnv(rows.ambience);
  if (isDark()) game.cutScenes->Darken(name);
}

void Room::Open() {
  const std::string first = "opn_" + rows.name;
  if (isDone(first)) {
    OpenAgain();
    if (opening() && !isDark()) greet();  // who left in the middle of a talk hears all of it again
  } else {
    game.events->Happen(first);
    game.captions->ShowBbtOpn(name);
    if (!isDark()) greet();
  }
  arrive();
}

void Room::arrive() {
  if (game.ui.character->isOpen()) return;  // who has read the credits meanwhile comes back to the talk
  for (const Arrival& arrival : rows.arrivals) {
    if (isDone(arrival.step) || !game.progress->CheckRequirements(arrival.after)) continue;
    if (game.steps->find(arrival.step)) return game.steps->perform(arrival.step);
    game.events->Happen(arrival.step);
  }
}

std::string Room::openPlace() const { return game.navigation->GetCurrentSubRoom(); }

Puzzle* Room::puzzleIn(const std::string& place) const {
  for (const ZoneRows& zone : rows.zones)
    if ("zz_" + zone.name == place) return zone.puzzle.what.get();
  return nullptr;
}

}  // namespace game
