#include "engine/store.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <utility>

#include "engine/letters.h"
#include "engine/safe_file.h"

namespace engine {

namespace {

constexpr const char* kPlayer = "player";  // whose record it is

std::string lower(std::string_view name) {
  std::string result(name);
  for (char& letter : result)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return result;
}

// What is not sound UTF-8 would come back from the disk as another name.
bool isName(std::string_view name) {
  const std::string stored = Value(name).dump(-1, ' ', false, Value::error_handler_t::replace);
  return !name.empty() && letters(name) <= ProfileStore::kLongestName && Value::parse(stored) == name;
}

using Owners = std::map<int, std::string>;  // by the number of the record; empty for one that names nobody

std::string ownerOf(const Value& record) {
  const Value player = record.value(kPlayer, Value());
  return player.is_string() ? player.get<std::string>() : "";
}

// One wrong digit in the list would lead to nobody's record, or to another player's. Each record knows better.
void correct(auto& profiles, const Owners& owners, const std::function<int()>& freeNumber) {
  for (auto profile = profiles.begin(); profile != profiles.end(); ++profile) {
    const auto owns = [&](const auto& owner) { return lower(owner.second) == lower(profile->name); };
    const auto listed = owners.find(profile->number);
    if (listed != owners.end() && owns(*listed)) continue;
    const auto own = std::find_if(owners.begin(), owners.end(), owns);
    const std::string other = listed == owners.end() ? "" : lower(listed->second);
    const auto isOthers = [&](const auto& known) { return !other.empty() && lower(known.name) == other; };
    const auto shares = [&](const auto& before) { return before.number == profile->number; };
    if (own != owners.end()) profile->number = own->first;
    else if (std::any_of(profiles.begin(), profiles.end(), isOthers) || std::any_of(profiles.begin(), profile, shares))
      profile->number = freeNumber();
  }
}

}  // namespace

ProfileStore::ProfileStore(std::filesystem::path folder, const Texts& texts)
    : folder_(std::move(folder)), texts_(texts) {
  const auto take = [this](const Value& list) {
    try {
      std::vector<Profile> profiles;
      for (const Value& profile : list.at("profiles"))
        profiles.push_back({profile.at("name").get<std::string>(), profile.at("number").get<int>()});
      current_ = list.at("current").get<int>();
      profiles_ = std::move(profiles);
      return true;
    } catch (const Value::exception&) {
      return false;
    }
  };
  std::string why;
  const Found found = readSafely(folder_ / "profiles.json", take, &why);
  damaged_ = found != Found::Whole;
  findPlayers();
  const bool isNew = found == Found::Missing && profiles_.empty();
  if (isNew) damaged_ = false;
  if (isNew || found == Found::Whole) return;
  const std::string news = found == Found::Closed ? "str_players_closed" : "str_players_lost";
  problem_ = {profiles_.empty() ? news : news + "_remade", {folder_.string(), why}};
}

void ProfileStore::findPlayers() {
  const std::set<int> files = numbers();
  Owners owners;
  for (const int number : files)
    if (const Value record = peekSafely(file(number)); !record.is_null()) owners[number] = ownerOf(record);
  correct(profiles_, owners, [this] { return freeNumber(); });
  if (!damaged_) return;

  // Whoever is in no list but has played is added, and who has no record was deleted since that list was written.
  std::erase_if(profiles_, [&](const Profile& profile) { return !files.contains(profile.number); });
  for (const auto& [number, owner] : owners) {
    const auto isListed = [number = number](const Profile& profile) { return profile.number == number; };
    if (profiles_.size() == kMost || std::any_of(profiles_.begin(), profiles_.end(), isListed)) continue;
    std::string name = owner;
    for (int other = number; !isName(name) || find(name); ++other) name = "Player " + std::to_string(other);
    profiles_.push_back({name, number});
  }
  if (profiles_.empty()) return;
  const auto played = [this](const Profile& profile) {
    std::error_code ignored;
    return std::filesystem::last_write_time(file(profile.number), ignored);
  };
  current_ = std::ranges::max_element(profiles_, {}, played)->number;
  writeList();
}

std::vector<std::string> ProfileStore::names() const {
  std::vector<std::string> names;
  for (const Profile& profile : profiles_) names.push_back(profile.name);
  return names;
}

std::optional<std::string> ProfileStore::current() const {
  const Profile* const profile = player();
  return profile ? std::optional(profile->name) : std::nullopt;
}

const ProfileStore::Profile* ProfileStore::find(std::string_view name) const {
  const auto same = [&](const Profile& profile) { return lower(profile.name) == lower(name); };
  const auto found = std::find_if(profiles_.begin(), profiles_.end(), same);
  return found == profiles_.end() ? nullptr : &*found;
}

const ProfileStore::Profile* ProfileStore::player() const {
  for (const Profile& profile : profiles_)
    if (profile.number == current_) return &profile;
  return profiles_.empty() ? nullptr : &profiles_.front();
}

// Records outlive a lost list, and damaged ones are kept: whatever file begins with a number owns it.
std::set<int> ProfileStore::numbers() const {
  std::set<int> taken;
  std::error_code error;
  for (std::filesystem::directory_iterator entry(folder_, error), end; entry != end; entry.increment(error)) {
    const std::string name = entry->path().filename().string();
    int number = 0;
    std::from_chars(name.data(), name.data() + name.size(), number);
    if (number > 0) taken.insert(number);
  }
  return taken;
}

int ProfileStore::freeNumber() const {
  std::set<int> taken = numbers();
  for (const Profile& profile : profiles_) taken.insert(profile.number);
  int number = 1;
  while (taken.count(number) > 0) ++number;
  return number;
}

bool ProfileStore::refuse(Sentence problem) {
  problem_ = std::move(problem);
  return false;
}

bool ProfileStore::writeList() {
  Value list = {{"current", current_}, {"profiles", Value::array()}};
  for (const Profile& profile : profiles_)
    list["profiles"].push_back({{"name", profile.name}, {"number", profile.number}});
  problem_ = writeSafely(folder_ / "profiles.json", list);
  if (!problem_.text.empty()) return false;
  damaged_ = false;
  return true;
}

bool ProfileStore::add(std::string_view name) {
  if (!isName(name)) return refuse({"str_players_name", {std::to_string(kLongestName)}});
  if (find(name)) return refuse({"str_players_taken", {find(name)->name}});
  if (profiles_.size() >= kMost) return refuse({"str_players_full", {std::to_string(kMost)}});
  profiles_.push_back({std::string(name), freeNumber()});
  writeList();
  return true;
}

bool ProfileStore::remove(std::string_view name) {
  const Profile* const profile = find(name);
  if (!profile) return refuse({"str_players_unknown", {std::string(name)}});
  const int number = profile->number;
  const std::vector<Profile> all = profiles_;
  profiles_.erase(profiles_.begin() + (profile - profiles_.data()));
  if (!writeList()) {
    profiles_ = all;
    return false;
  }
  if (saving()) writing_.wait();
  removeSafely(file(number));
  if (number == current_) {
    current_ = 0;
    chosen_ = loaded_ = false;
  }
  return true;
}

bool ProfileStore::choose(std::string_view name) {
  problem_ = {};
  const Profile* const profile = find(name);
  chosen_ = profile != nullptr;
  loaded_ = false;
  if (!profile) return refuse({"str_players_unknown", {std::string(name)}});
  if (std::exchange(current_, profile->number) != profile->number) writeList();
  return true;
}

ProfileStore::Loaded ProfileStore::load(Value& record, const std::function<bool(const Value&)>& usable) {
  problem_ = {};
  if (loaded_) return Loaded::Kept;
  const Profile* const profile = player();
  if (!profile) {
    problem_ = {"str_players_none"};
    return Loaded::Failed;
  }
  current_ = profile->number;
  chosen_ = true;
  if (saving()) writing_.wait();
  std::string why;
  const auto take = [&](Value& stored) {
    if (usable && !usable(stored)) return false;
    record = std::move(stored);
    return true;
  };
  const Found found = readSafely(file(current_), take, &why);
  loaded_ = found != Found::Missing && found != Found::Damaged;
  if (found == Found::Missing) problem_ = {"str_saves_none", {profile->name}};
  if (found == Found::Previous) problem_ = {"str_saves_previous", {profile->name}};
  if (found == Found::Damaged) problem_ = {"str_saves_damaged", {profile->name, folder_.string()}};
  if (found != Found::Closed) return loaded_ ? Loaded::Read : Loaded::Failed;
  // What is played now is not the story that lies there, and must not take its place once that can be opened.
  chosen_ = false;
  problem_ = {"str_saves_closed", {profile->name, why}};
  return Loaded::Kept;
}

bool ProfileStore::save(Value record) {
  return saveBeside([record = std::move(record)] { return record; }) && finish();
}

bool ProfileStore::finish() {
  if (!saving()) return true;
  writing_.wait();
  return *saved();
}

bool ProfileStore::saveBeside(std::function<Value()> record) {
  if (!chosen_ && loaded_) return refuse({"str_saves_still_closed"});
  if (!chosen_) return refuse({"str_saves_nobody"});
  // Also when the disk refuses: the evening is in memory then, and nowhere else.
  loaded_ = true;
  if (saving()) writing_.wait();
  writing_ = std::async(std::launch::async, [file = file(current_), name = player()->name, record = std::move(record)] {
    Value stored = record();
    stored[kPlayer] = name;
    return writeSafely(file, stored);
  });
  return true;
}

std::optional<bool> ProfileStore::saved() {
  if (!saving() || writing_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return std::nullopt;
  const Sentence problem = writing_.get();
  return problem.text.empty() || refuse(problem);
}

Settings SettingsStore::load() const {
  Value stored;
  readSafely(file_, [&](Value& content) { return stored = std::move(content), true; });
  Settings settings;
  if (stored.is_null()) return settings;
  const auto number = [&](const std::string& at, double least, double most, double& setting) {
    const Value value = stored.value(Value::json_pointer(at), Value());
    if (value.is_number() && value >= least && value <= most) setting = value;
  };
  const auto flag = [&](const std::string& at, bool& setting) {
    const Value value = stored.value(Value::json_pointer(at), Value());
    if (value.is_boolean()) setting = value;
  };
  for (std::size_t channel = 0; channel < settings.volumes.size(); ++channel)
    number("/volumes/" + std::to_string(channel), 0, 1, settings.volumes[channel]);
  number("/gamma", 0.5, 1.5, settings.gamma);
  flag("/full_screen", settings.fullScreen);
  flag("/wide_screen", settings.wideScreen);
  flag("/system_cursor", settings.systemCursor);
  flag("/performance_mode", settings.performanceMode);
  return settings;
}

bool SettingsStore::save(const Settings& settings) {
  problem_ = writeSafely(file_, {{"volumes", settings.volumes},
                                 {"gamma", settings.gamma},
                                 {"full_screen", settings.fullScreen},
                                 {"wide_screen", settings.wideScreen},
                                 {"system_cursor", settings.systemCursor},
                                 {"performance_mode", settings.performanceMode}});
  return problem_.text.empty();
}

}  // namespace engine
