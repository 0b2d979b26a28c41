#include "game/rules/progress.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/buttons/objective_button.h"
#include "game/services/plus_markers.h"
#include "game/services/sounds.h"

namespace game {

ProgressStore& Progress::store() const { return game_.player.record.progress[game_.level.type]; }

ProgressEntry* Progress::find(const std::string& event) const {
  auto& events = store().events;
  const auto found = events.find(event);
  return found == events.end() ? nullptr : &found->second;
}

ProgressEntry* Progress::known(const std::string& event) const {
  ProgressEntry* entry = find(event);
  if (!entry) game_.platform.log.line("ERROR! You try to check unexist progress " + event + " in " + game_.level.type);
  return entry;
}

void Progress::SetEventDone(const std::string& event) {
  ProgressEntry* entry = known(event);
  if (!entry) return;
  entry->done = 1;
  if (game_.platform.config.onDevice()) {
    const std::string kind = GetObjectPrefix(event);
    constexpr int opened = 13, taken = 16;
    if (kind == "opn" || kind == "get")
      game_.platform.device.analytics(kind == "opn" ? opened : taken, GetObjectName(event));
  }
  const Action refresh = [this] { game_.plusMarkers->CheckInvPlus(); };
  game_.events->AddSubscriber(event, refresh);
  game_.events->AddSubscriber(event + "_end", refresh);
  game_.ui.objective->Update_FromSetEventDone(event);
  game_.sounds->SoundBackTheme();
}

bool Progress::IsEventDone(const std::string& event) const {
  const ProgressEntry* entry = known(event);
  return entry && entry->done == 1;
}

void Progress::SetEventStart(const std::string& event) {
  if (ProgressEntry* entry = known(event)) entry->start = 1;
}

bool Progress::IsEventStart(const std::string& event) const {
  const ProgressEntry* entry = find(event);
  return entry && entry->start > 0;
}

std::size_t Progress::met(const Names& names) const {
  return static_cast<std::size_t>(
      std::count_if(names.begin(), names.end(), [this](const std::string& name) { return isMet(name); }));
}

bool Progress::isMet(const std::string& name) const {
  if (const ProgressEntry* entry = find(name)) return entry->done == 1;
  const Achievements& achievements = game_.player.record.achievements;
  const auto collected = [&](std::string_view kind, const std::vector<bool>& pieces) {
    const auto number = name.starts_with(kind) ? NumberFromString(name) : std::nullopt;
    return number && *number >= 1 && static_cast<std::size_t>(*number) <= pieces.size() &&
           pieces[static_cast<std::size_t>(*number) - 1];
  };
  return collected("puzzle", achievements.puzzle) || collected("card", achievements.card);
}

}  // namespace game
