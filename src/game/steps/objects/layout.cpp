#include "game/steps/objects/layout.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/core/names.h"

namespace game {

Spots::Spots(const Rect& area, std::size_t count) : area_(area) {
  const double all = std::max(1.0, static_cast<double>(count));
  columns_ = std::min(all, std::ceil(std::sqrt(all * area.width / std::max(area.height, 1.0))));
  rows_ = std::ceil(all / columns_);
}

Point Spots::next() {
  const double column = std::fmod(taken_, columns_), row = std::floor(taken_ / columns_);
  ++taken_;
  return {area_.left + area_.width * (column + 0.5) / columns_, area_.top + area_.height * (row + 0.5) / rows_};
}

namespace {

// The step that another one follows at the same picture. Of two that become possible at once, only the first does.
const Step* before(const std::string& place, const Step& step, const std::vector<Step>& steps) {
  if (subjectOf(step).empty()) return nullptr;
  const auto isNext = [&](const Step& other) {
    const auto next = std::ranges::find_if(steps, [&](const Step& later) {
      return &later != &other && subjectOf(later) == subjectOf(other) &&
             std::ranges::any_of(other.enables, [&](const Effect& effect) {
               return effect.object == later.event || effect.object == thingOf(later, lastWord(place));
             });
    });
    return next != steps.end() && &*next == &step;
  };
  const auto first = std::ranges::find_if(steps, isNext);
  return first == steps.end() ? nullptr : &*first;
}

// What is done to the thing that fills a close-up is done in its middle, if nothing else lies there.
void toMiddle(const Game& game, const std::string& place, std::map<const Step*, Point>& places) {
  const Object& back = game.stage["back " + place];
  for (auto& [step, at] : places) {
    const auto near = [&, step = step](const auto& other) {
      return other.first != step && std::hypot(other.second.x - back.x, other.second.y - back.y) < 1.3 * kThing;
    };
    if (fillsPlace(game, place, subjectOf(*step)) && std::ranges::none_of(places, near)) at = {back.x, back.y};
  }
}

}  // namespace

std::string subjectOf(const Step& step) {
  if (step.kind != Step::Kind::Use && step.kind != Step::Kind::Click) return "";
  if (step.talked) return step.talked->figure;
  const Step::Play* const first = step.firstMove();
  return first ? first->object : "";
}

bool changesLook(const Game& game, const Step::Play& part) {
  return game.platform.drawings.has(part.object + "_" + part.sequence);
}

bool fillsPlace(const Game& game, const std::string& place, const std::string& object) {
  const Object& back = game.stage["back " + place];
  const engine::Texts& drawings = game.platform.drawings;
  return back.look == "zone" && drawings.has(object) && drawings.text(object) == back.drawing;
}

std::map<const Step*, Point> layOut(const Game& game, const std::string& place, const std::vector<Step>& steps,
                                    Spots spots) {
  const auto first = [&](const Step* step) {
    while (const Step* other = before(place, *step, steps)) step = other;
    return step;
  };
  std::map<const Step*, Point> places;
  for (const Step& step : steps)
    if (!places.contains(first(&step))) places[first(&step)] = spots.next();
  toMiddle(game, place, places);
  for (const Step& step : steps) places[&step] = places[first(&step)];
  return places;
}

Spots spotsFor(const std::string& place, const std::vector<Step>& steps, const Rect& area) {
  const auto followers = std::ranges::count_if(steps, [&](const Step& step) { return before(place, step, steps); });
  return {area, steps.size() - static_cast<std::size_t>(followers)};
}

}  // namespace game
