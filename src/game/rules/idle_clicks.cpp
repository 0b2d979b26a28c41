#include "game/rules/idle_clicks.h"

#include <cmath>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/aim.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/captions.h"
#include "game/steps/puzzle.h"
#include "game/steps/puzzle_host.h"
#include "game/steps/steps.h"

namespace game {

namespace {
constexpr int kAnswers = 4;

// What is done in a close-up can't be tried from the room.
bool isTriedIn(const Game& game, const std::string& place, const HintRecord& step) {
  return (step.type == "use" || step.type == "click") && game.stage.parent(step.use_place) == place;
}
}  // namespace

IdleClicks::IdleClicks(Game& game)
    : game_(game),
      missed_(game.bus.on(engine::message::kMissed, [this](const Value&) { click(game_.platform.input.pointer()); })) {}

void IdleClicks::click(Point at) {
  const std::string place = game_.navigation->GetCurrentPlace();
  const bool isStory = !game_.steps->rows().empty() && !game_.level.guests.contains(place);
  if (!isStory || isHiddenObjectScene(place) || isMiniGame(place) || isSolving(place, at)) return;
  const Names things = thingsAt(game_, place, at);
  std::string waiting;
  for (const std::string& thing : things) {
    const std::string spot = spotOn(thing, place, at);
    if (!spot.empty()) return game_.stage[spot].onPress({spot, at});
    const std::string step = comingOn(thing, place);
    const HintRecord* const coming = game_.hints->find(step);
    if (coming && isTriedIn(game_, place, *coming) && game_.captions->ShowBbtIfExist("early_" + GetObjectName(step)))
      return;
    if (waiting.empty() && game_.captions->ShowBbtIfExist("look_" + GetObjectName(thing))) return;
    if (waiting.empty()) waiting = step;
  }
  if (!waiting.empty() && nameWhatComesFirst(game_, waiting)) return;
  // Whoever clicks a thought away hasn't asked for the next one.
  if (things.empty() || game_.ui.caption->IsSpeaking()) return;
  if (!waiting.empty()) game_.captions->ShowBbt("later");
  else game_.captions->ShowBbt("useless", kAnswers, true);
}

// Wrong tries are a part of that. What lies over the place besides is no business of the story's.
bool IdleClicks::isSolving(const std::string& place, Point at) const {
  if (!game_.puzzles->current_mg.empty()) return true;
  const Object* over = game_.stage.under(at);
  if (!over || over->name == place) return false;
  const Puzzle* const puzzle = puzzleIn(game_, place);
  return (puzzle && puzzle->inPlay()) || game_.navigation->ObjGetOwnerZzRmMgHo(over->name) != place;
}

// The nearest one that answers. What lies on a thing to be taken has to be found.
std::string IdleClicks::spotOn(const std::string& thing, const std::string& place, Point at) const {
  std::string nearest;
  double least = 0;
  for (const std::string& spot : game_.stage.children(place)) {
    const Object& object = game_.stage[spot];
    const bool isSpot = spot.starts_with("g") || spot.starts_with("obj_");
    if (!isSpot || !object.input || !object.onPress || !isMeantBy(game_, thing, spot)) continue;
    const Point there = game_.stage.toField(spot);
    const double away = std::hypot(there.x - at.x, there.y - at.y);
    if (!nearest.empty() && away >= least) continue;
    nearest = spot;
    least = away;
  }
  return nearest;
}

std::string IdleClicks::comingOn(const std::string& thing, const std::string& place) const {
  std::string other;
  for (const std::string& event : game_.level.progress_names) {
    const HintRecord* const record = game_.hints->find(event);
    if (!record || record->type.empty() || game_.progress->IsEventDone(event)) continue;
    const std::string& own = record->type == "get" ? record->get_obj : record->use_place;
    const std::string& spot = game_.stage.parent(own) == place ? own : record->zz_gate;
    if (game_.stage.parent(spot) != place || game_.stage[spot].input || !isMeantBy(game_, thing, spot)) continue;
    if (isTriedIn(game_, place, *record) && game_.platform.texts.has("bbt_early_" + GetObjectName(event))) return event;
    if (other.empty()) other = event;
  }
  return other;
}

}  // namespace game
