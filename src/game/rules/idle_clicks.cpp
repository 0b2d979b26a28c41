#include "game/rules/idle_clicks.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/aim.h"
#include "game/services/captions.h"

namespace game {

namespace {
constexpr int kAnswers = 4;
}

IdleClicks::IdleClicks(Game& game)
    : game_(game), missed_(game.bus.on(engine::message::kMissed, [this](const Value&) {
        click(game_.platform.input.pointer());
      })) {}

void IdleClicks::click(Point at) {
  const std::string place = game_.navigation->GetCurrentPlace(), thing = thingAt(game_, place, at);
  if (thing.empty() || isHiddenObjectScene(place) || isMiniGame(place)) return;
  const std::string spot = spotOn(thing, place, at);
  if (!spot.empty()) return game_.stage[spot].onPress({spot, at});
  // Whoever clicks a thought away hasn't asked for the next one.
  if (!game_.ui.caption->IsSpeaking()) game_.captions->ShowBbt("useless", kAnswers, true);
}

// The nearest one that answers. What lies on a thing to be taken has to be found.
std::string IdleClicks::spotOn(const std::string& thing, const std::string& place, Point at) const {
  std::string nearest;
  double least = 0;
  for (const std::string& spot : game_.stage.children(place)) {
    const Object& object = game_.stage[spot];
    const std::string kind = GetObjectPrefix(spot);
    if ((kind != "gfx" && kind != "gzz" && kind != "obj") || !object.input || !object.onPress) continue;
    if (thingAround(game_, spot) != thing) continue;
    const Point there = game_.stage.toField(spot);
    const double away = std::hypot(there.x - at.x, there.y - at.y);
    if (!nearest.empty() && away >= least) continue;
    nearest = spot;
    least = away;
  }
  return nearest;
}

}  // namespace game
