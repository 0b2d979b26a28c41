#include "game/services/tutorial.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/progress.h"
#include "game/services/locks.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

const std::string kPanelTimer = "tmr_int_panel_notification", kCalledAway = "tmr_tutorial_called_away";

}  // namespace

void Tutorial::Init(std::vector<TutorialStep> steps) {
  steps_ = std::move(steps);
  if (steps_.empty()) return;
  for (const TutorialStep& step : steps_) game_.level.progress_names.push_back(step.name);
  game_.events->AddSubscriber("hide_dialog_task", [this] {
    first(question());
    first("tutorial_deploy");
  });
  game_.events->AddSubscriber("show_map", [this] { first("tutorial_map2"); });
  messages_.push_back(
      game_.bus.on("Event_Tutorial_Click", [this](const Value& click) { answered(click.value("button_id", "")); }));
  // What it points at stands elsewhere then.
  messages_.push_back(game_.bus.on(engine::message::kScreenUpdate, [this](const Value&) {
    if (current_) show(*current_);
  }));
  messages_.push_back(game_.bus.on("Event_PanelNotification_Click",
                                   [this](const Value&) { game_.timers->StartTimer(kCalledAway, 0.7, {}); }));
}

void Tutorial::first(const std::string& name) {
  const auto step =
      std::find_if(steps_.begin(), steps_.end(), [&](const TutorialStep& row) { return row.name == name; });
  if (step == steps_.end() || game_.progress->IsEventDone(name)) return;
  // Who has gone on meanwhile needs what would have come next.
  if (!isDue(*step)) return step->next.empty() ? void() : first(step->next);
  if (isWanted(*step)) return show(*step);
  // Who doesn't want the question wants no answers either.
  if (name == question()) TutorialDisable();
  else game_.progress->SetEventDone(name);
}

bool Tutorial::isDue(const TutorialStep& step) const {
  const Progress& progress = *game_.progress;
  if (!progress.CheckRequirements(step.after) || progress.met(step.before) > 0) return false;
  if (!step.during.empty() && !progress.IsEventStart(step.during)) return false;
  if (!step.untouched.empty() && progress.IsEventStart(step.untouched)) return false;
  return !step.unlessCalledAway || !game_.stage.exists(kCalledAway);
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

void Tutorial::show(const TutorialStep& step) {
  close();  // a bubble that nobody has answered comes again another time
  current_ = &step;
  const double side = 0.5 * (game_.platform.display.width() - 1024);
  const auto shift = [&](std::size_t part) { return part < step.wide.size() ? step.wide[part] * side : 0; };
  auto arrows = step.arrows;
  for (std::size_t i = 0; i < arrows.size(); ++i) arrows[i].x += shift(i + 1);
  if (!step.slot.empty()) {
    game_.ui.inventory->TempLock(true);
    if (const Object* slot = game_.stage.find("hub_int_inventory_" + step.slot))
      arrows[0].x += slot->x + step.besideSlot;
  }
  if (step.announcement)
    game_.timers->StartTimer("tmr_tutorial_panel_notification", 0.7, [this, &step] {
      if (current_ == &step) game_.motion.pause(kPanelTimer, Channel::Timer, true);
    });
  game_.ui.tutorial->Show("str_" + step.name, step.name == question(), {step.at.x + shift(0), step.at.y}, arrows);
}

void Tutorial::close() {
  if (!current_) return;
  if (!current_->slot.empty()) game_.ui.inventory->TempLock(false);
  if (current_->announcement) game_.motion.pause(kPanelTimer, Channel::Timer, false);
  current_ = nullptr;
}

void Tutorial::answered(const std::string& button) {
  const TutorialStep* step = current_;
  if (!step) return;
  game_.ui.tutorial->Hide();
  if (button == "no") return TutorialDisable();
  game_.progress->SetEventDone(step->name);
  close();
  if (button == "skip") return skipOrdinary();
  click(*step);
}

void Tutorial::click(const TutorialStep& step) {
  if (!step.with.empty()) game_.progress->SetEventDone(step.with);
  if (step.next.empty()) return;
  if (step.wait == 0) return first(step.next);
  game_.locks->LockRm(true);
  game_.timers->StartTimer(step.wait, [this, &step] {
    game_.locks->LockRm(false);
    first(step.next);
  });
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
