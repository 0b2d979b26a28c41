#include "game/hints/search.h"

#include <algorithm>
#include <set>

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/services/near_view.h"

namespace game {

void HintSearch::SmartHint_Init() {
  steps_.clear();
  places_.clear();
  rooms_.clear();
  entrances_.clear();
  std::set<std::string> scanned;
  const Names& story = game_.level.progress_names;
  for (std::size_t step = 0; step < story.size(); ++step) {
    const HintRecord* record = game_.hints->find(story[step]);
    if (!record && !story[step].starts_with("opn_")) continue;
    const std::string room = record ? record->room : "rm_" + GetObjectName(story[step]);
    if (record) {
      const std::string place = record->zz.value_or("");
      steps_[place.empty() ? room : place].push_back(step);
      if (place.empty()) {
        if (game_.rooms->isZoomable(room)) link(room, roomOf(room));
      } else if (isRoom(room)) {
        link(game_.zones->GetSubRoomOwner(place), room);
        link(place, room);
      }
    }
    // Gates back to where the story has been already say nothing about how a place is entered.
    if (!scanned.insert(room).second) continue;
    for (const std::string& child : game_.stage.children(room)) {
      const std::string target = gateTarget(child);
      if (!target.empty() && !scanned.contains(target)) entrances_.try_emplace(target, room);
    }
  }
}

void HintSearch::link(const std::string& place, const std::string& room) {
  if (!place.empty() && !room.empty() && rooms_.try_emplace(place, room).second) places_[room].push_back(place);
}

Names HintSearch::placesIn(const std::string& room) const {
  const auto found = places_.find(room);
  return found == places_.end() ? Names() : found->second;
}

std::string HintSearch::roomOf(const std::string& place) const {
  for (const auto* known : {&rooms_, &entrances_})
    if (const auto found = known->find(place); found != known->end()) return found->second;
  return "";
}

std::string HintSearch::gateTo(const std::string& place) const {
  const std::string around = game_.zones->GetSubRoomOwner(place), from = around.empty() ? roomOf(place) : around;
  return from.empty() ? "" : "g" + GetObjectPrefix(place) + "_" + lastWord(from) + "_" + lastWord(place);
}

bool HintSearch::isOpen(const std::string& room) const {
  return !game_.rooms->isZoomable(room) || room == game_.rooms->GetCurrentRoom() || game_.stage[gateTo(room)].input;
}

std::string HintSearch::event(std::size_t step) const { return step == kNone ? "" : game_.level.progress_names[step]; }

std::string HintSearch::SmartHint_GetNearestPrg() const {
  if (game_.nearView->isNear()) return game_.nearView->near();  // it covers the rest
  const std::string room = game_.rooms->GetCurrentRoom(), place = game_.navigation->GetCurrentPlace();
  const std::size_t here = place == room ? kNone : inPlace(place);
  return event(here == kNone ? inRoom(room) : here);
}

std::string HintSearch::next() const {
  const std::string nearest = SmartHint_GetNearestPrg();
  if (!nearest.empty()) return nearest;
  const auto leadsOn = [this](const std::string& event) {
    if (game_.progress->IsEventDone(event)) return false;
    if (const HintRecord* record = game_.hints->find(event))
      return isOpen(record->room) && (record->room == kItemScenes || game_.modules->Find(record->room));
    return event.starts_with("opn_") && game_.stage[gateTo("rm_" + GetObjectName(event))].input;
  };
  const Names& story = game_.level.progress_names;
  const auto found = std::find_if(story.begin(), story.end(), leadsOn);
  return found == story.end() ? "" : *found;
}

std::size_t HintSearch::inRoom(const std::string& room) const {
  const std::size_t own = inPlace(room);
  if (own != kNone) return own;
  std::size_t first = kNone;
  for (const std::string& place : placesIn(room))
    if (isOpen(place)) first = std::min(first, isRoom(place) ? inRoom(place) : inPlace(place));
  return first;
}

std::size_t HintSearch::inPlace(const std::string& place) const {
  const auto found = steps_.find(place);
  if (found == steps_.end()) return kNone;
  bool first = true;
  for (const std::size_t step : found->second) {
    const std::string& name = game_.level.progress_names[step];
    if (game_.progress->IsEventDone(name)) continue;
    const HintRecord& record = *game_.hints->find(name);
    const bool behindGate = record.zz && record.room != kItemScenes;
    if (first && behindGate && !game_.stage[record.zz_gate].input) return kNone;
    if (canBeDone(name, record, first)) return step;
    first = false;
  }
  return kNone;
}

bool HintSearch::canBeDone(const std::string& event, const HintRecord& record, bool first) const {
  const Stage& stage = game_.stage;
  if (record.type == "get") return stage[record.get_obj].input;
  if (record.type == "use")
    return stage[record.use_place].input && game_.ui.inventory->holds(record.inv_obj) &&
           stage[record.inv_obj].draggable;
  // A whole mini-game or scene can be played as soon as nothing in it has to come before.
  const bool open = record.type == "win" ? first : record.type == "click" && stage[record.use_place].input;
  return open || game_.progress->IsEventStart(event);
}

}  // namespace game
