#include "game/rules/aim.h"

#include <algorithm>
#include <array>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/steps/steps.h"

namespace game {

namespace {

constexpr const char* kShadow = "things/shadow_on_the_ground";
constexpr double kWide = 640;  // as a close-up; what is wider hangs in the air, as a fog does

// What a room shows of a close-up lies on the thing that leads there: "bat" for spr_castle_zz_bat_eye, else nothing.
std::string closeUpShownBy(const std::string& thing) {
  constexpr std::string_view kMark = "_zz_";
  const std::size_t mark = thing.find(kMark);
  return mark == std::string::npos ? "" : word(std::string_view(thing).substr(mark + kMark.size()), 0);
}

// An object, or what can be done from then on.
bool changes(const Step& step, const std::string& thing) {
  return std::ranges::any_of(std::array{&step.begins, &step.ends, &step.enables}, [&](const Effects* effects) {
    return std::ranges::count(*effects, thing, &Effect::object) > 0;
  });
}

}  // namespace

bool isSeen(const Object& object) {
  const std::string kind = GetObjectPrefix(object.name);
  return (kind == "spr" || kind == "anm" || kind == "vid") && object.visible && object.opacity > 0 &&
         object.look != "none" && object.drawing != "nothing" && object.picture != kShadow &&
         !object.picture.starts_with("places/");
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
  const Names things = thingsAt(game, game.stage.parent(spot), game.stage.toField(spot, middle));
  // What stands before a fog is no part of it.
  Names around;
  std::ranges::copy_if(things, std::back_inserter(around), [&](const std::string& thing) {
    return thing == things.front() || game.stage[thing].width <= kWide;
  });
  return around;
}

std::string thingAround(const Game& game, const std::string& spot) {
  const Names things = thingsAround(game, spot);
  const auto whole = std::ranges::find_if(things, &std::string::empty, closeUpShownBy);
  return whole != things.end() ? *whole : things.empty() ? spot : things.front();
}

// In the room, a close-up is also what can be seen of it there: whatever its steps change, and what is named after it.
bool isMeantBy(const Game& game, const std::string& thing, const std::string& spot) {
  if (thingAround(game, spot) == thing) return true;
  if (GetObjectPrefix(spot) != "gzz") return false;
  const std::string closeUp = closeUpShownBy(thing);
  if (!closeUp.empty() && lastWord(spot).starts_with(closeUp)) return true;
  return std::ranges::any_of(game.steps->rows(), [&](const auto& told) {
    const auto& [place, step] = told.second;
    return place.gate == spot && changes(step, thing);
  });
}

bool nameWhatComesFirst(const Game& game, const std::string& step) {
  const std::string here = game.navigation->GetCurrentPlace();
  const bool isNamed = std::ranges::any_of(game.hints->hint, [&](const auto& other) {
    const auto& [event, record] = other;
    const std::string& spot = record.use_place.empty() ? record.zz_gate : record.use_place;
    return !record.type.empty() && record.type != "get" && record.room == here && game.stage[spot].input &&
           !game.progress->IsEventDone(event) && game.captions->ShowBbtIfExist("first_" + GetObjectName(event));
  });
  if (isNamed) return true;
  const bool isInTheWay = std::ranges::any_of(game.steps->rows(), [&](const auto& other) {
    const Step& taking = other.second.step;
    return taking.kind == Step::Kind::Get && changes(taking, step) && game.stage[taking.thing].input &&
           game.navigation->ObjGetOwnerZzRmMgHo(taking.thing) == here;
  });
  if (isInTheWay) game.captions->ShowBbt("take_first");
  return isInTheWay;
}

}  // namespace game
