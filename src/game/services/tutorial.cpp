#include "game/services/tutorial.h"

#include <algorithm>
#include <utility>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/interface/map/map.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/notices/notifications.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/rules/progress.h"
#include "game/services/locks.h"
#include "game/services/notes.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

const std::string kPanelTimer = "tmr_int_panel_notification", kAtIt = "tmr_tutorial_at_it", kOnMap = "tutorial_map2";
constexpr double kPatience = 0.3, kCalm = 2, kLater = 5;

bool showsItem(const TutorialStep& step) { return std::ranges::any_of(step.shows, isItem); }

}  // namespace

void Tutorial::Init(std::vector<TutorialStep> steps) {
  steps_ = std::move(steps);
  if (steps_.empty()) return;
  skipped_ = std::ranges::none_of(steps_, &TutorialStep::special);  // to skip them all is to want no tips
  for (const TutorialStep& step : steps_) game_.level.progress_names.push_back(step.name);
  game_.events->AddSubscriber("hide_dialog_task", [this] {
    first(question());
    first("tutorial_deploy");
  });
  game_.events->AddSubscriber("show_map", [this] { first(kOnMap); });
  messages_.push_back(game_.bus.on(message::kLesson, [this](const Value& click) {
    answered(click.value("button_id", ""));
    goOn();
  }));
  // What it points at stands elsewhere then.
  messages_.push_back(game_.bus.on(engine::message::kScreenUpdate, [this](const Value&) {
    if (current_) show(*current_);
  }));
  messages_.push_back(game_.bus.on(engine::message::kPressed, [this](const Value&) {
    game_.timers->StartTimer(kAtIt, kCalm, {});
    game_.stage[kAtIt].scenery = true;
  }));
}

void Tutorial::ask(Action then) {
  then_ = std::move(then);
  if (!steps_.empty()) first(question());
  goOn();
}

void Tutorial::goOn() {
  if (!steps_.empty() && !game_.progress->IsEventDone(question())) return;
  if (const Action then = std::exchange(then_, {})) then();
}

void Tutorial::first(const std::string& name) {
  const auto step =
      std::find_if(steps_.begin(), steps_.end(), [&](const TutorialStep& row) { return row.name == name; });
  if (step == steps_.end()) return;
  // Who has gone on meanwhile needs what would have come next.
  if (game_.progress->IsEventDone(name) || !isDue(*step)) return step->next.empty() ? void() : first(step->next);
  if (isWanted(*step) && !isHere(*step)) return;
  if (isWanted(*step)) return isTheMoment(*step) ? show(*step) : wait(name, kPatience);
  // Who doesn't want the question wants no answers either.
  if (name == question()) TutorialDisable();
  else game_.progress->SetEventDone(name);
}

void Tutorial::known(const std::string& name) {
  if (std::ranges::count(steps_, name, &TutorialStep::name) > 0) game_.progress->SetEventDone(name);
}

bool Tutorial::isDue(const TutorialStep& step) const {
  const Progress& progress = *game_.progress;
  if (!progress.CheckRequirements(step.after) || progress.met(step.before) > 0) return false;
  if (!step.in.empty() && step.in != game_.navigation->GetCurrentPlace()) return false;
  return step.untouched.empty() || !progress.IsEventStart(step.untouched);
}

bool Tutorial::isWanted(const TutorialStep& step) const {
  const ProfileRecord& record = game_.player.record;
  const bool custom = record.gamemode == GameMode::Custom;
  if (custom && !record.gamemode_custom.tutorial) return false;
  if (step.name == question()) return custom || record.gamemode == GameMode::Casual;
  if (step.notHardcore && record.gamemode == GameMode::Hardcore) return false;
  if (custom && step.help && !(record.gamemode_custom.*step.help)) return false;
  // What comes before the question has been answered is lost.
  return game_.progress->IsEventDone(question());
}

void Tutorial::wait(const std::string& step, double seconds) {
  const std::string timer = "tmr_" + step;
  game_.timers->StartTimer(timer, seconds, [this, step] { first(step); });
  game_.stage[timer].scenery = true;  // a talk lasts until the player goes on
}

// The player may have gone elsewhere while it waited for its turn.
bool Tutorial::isHere(const TutorialStep& step) const {
  const std::string here = game_.navigation->GetCurrentPlace();
  // Over a close-up it would hide what is done there, and the next announcement brings it as well.
  const bool hides = here != game_.navigation->GetCurrentRoom();
  if (step.announcement && (hides || !game_.motion.running(kPanelTimer, Channel::Timer))) return false;
  return std::ranges::all_of(step.shows, [&](const std::string& shown) {
    const Object* object = game_.stage.find(shown);
    if (!object || !object->parent) return true;  // then there is no arrow
    if (!game_.stage.inPicture(*object)) return false;
    const std::string place = game_.navigation->ObjGetOwnerZzRmMgHo(shown);
    return place.empty() || place == here;
  });
}

// A new task, a thought and a tip at once are two too many. Whoever is at something is let go on with it; only the
// question comes before anything has been begun.
bool Tutorial::isTheMoment(const TutorialStep& step) const {
  const bool isAtIt = game_.stage.exists(kAtIt) || game_.locks->any() || !game_.platform.input.dragged().empty();
  const bool reads = game_.ui.objectiveDialog->isOpen() || game_.ui.caption->IsSpeaking() ||
                     game_.ui.strategyGuide->isOpen() || (game_.ui.map->isOpen() && step.name != kOnMap) ||
                     !game_.notes->NoteOpened().empty() || (game_.ui.notifications->isOpen() && !step.announcement);
  return !reads && (!isAtIt || step.name == question());
}

void Tutorial::show(const TutorialStep& step) {
  close();  // a bubble that nobody has answered comes again another time
  current_ = &step;
  if (showsItem(step)) game_.ui.inventory->TempLock(true);
  if (step.announcement) game_.motion.pause(kPanelTimer, Channel::Timer, true);
  // There are no awards in the standard edition, so some tips are shorter there.
  const engine::Engine& platform = game_.platform;
  const std::string words = "str_" + step.name, plain = words + "_se";
  const bool shorter = !platform.config.collectorsEdition && platform.texts.has(plain);
  game_.ui.tutorial->Show(shorter ? plain : words, step.name == question(), step.at, step.shows);
}

void Tutorial::close() {
  if (!current_) return;
  if (showsItem(*current_)) game_.ui.inventory->TempLock(false);
  if (current_->announcement) game_.motion.pause(kPanelTimer, Channel::Timer, false);
  current_ = nullptr;
}

void Tutorial::answered(const std::string& button) {
  const TutorialStep* step = current_;
  if (!step) return;
  game_.ui.tutorial->Hide();
  if (button == "no") return TutorialDisable();
  if (button == "later") return close(), wait(step->name, kLater);
  game_.progress->SetEventDone(step->name);
  close();
  if (button == "skip") return skipOrdinary();
  click(*step);
}

void Tutorial::click(const TutorialStep& step) {
  if (!step.with.empty()) game_.progress->SetEventDone(step.with);
  if (step.next.empty()) return;
  if (step.wait == 0) return first(step.next);
  game_.timers->StartTimer(step.wait, [this, &step] { first(step.next); });
}

void Tutorial::TutorialDisable() {
  close();
  for (const TutorialStep& step : steps_) game_.progress->SetEventDone(step.name);
}

void Tutorial::skipOrdinary() {
  skipped_ = true;
  for (const TutorialStep& step : steps_)
    if (!step.special) game_.progress->SetEventDone(step.name);
}

}  // namespace game
