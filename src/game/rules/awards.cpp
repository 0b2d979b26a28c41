#include "game/rules/awards.h"

#include <algorithm>
#include <array>
#include <utility>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/rooms.h"
#include "game/phone/report.h"

namespace game {

namespace {

struct Clock {
  const char* award;
  double seconds;
};
constexpr Clock kMinute{"ho_less_1min", 60}, kThreeMinutes{"ho_less_3min", 180}, kPatience{"ho_more_10min", 601},
    kPuzzleMinute{"mg_less_1min", 60};
constexpr std::array kSceneClocks{kMinute, kThreeMinutes, kPatience};
constexpr std::array kTiers{3, 5, 10};  // so many things, in as many seconds

// Counted awards grow by these steps, and one of their own is for all places of both stories.
constexpr std::array kSteps{1, 3, 5, 10};
struct Count {
  const char* award;
  int all;
};
constexpr std::array<Count, 3> kCounts{{{"ho_without_hint", 14}, {"mg_without_skip", 13}, {"ho_less_3min", 0}}};

std::string clockOf(const std::string& award, const std::string& place) {
  return "tmr_" + GetObjectName(place) + "_" + award;
}
std::string tierOf(int things) { return "ho_complete_task_" + std::to_string(things); }

// Of something saved, which may be damaged.
Value part(const Value& whole, const std::string& name) {
  return whole.is_object() ? whole.value(name, Value()) : Value();
}

}  // namespace

bool Awards::awarded() const {
  return game_.platform.config.collectorsEdition && (game_.level.type == "std" || game_.level.type == "ext");
}

Achievements& Awards::record() const { return game_.player.record.achievements; }

bool Awards::has(const std::string& award) const {
  const auto found = record().flag.find(award);
  return found != record().flag.end() && found->second;
}

bool Awards::missed(const std::string& award, const std::string& place) const {
  return !part(part(record().data, award + "_miss"), place).is_null();
}

void Awards::miss(const std::string& award, const std::string& place) {
  Value& all = record().data[award + "_miss"];
  if (!all.is_object()) all = Value::object();
  all[place] = true;
}

void Awards::GetAchievement(const std::string& award) {
  if (!game_.platform.config.collectorsEdition || has(award)) return;
  record().flag[award] = true;
  game_.ui.notifications->Show({award});
}

// What was left of the place's clock when the player went. A damaged rest counts as none.
double Awards::left(const std::string& award, double most, const std::string& place) const {
  const Value time = part(part(part(record().data, award), GetObjectName(place)), "time");
  const double seconds = time.is_number() ? time.get<double>() : 0;
  return seconds > 0 && seconds <= most ? seconds : 0;
}

void Awards::start(const std::string& award, double seconds, const std::string& place) {
  const std::string clock = clockOf(award, place), name = GetObjectName(place);
  if (has(award) || missed(award, name)) return;
  const auto [run, first] = runs_.try_emplace(clock, Run{.active = true});
  if (first) game_.stage.create(Kind::Timer, clock, place);
  if (!run->second.active) return;
  const double rest = left(award, seconds, place);
  game_.motion.start(clock, rest > 0 ? rest : seconds, [this, award, place, clock, name] {
    const bool patient = award == kPatience.award;
    if (patient && game_.rooms->GetCurrentRoom() != place) return;  // who has gone away hasn't been patient
    runs_[clock].active = false;
    if (patient) GetAchievement(award);
    else if (award != kThreeMinutes.award) miss(award, name);  // those are counted, and may come another day
  });
}

bool Awards::stop(const std::string& award, const std::string& place) {
  const std::string clock = clockOf(award, place);
  game_.motion.stop(clock);
  return std::exchange(runs_[clock].active, false);
}

void Awards::save(const std::string& award, const std::string& place) {
  const std::string clock = clockOf(award, place);
  const Run& run = runs_[clock];
  Value& saved = record().data[award];
  if (!saved.is_object()) saved = Value::object();
  if (run.active) saved[GetObjectName(place)] = {{"time", game_.motion.left(clock)}, {"counter", run.counter}};
  else saved.erase(GetObjectName(place));
}

// One more place has been finished so. Answers the step that this reaches.
std::optional<int> Awards::countUp(const std::string& award) {
  Achievements& kept = record();
  const auto row =
      std::find_if(kCounts.begin(), kCounts.end(), [&](const Count& count) { return award == count.award; });
  ++(game_.level.type == "std" ? kept.counter_std : kept.counter_ext)[award];
  const int count = kept.counter_std[award] + kept.counter_ext[award];
  const bool step = std::find(kSteps.begin(), kSteps.end(), count) != kSteps.end();
  if (step && count > kept.counter[award]) return kept.counter[award] = count;
  if (count == row->all) GetAchievement(award + "_all");
  return {};
}

// Who finds three things in three seconds is asked for five, and always also for more.
std::vector<int> Awards::tiers() const {
  const auto first = std::find_if(kTiers.begin(), kTiers.end(), [this](int things) { return !has(tierOf(things)); });
  return {first, kTiers.end()};
}

void Awards::StartHoAchievements(const std::string& scene) {
  if (!awarded()) return;
  const std::string place = "ho_" + scene;
  for (const Clock& clock : kSceneClocks) start(clock.award, clock.seconds, place);
  for (const int things : tiers()) resumeFinds(things, place);
}

void Awards::resumeFinds(int things, const std::string& place) {
  const std::string award = tierOf(things), clock = clockOf(award, place);
  game_.stage.create(Kind::Timer, clock, place);
  Run& run = runs_[clock] = {};
  const double rest = left(award, things, place);
  const Value found = rest > 0 ? record().data[award][GetObjectName(place)].value("counter", Value()) : Value();
  if (!found.is_number_integer() || found < 1 || found >= things) return;
  run = {true, found};
  game_.motion.start(clock, rest, [&run] { run.active = false; });
}

// The clock starts with the first thing.
void Awards::findInTime(int things, const std::string& place) {
  const std::string award = tierOf(things), clock = clockOf(award, place);
  Run& run = runs_[clock];
  if (!run.active) {
    run = {true, 0};
    game_.motion.start(clock, things, [&run] { run.active = false; });
  }
  if (++run.counter < things) return;
  stop(award, place);
  GetAchievement(award);
}

void Awards::CountTaskHoAchievement(const std::string& scene) {
  if (!awarded()) return;
  for (const int things : tiers()) findInTime(things, "ho_" + scene);
}

void Awards::CountHintHoAchievement() {
  if (awarded()) miss("ho_without_hint", GetObjectName(game_.rooms->GetCurrentRoom()));
}

void Awards::StopHoAchievements() {
  if (!awarded()) return;
  const std::string place = game_.rooms->GetCurrentRoom(), alone = "ho_without_hint";
  if (stop(kMinute.award, place)) {
    record().flag[kMinute.award] = true;
    held_.push_back({kMinute.award});
  }
  if (stop(kThreeMinutes.award, place))
    if (const auto step = countUp(kThreeMinutes.award)) held_.push_back({kThreeMinutes.award, step});
  stop(kPatience.award, place);
  for (const int things : kTiers) stop(tierOf(things), place);
  if (missed(alone, GetObjectName(place))) return;
  if (const auto step = countUp(alone)) game_.ui.notifications->Show({alone, step});
}

void Awards::ShowHoAchievements() {
  for (const Announcement& earned : std::exchange(held_, {})) game_.ui.notifications->Show(earned);
}

void Awards::StartMgAchievements(const std::string& puzzle) {
  if (awarded()) start(kPuzzleMinute.award, kPuzzleMinute.seconds, "mg_" + puzzle);
}

void Awards::CountSkipMgAchievement() {
  if (!awarded()) return;
  const std::string place = game_.rooms->GetCurrentRoom();
  miss("mg_without_skip", GetObjectName(place));
  stop(kPuzzleMinute.award, place);
}

void Awards::ShowMgAchievements(const std::string& puzzle) {
  if (!awarded()) return;
  const std::string alone = "mg_without_skip";
  const bool skipped = missed(alone, puzzle);
  if (!skipped)
    if (const auto step = countUp(alone)) game_.ui.notifications->Show({alone, step});
  if (stop(kPuzzleMinute.award, "mg_" + puzzle)) {
    record().data.erase(kPuzzleMinute.award);
    GetAchievement(kPuzzleMinute.award);
  }
  report(game_, Report::PuzzleWon, puzzle, skipped ? "yes" : "no");
}

void Awards::SaveAchievementsTimers(const std::string& place) {
  if (!awarded()) return;
  if (isMiniGame(place)) save(kPuzzleMinute.award, place);
  if (!isHiddenObjectScene(place)) return;
  for (const Clock& clock : kSceneClocks) save(clock.award, place);
  for (const int things : tiers()) save(tierOf(things), place);
}

}  // namespace game
