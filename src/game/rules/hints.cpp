#include "game/rules/hints.h"

#include "game/core/game.h"
#include "game/rules/progress.h"
#include "game/services/notes.h"

namespace game {

const HintRecord* Hints::find(const std::string& event) const {
  const auto found = hint.find(event);
  return found == hint.end() ? nullptr : &found->second;
}

bool Hints::ZzCompleteCheck(const std::string& event) {
  const HintRecord* record = find(event);
  if (!record || !record->zz) {
    game_.platform.log.line("ERROR: " + event + " happens in no place that could be complete");
    return false;
  }
  if (game_.notes->holds(*record->zz) > 0) return false;
  const auto [steps, first] = steps_.try_emplace(*record->zz);
  if (first)
    for (const auto& [name, other] : hint)
      if (other.zz == record->zz) steps->second.push_back(name);
  if (!game_.progress->CheckRequirements(steps->second)) return false;
  steps->second.clear();
  return true;
}

bool Hints::ZzCompleteCheck(const std::string& place, const std::string& type, bool others) const {
  if (game_.notes->holds(place) > 0) return false;
  Names steps;
  for (const auto& [name, record] : hint)
    if (record.zz == place && (record.type == type) != others) steps.push_back(name);
  return game_.progress->CheckRequirements(steps);
}

}  // namespace game
