#include "game/core/player.h"

#include "game/core/title.h"

namespace game {

namespace {
constexpr double kSoon = 1;  // seconds
const char* const kCounted[] = {"ho_without_hint", "mg_without_skip", "ho_less_3min"};
const char* const kAwarded[] = {"ho_complete_task_3",  "ho_complete_task_5",  "ho_complete_task_10",
                                "ho_less_1min",        "ho_more_10min",       "mg_less_1min",
                                "ho_without_hint_all", "mg_without_skip_all", "morph_all",
                                "miniature_all",       "puzzle_all",          "sgm_wingame"};
}  // namespace

bool Player::ProfileSet(std::string_view profile, bool fresh) {
  // What was done last must not be lost by looking at another profile, or at the same one again.
  if (platform_.profiles.chosen()) SaveNow();
  platform_.profiles.choose(profile);
  saved_.reset();
  ProfileInit();
  const bool read = fresh || Load();
  loaded_ = true;
  if (platform_.profiles.chosen()) Save();  // not over a record that can't be opened now
  return read;
}

void Player::ProfileInit() {
  record = {};
  loaded_ = false;
  for (const char* name : kCounted)
    record.achievements.counter[name] = record.achievements.counter_std[name] = record.achievements.counter_ext[name] =
        0;
  for (const char* name : kAwarded) record.achievements.flag[name] = false;
  for (const ProgressType& type : kProgressTypes) ProgressReset(type.name);
}

void Player::ProgressReset(const std::string& type, bool gamewin) {
  ProgressStore& store = record.progress[type] = {};
  store.common.gamewin = gamewin;
  for (const ProgressType& known : kProgressTypes)
    if (known.name == type) store.common.chapter = known.level;
  record.inventory_autohide = false;
  record.task_current.erase(type);
  // The counted achievements of this chapter begin again; those of the other go on.
  if (type == "std" || type == "ext") {
    auto& counters = type == "std" ? record.achievements.counter_std : record.achievements.counter_ext;
    for (const char* name : kCounted) counters[name] = 0;
    record.achievements.data = Value::object();
  }
}

bool Player::Load() {
  using Loaded = engine::ProfileStore::Loaded;
  Value stored;
  ProfileRecord read;
  const Loaded loaded = platform_.profiles.load(stored, [&](const Value& value) { return fromValue(value, read); });
  if (loaded == Loaded::Read) record = std::move(read);
  return loaded_ = loaded != Loaded::Failed;
}

bool Player::Save() {
  if (!background) return SaveNow();
  due_ = loaded_;
  Tick(0);
  return loaded_;
}

bool Player::SaveNow() { return loaded_ && heard(write() && platform_.profiles.finish()); }

void Player::Tick(double seconds) {
  engine::ProfileStore& store = platform_.profiles;
  if (!background || !loaded_ || !store.chosen()) return;
  since_ += seconds;
  if (store.saving()) {
    const auto saved = store.saved();
    if (!saved) return;
    heard(*saved);
  }
  if (!due_ && since_ < kSoon) return;
  due_ = false;
  since_ = 0;
  if ((!saved_ || *saved_ != record) && !write()) heard(false);
}

bool Player::write() {
  record.project = {{"name", platform_.texts.text(titleOf(platform_.config))}, {"version", platform_.config.version}};
  saved_ = std::make_shared<const ProfileRecord>(record);
  return platform_.profiles.saveBeside([now = saved_] { return toValue(*now); });
}

bool Player::heard(bool saved) {
  if (saved) return true;
  saved_.reset();
  platform_.log.once("ERROR: " + platform_.profiles.problem());
  platform_.bus.send(kSaveFailed, {{"text", platform_.profiles.problem()}});
  return false;
}

std::string ProfileNameTrim(std::string_view name) {
  const auto first = name.find_first_not_of(' ');
  return first == name.npos ? "" : std::string(name.substr(first, name.find_last_not_of(' ') - first + 1));
}

}  // namespace game
