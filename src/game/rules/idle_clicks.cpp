#include "game/rules/idle_clicks.h"

#include <algorithm>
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
}

IdleClicks::IdleClicks(Game& game)
    : game_(game),
      missed_(game.bus.on(engine::message::kMissed, [this](const Value&) { click(game_.platform.input.pointer()); })) {}

void IdleClicks::click(Point at) {
  const std::string place = game_.navigation->GetCurrentPlace();
  const bool isStory = !game_.steps->rows().empty() && !game_.level.guests.contains(place);
  if (!isStory || isHiddenObjectScene(place) || isMiniGame(place) || isSolving(place, at)) return;
  const Names things = thingsAt(game_, place, at);
  bool waits = false;
  for (const std::string& thing : things) {
    const std::string spot = spotOn(thing, place, at);
    if (!spot.empty()) return game_.stage[spot].onPress({spot, at});
    const std::string step = comingOn(thing, place);
    const HintRecord* const use = game_.hints->find(step);
    const bool isTriedHere = use && use->type == "use" && game_.stage.parent(use->use_place) == place;
    if (isTriedHere && game_.captions->ShowBbtIfExist("early_" + GetObjectName(step))) return;
    if (!waits && game_.captions->ShowBbtIfExist("look_" + GetObjectName(thing))) return;
    waits = waits || !step.empty();
  }
  if (waits && nameWhatComesFirst(game_)) return;
  // Whoever clicks a thought away hasn't asked for the next one.
  if (things.empty() || game_.ui.caption->IsSpeaking()) return;
  if (waits) game_.captions->ShowBbt("later");
  else game_.captions->ShowBbt("useless", kAnswers, true);
}

// Wrong tries are a part of that. What lies over the place besides is no business of the story's.
bool IdleClicks::isSolving(const std::string& place, Point at) const {
  if (!game_.puzzles->current_mg.empty()) return true;
  const Object* over = game_.stage.under(at);
  if (!over || over->name == place) return false;
  const std::string module = isItem(place) ? game_.level.inventory() : game_.navigation->GetCurrentRoom();
  const auto* const host = dynamic_cast<const PuzzleHost*>(game_.modules->Find(module));
  const Puzzle* const puzzle = host ? host->puzzleIn(place) : nullptr;
  return (puzzle && puzzle->inPlay()) || game_.navigation->ObjGetOwnerZzRmMgHo(over->name) != place;
}

// The nearest one that answers. What lies on a thing to be taken has to be found.
std::string IdleClicks::spotOn(const std::string& thing, const std::string& place, Point at) const {
  std::string nearest;
  double least = 0;
  for (const std::string& spot : game_.stage.children(place)) {
    const Object& object = game_.stage[spot];
    const bool isSpot = spot.starts_with("g") || spot.starts_with("obj_");
    if (!isSpot || !object.input || !object.onPress || !belongs(thing, spot)) continue;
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
  for (const auto& [event, record] : game_.hints->hint) {
    if (record.type.empty() || game_.progress->IsEventDone(event)) continue;
    const std::string& own = record.type == "get" ? record.get_obj : record.use_place;
    const std::string& spot = game_.stage.parent(own) == place ? own : record.zz_gate;
    if (game_.stage.parent(spot) != place || game_.stage[spot].input || !belongs(thing, spot)) continue;
    if (record.type == "use" && spot == own) return event;
    if (other.empty()) other = event;
  }
  return other;
}

// In the room, a close-up is also what can be seen of it there: spr_docks_pepper, or spr_castle_zz_bat_eye.
bool IdleClicks::belongs(const std::string& thing, const std::string& spot) const {
  if (thingAround(game_, spot) == thing) return true;
  if (GetObjectPrefix(spot) != "gzz") return false;
  const std::string closeUp = closeUpShownBy(thing);
  if (!closeUp.empty() && lastWord(spot).starts_with(closeUp)) return true;
  const HintRecord* taken = game_.hints->find("get_" + word(thing, 2));
  return taken && taken->zz_gate == spot;
}

}  // namespace game
