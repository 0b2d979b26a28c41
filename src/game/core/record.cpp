#include "game/core/record.h"

#include <algorithm>

namespace game {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Find, task, item, object)

// There are hundreds of steps, and each tells only what isn't as it was before the game.
constexpr auto kEntry = [](const auto& part) {
  part("done", &ProgressEntry::done);
  part("start", &ProgressEntry::start);
  part("skiptimer", &ProgressEntry::skiptimer);
  part("found", &ProgressEntry::found);
  part("unmark", &ProgressEntry::unmark);
  part("state", &ProgressEntry::state);
};
const ProgressEntry kUntouched;
void to_json(Value& value, const ProgressEntry& entry) {
  value = Value::object();
  kEntry([&](const char* name, auto part) {
    if (entry.*part != kUntouched.*part) value[name] = entry.*part;
  });
}
void from_json(const Value& value, ProgressEntry& entry) {
  kEntry([&](const char* name, auto part) { entry.*part = value.value(name, kUntouched.*part); });
}

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(ProgressCommon, gamestart, gamewin, chapter, currentroom,
                                                currentmaproom, hinttimer, more)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(ProgressStore, common, events)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CustomMode, skip, hint, cursor, plus_inv, sparkle_area, tutorial, tasks,
                                                text, hint_value, skip_value)

// What has been won is kept in many small lists. A damaged one counts as not there, and costs nobody the others, or the
// whole record.
template <class T>
void readPart(const Value& parts, const char* name, T& into) {
  try {
    into = parts.at(name).get<T>();
  } catch (const Value::exception&) {
  }
}

constexpr auto kAchievements = [](auto& kept, const auto& part) {
  part("counter", kept.counter);
  part("counter_std", kept.counter_std);
  part("counter_ext", kept.counter_ext);
  part("flag", kept.flag);
  part("done", kept.done);
  part("data", kept.data);
  part("miniature", kept.miniature);
  part("morphtrash", kept.morphtrash);
  part("card", kept.card);
  part("puzzle", kept.puzzle);
  part("puzzle_done", kept.puzzle_done);
  part("puzzle_screen", kept.puzzle_screen);
  part("done_puzzle_screen", kept.done_puzzle_screen);
};
void to_json(Value& value, const Achievements& kept) {
  kAchievements(kept, [&](const char* name, const auto& part) { value[name] = part; });
}
void from_json(const Value& value, Achievements& kept) {
  kAchievements(kept, [&](const char* name, auto& part) { readPart(value, name, part); });
  constexpr int most = 100;  // more than there are places
  for (auto* counts : {&kept.counter, &kept.counter_std, &kept.counter_ext})
    for (auto& [award, count] : *counts) count = std::clamp(count, 0, most);
}

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(ProfileRecord, project, gamemode, gamemode_custom, inventory_autohide,
                                                currentprogress, progress, bonusunlock, task_current, achievements, bbt,
                                                wrongapply, strategy_guide_page, is_scr, bot)

Value toValue(const ProfileRecord& record) { return record; }

bool fromValue(const Value& value, ProfileRecord& record) {
  ProfileRecord read;
  try {
    if (!value.contains("progress")) return false;
    read = value.get<ProfileRecord>();
  } catch (const Value::exception&) {
    return false;
  }
  // Names that lead to a level are ours, whatever the file says.
  const auto known = [&](const ProgressType& type) { return read.currentprogress == type.name; };
  if (std::none_of(kProgressTypes.begin(), kProgressTypes.end(), known)) read.currentprogress = "std";
  for (const ProgressType& type : kProgressTypes) read.progress[type.name].common.chapter = type.level;
  for (auto& [type, store] : read.progress) {
    store.common.hinttimer = std::clamp(store.common.hinttimer, 0.0, 1.0);
    for (auto& [event, entry] : store.events) {
      entry.done = entry.done == 1;
      entry.start = entry.start > 0;
      entry.skiptimer = std::clamp(entry.skiptimer, 0.0, 1.0);
    }
  }
  if (read.gamemode < GameMode::Casual || read.gamemode > GameMode::Custom) read.gamemode = GameMode::Casual;
  const Achievements whole;
  Achievements& kept = read.achievements;
  if (!kept.data.is_object()) kept.data = whole.data;
  for (const auto list :
       {&Achievements::miniature, &Achievements::morphtrash, &Achievements::card, &Achievements::puzzle,
        &Achievements::puzzle_done, &Achievements::puzzle_screen, &Achievements::done_puzzle_screen})
    (kept.*list).resize(std::max((kept.*list).size(), (whole.*list).size()));
  record = std::move(read);
  return true;
}

}  // namespace game
