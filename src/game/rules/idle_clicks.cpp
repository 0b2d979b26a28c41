#include "game/rules/idle_clicks.h"

#include <cmath>
#include <utility>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/aim.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/captions.h"
#include "game/steps/puzzle_host.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"

namespace game {

namespace {
constexpr int kAnswers = 4;

// What is done in a close-up can't be tried from the room.
bool isTriedIn(const Game& game, const std::string& place, const HintRecord& step) {
  return (step.type == "use" || step.type == "click") && game.stage.parent(step.use_place) == place;
}

// What is taken or read there only lies on a thing, and has to be found.
bool isFound(const Step& step) { return step.kind == Step::Kind::Get || step.note || step.recalled; }

// The spot lies on the thing, or a click there moves it.
bool isPartOf(const Game& game, const std::string& spot, const std::string& thing) {
  return std::ranges::any_of(game.steps->rows(), [&](const auto& told) {
    const Step& step = told.second.step;
    const bool isTried = (step.kind == Step::Kind::Use || step.kind == Step::Kind::Click) && !isFound(step);
    const auto moves = [&](const Step::Play& part) { return part.moves() && part.object == thing; };
    return isTried && step.thing == spot &&
           (has(thingsAround(game, spot), thing) || std::ranges::any_of(step.played, moves));
  });
}
}  // namespace

IdleClicks::IdleClicks(Game& game)
    : game_(game),
      missed_(game.bus.on(engine::message::kMissed, [this](const Value&) { click(game_.platform.input.pointer()); })) {}

void IdleClicks::click(Point at) {
  // Beside the picture there is nothing to be seen, and no lock either.
  if (!game_.stage[Stage::kRoot].clip->contains(at)) return;
  const std::string place = game_.navigation->GetCurrentPlace();
  const bool isStory = !game_.steps->rows().empty() && !game_.level.guests.contains(place);
  if (!isStory || isHiddenObjectScene(place) || isSolving(place, at)) return;
  // Nothing moves in a mini-game that still lacks something, and its gap says so.
  if (isMiniGame(place))
    return void(press(place, at, [](const std::string& spot) { return spot.starts_with("gfx_"); }));
  const Names things = thingsAt(game_, place, at);
  std::string waiting;
  for (const std::string& thing : things) {
    const Means isMeant = [&](const std::string& spot) { return isMeantBy(game_, thing, spot); };
    if (press(place, at, isMeant)) return;
    const std::string step = coming(place, isMeant);
    const HintRecord* const record = game_.hints->find(step);
    if (record && isTriedIn(game_, place, *record) && game_.captions->ShowBbtIfExist("early_" + GetObjectName(step)))
      return;
    if (waiting.empty() && game_.captions->ShowBbtIfExist("look_" + GetObjectName(thing))) return;
    if (waiting.empty()) waiting = step;
  }
  if (things.empty()) return;
  const std::string& thing = things.front();
  if (waiting.empty())
    waiting = coming(place, [&](const std::string& spot) { return has(thingsAround(game_, spot), thing); });
  if (!waiting.empty() && nameWhatComesFirst(game_, waiting)) return;
  if (press(place, at, [&](const std::string& spot) { return isPartOf(game_, spot, thing); })) return;
  // Whoever clicks the same thing again only puts the thought away.
  const bool again = std::exchange(asked_, thing) == thing;
  if (again && game_.ui.caption->IsSpeaking()) return;
  if (isSomethingOn(things, place)) game_.captions->ShowBbt("helpful");
  else if (!waiting.empty() && isInPlay(game_, place)) return;  // what comes first is just being solved
  else if (!waiting.empty()) game_.captions->ShowBbt("later");
  else game_.captions->ShowBbt("useless", kAnswers, true);
}

// Wrong tries are a part of that. What lies over the place besides is no business of the story's.
bool IdleClicks::isSolving(const std::string& place, Point at) const {
  if (!game_.puzzles->current_mg.empty()) return true;
  const Object* over = game_.stage.under(at);
  if (!over || over->name == place) return false;
  return isInPlay(game_, place) || game_.navigation->ObjGetOwnerZzRmMgHo(over->name) != place;
}

// The nearest spot that answers. What lies on a thing to be taken has to be found.
bool IdleClicks::press(const std::string& place, Point at, const Means& isMeant) const {
  std::string nearest;
  double least = 0;
  for (const std::string& spot : game_.stage.children(place)) {
    const Object& object = game_.stage[spot];
    const bool isSpot = spot.starts_with("g") || spot.starts_with("obj_");
    if (!isSpot || !object.input || !object.onPress || !isMeant(spot)) continue;
    const Point there = game_.stage.toField(spot);
    const double away = std::hypot(there.x - at.x, there.y - at.y);
    if (!nearest.empty() && away >= least) continue;
    nearest = spot;
    least = away;
  }
  if (nearest.empty()) return false;
  game_.stage[nearest].onPress({nearest, at});
  return true;
}

bool IdleClicks::isSomethingOn(const Names& things, const std::string& place) const {
  return std::ranges::any_of(game_.steps->rows(), [&](const auto& told) {
    const Step& step = told.second.step;
    if (!isFound(step) || game_.stage.parent(step.thing) != place) return false;
    const auto bears = [&](const std::string& thing) { return game_.stage.overlap(thing, step.thing); };
    return game_.stage[step.thing].input && std::ranges::any_of(things, bears);
  });
}

std::string IdleClicks::coming(const std::string& place, const Means& isMeant) const {
  std::string other;
  for (const std::string& event : game_.level.progress_names) {
    const HintRecord* const record = game_.hints->find(event);
    if (!record || record->type.empty() || game_.progress->IsEventDone(event)) continue;
    const std::string& own = record->type == "get" ? record->get_obj : record->use_place;
    const std::string& spot = game_.stage.parent(own) == place ? own : record->zz_gate;
    if (game_.stage.parent(spot) != place || game_.stage[spot].input || !isMeant(spot)) continue;
    if (isTriedIn(game_, place, *record) && game_.platform.texts.has("bbt_early_" + GetObjectName(event))) return event;
    if (other.empty()) other = event;
  }
  return other;
}

}  // namespace game
