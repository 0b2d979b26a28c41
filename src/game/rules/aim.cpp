#include "game/rules/aim.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"

namespace game {

namespace {

constexpr const char* kShadow = "things/shadow_on_the_ground";

}  // namespace

std::string closeUpShownBy(const std::string& thing) {
  constexpr std::string_view kMark = "_zz_";
  const std::size_t mark = thing.find(kMark);
  return mark == std::string::npos ? "" : word(std::string_view(thing).substr(mark + kMark.size()), 0);
}

bool isSeen(const Object& object) {
  const std::string kind = GetObjectPrefix(object.name);
  return (kind == "spr" || kind == "anm" || kind == "vid") && object.visible && object.opacity > 0 &&
         object.look != "none" && object.picture != kShadow && !object.picture.starts_with("places/");
}

Names thingsAt(const Game& game, const std::string& place, Point onField) {
  Names things;
  const auto& inside = engine::Stage::ordered(game.stage[place]);
  for (auto object = inside.rbegin(); object != inside.rend(); ++object) {
    if (!(*object)->visible || (*object)->opacity == 0) continue;
    if (isSeen(**object) && game.stage.covers((*object)->name, onField)) things.push_back((*object)->name);
    const Names parts = thingsAt(game, (*object)->name, onField);
    things.insert(things.end(), parts.begin(), parts.end());
  }
  return things;
}

Names thingsAround(const Game& game, const std::string& spot) {
  const Rect area = game.stage.area(game.stage[spot]);
  const Point middle{area.left + area.width / 2, area.top + area.height / 2};
  return thingsAt(game, game.stage.parent(spot), game.stage.toField(spot, middle));
}

std::string thingAround(const Game& game, const std::string& spot) {
  const Names things = thingsAround(game, spot);
  const auto whole = std::ranges::find_if(things, &std::string::empty, closeUpShownBy);
  return whole != things.end() ? *whole : things.empty() ? spot : things.front();
}

bool nameWhatComesFirst(const Game& game) {
  const std::string here = game.navigation->GetCurrentPlace();
  return std::ranges::any_of(game.hints->hint, [&](const auto& step) {
    const auto& [event, record] = step;
    const std::string& spot = record.use_place.empty() ? record.zz_gate : record.use_place;
    return record.room == here && game.stage[spot].input && !game.progress->IsEventDone(event) &&
           game.captions->ShowBbtIfExist("first_" + GetObjectName(event));
  });
}

}  // namespace game
