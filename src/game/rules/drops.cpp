#include "game/rules/drops.h"

#include <algorithm>
#include <random>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/zones.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/aim.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/near_view.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/steps/steps.h"

namespace game {

bool Drops::ApplyCheck(const std::string& item, const std::string& place, bool inZone) const {
  if (game_.zones->moving() || inZone != game_.navigation->IsInSubRoom()) return false;
  return game_.stage[place].input && game_.platform.input.droppedOn(item, place);
}

std::string NearMiss::captionFor(const std::string& item) const {
  return caption.empty() ? "inv_" + item + "_on_" + place : caption;
}

void Drops::nearMisses(const std::vector<NearMiss>& tries) {
  for (const NearMiss& miss : tries)
    for (const std::string& item : miss.items) reactions_["inv_" + item].push_back({miss.place, miss.captionFor(item)});
}

void Drops::UseItem(const std::string& item) {
  const Object* const beside = besideTheScene(item);
  if (!beside) game_.platform.input.restHere(engine::Input::kDouble);  // one try is enough
  const bool isPutBack = beside && !isItem(beside->name);
  if (!isAnswered(item) && !isPutBack) refuse();
  // An item may move and glow while it is carried.
  game_.motion.pause(item, Channel::Sequence, true);
  game_.stage["fx_" + word(item, 1)].active = false;
}

bool Drops::isAnswered(const std::string& item) {
  for (const Aim aim : {Aim::Spot, Aim::Thing}) {
    if (use(item, aim)) return true;
    if (react(item, aim)) return true;
    if (belongsBeside(item, aim)) return true;
    if (comesEarly(item, aim)) return true;
  }
  if (use(item, Aim::Whole)) return true;
  if (comesEarly(item, Aim::Whole)) return true;
  return reactInside(
      item, [&](const std::string& gate) { return lands(item, gate, Aim::Spot) || lands(item, gate, Aim::Thing); });
}

void Drops::refuse() {
  SoundWrong();
  game_.captions->WrongApply();
}

void Drops::SoundWrong() {
  std::uniform_int_distribution<int> any(1, 3);
  game_.sounds->SoundSfx("reserved/aud_wrongapply" + std::to_string(any(game_.random)));
}

bool Drops::covered() const {
  return UseItemLock || game_.zones->opening() || game_.nearView->isNear() || !game_.notes->NoteOpened().empty();
}

const Object* Drops::besideTheScene(const std::string& item) const {
  const Object* const top = game_.stage.under(game_.platform.input.pointer(), game_.stage.find(item));
  const Object* around = top;
  while (around && around->name != game_.ui.viewer->GetCurrentName() && around->name != Stage::kInterface)
    around = around->parent;
  return around && around->name == Stage::kInterface ? top : nullptr;
}

bool Drops::lands(const std::string& item, const std::string& spot, Aim aim) const {
  const Object* const beside = besideTheScene(item);
  if (beside && beside->name == spot) return true;
  // A finger on the bar may hold the item above itself, over the lower part of the scene inside another one.
  if (covered() || (beside && !game_.ui.viewer->IsOnScreen())) return false;
  const std::string place = game_.navigation->GetCurrentPlace();
  if (game_.navigation->ObjGetOwnerZzRmMgHo(spot) != place) return false;
  const Names targets = aim == Aim::Whole   ? thingsAround(game_, spot)
                        : aim == Aim::Thing ? Names{thingAround(game_, spot)}
                                            : Names{spot};
  // The scene inside an item is small, and what is held hides the spot that it is meant for.
  const auto isUnder = [&](const std::string& target) {
    return game_.platform.input.droppedOn(item, target) ||
           (game_.ui.viewer->IsOnScreen() && game_.stage.overlap(item, target));
  };
  if (std::ranges::any_of(targets, isUnder)) return true;
  return aim == Aim::Thing && std::ranges::any_of(thingsAt(game_, place, game_.platform.input.pointer()),
                                                  [&](const auto& thing) { return isMeantBy(game_, thing, spot); });
}

Drops::Uses Drops::usesOf(const std::string& item) const {
  Uses uses;
  for (const auto& [event, record] : game_.hints->hint)
    if (record.type == "use" && record.inv_obj == item && !game_.progress->IsEventDone(event))
      uses.emplace_back(event, &record);
  return uses;
}

bool Drops::open(const HintRecord& use) {
  const std::string place = use.zz.value_or("");
  if (place == game_.navigation->GetCurrentPlace()) return false;
  if (isZone(place)) game_.navigation->GotoSubRoom(place);
  if (isMiniGame(place)) game_.navigation->GotoRoom(place);
  if (isItem(place)) game_.ui.viewer->Show(place);
  return true;
}

bool Drops::use(const std::string& item, Aim aim) {
  for (const auto& [event, record] : usesOf(item)) {
    // An item that opens may still lie there, and is taken along first.
    const std::string taking = "get_" + GetObjectName(record->zz_gate);
    const HintRecord* const lies = game_.hints->find(taking);
    if (lies && game_.stage[lies->get_obj].input && lands(item, lies->get_obj, aim))
      return game_.steps->perform(taking), true;
    if (!game_.stage[record->use_place].input) continue;
    const bool onTheWay = game_.stage[record->zz_gate].input && lands(item, record->zz_gate, aim);
    if (onTheWay && open(*record)) return true;
    if (!onTheWay && !lands(item, record->use_place, aim)) continue;
    game_.ui.caption->Forget();  // whoever does it needs no advice any more
    return game_.steps->perform(event, item), true;
  }
  return false;
}

bool Drops::answers(const std::string& place) const {
  const Object& there = game_.stage[place];
  return there.input || isSeen(there);
}

bool Drops::react(const std::string& item, Aim aim) {
  for (const auto& [place, caption] : reactions_[item])
    if (answers(place) && lands(item, place, aim)) return game_.captions->ShowBbt(caption), true;
  return false;
}

// What is said about something in a close-up makes sense only to who sees it.
bool Drops::reactInside(const std::string& item, const std::function<bool(const std::string& gate)>& isTriedOn) {
  for (const auto& [place, caption] : reactions_[item]) {
    if (!answers(place)) continue;
    const std::string around = game_.navigation->ObjGetOwnerZzRmMgHo(place);
    for (const auto& [event, record] : game_.hints->hint)
      if (record.zz == around && game_.stage[record.zz_gate].input && isTriedOn(record.zz_gate))
        return open(record), game_.captions->ShowBbt(caption), true;
  }
  return false;
}

// One of several things that are needed here, in the place of another one; unless there is a reason why it has to wait.
bool Drops::belongsBeside(const std::string& item, Aim aim) {
  const std::string here = game_.navigation->GetCurrentPlace();
  const auto isNeededHere = [&](const auto& use) {
    const auto& [event, record] = use;
    const bool hasReason = game_.platform.texts.has("bbt_early_" + GetObjectName(event));
    return game_.navigation->ObjGetOwnerZzRmMgHo(record->use_place) == here &&
           !(hasReason && lands(item, record->use_place, aim));
  };
  if (!std::ranges::any_of(usesOf(item), isNeededHere)) return false;
  return std::ranges::any_of(game_.hints->hint, [&](const auto& other) {
    const auto& [event, record] = other;
    return record.type == "use" && record.inv_obj != item && game_.stage[record.use_place].input &&
           lands(item, record.use_place, aim) && game_.captions->ShowBbtIfExist("need_" + GetObjectName(event));
  });
}

// Nobody can know what has to be done first, least of all before they have had a close look.
bool Drops::comesEarly(const std::string& item, Aim aim) {
  for (const auto& [event, record] : usesOf(item)) {
    const bool onTheWay = lands(item, record->zz_gate, aim);
    if (!onTheWay && !lands(item, record->use_place, aim)) continue;
    const bool opened = onTheWay && game_.stage[record->zz_gate].input && open(*record);
    if (!game_.captions->ShowBbtIfExist("early_" + GetObjectName(event)) && !opened &&
        !nameWhatComesFirst(game_, event))
      game_.captions->ShowBbt("too_early");
    return true;
  }
  return false;
}

}  // namespace game
