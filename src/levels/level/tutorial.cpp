/*
 * Explains the game in bubbles, each of them a row of kSteps and an event in the progress. first()
 * asks for one by name: isDue checks the moment, isWanted the player's mode, and show() puts it
 * up. A click comes back through answered(), which marks it done, closes it and lets click() bring
 * the next. current_ is the row on screen or null, and close() must undo what show() did to the
 * bar and the notification.
 */
#include "levels/level/tutorial.h"

#include <algorithm>

#include "interface/inventory.h"
#include "interface/tutorial.h"
#include "levels/common/rules/progress.h"
#include "levels/common/services/locks.h"
#include "levels/common/toolkit/timers.h"
#include "shared/events.h"
#include "shared/game.h"

namespace game {

// An empty or zero field sets no condition. current_ and the timers refer to rows directly, so
// these must stay where they are.
struct TutorialStep {
  std::string name;
  Point at;  // the window's centre
  std::vector<TutorialWindow::Arrow> arrows;
  // Entry 0 moves the window and entry i + 1 arrow i; parts without an entry stay put.
  std::vector<double> wide;  // how window and arrows move, in shares of the space that a wide screen adds at a side

  // It comes when all of `after` and none of `before` are done, `during` a puzzle, or while that is `untouched`.
  Names after, before;
  // Both are judged by whether that event has started.
  std::string during, untouched;

  bool special = false;              // explains more than the ordinary controls, and isn't skipped with them
  // Looked at in custom mode only.
  bool CustomMode::*help = nullptr;  // not for who plays without this help
  bool notHardcore = false;

  std::string slot;  // the first arrow points at this item in the bar, which stays open for it
  double besideSlot = 0;
  bool announcement = false;      // explains a notification, which stays for it
  bool unlessCalledAway = false;  // whoever follows a notification leaves the scene, and must not be held up

  std::string next;  // comes after the answer, and after some seconds
  double wait = 0;
  std::string with;  // is explained by this one as well
};

namespace {

const std::string kQuestion = "tutorial_question", kPanelTimer = "tmr_int_panel_notification";
// This timer does nothing when it ends; isDue only asks whether it still exists.
const std::string kCalledAway = "tmr_tutorial_called_away";

// Rows are found by name, so `next` and `with` must match one exactly; an unknown name is passed
// over in silence. Init adds the names to the progress in this order.
const std::vector<TutorialStep> kSteps{
    {.name = kQuestion, .at = {500, 180}, .after = {"opn_entrypoint"}, .next = "tutorial_dialog"},
    {.name = "tutorial_dialog",
     .at = {250, 100},
     .arrows = {{260, 170, -2.36}},
     .after = {kQuestion},
     .untouched = "win_rivod"},
    {.name = "tutorial_btndiary", .at = {580, 350}, .arrows = {{260, 270, -2.36}}, .special = true},
    {.name = "tutorial_diary", .at = {450, 350}, .after = {kQuestion, "tutorial_btndiary"}, .special = true},
    {.name = "tutorial_zz",
     .at = {450, 80},
     .arrows = {{0, 250, 3.14}},
     .after = {"tutorial_deploy"},
     .before = {"get_emblemcity"}},
    {.name = "tutorial_get", .at = {750, 200}, .arrows = {{-230, 245, 2.36}}, .before = {"get_emblemcity"}},
    {.name = "tutorial_hint",
     .at = {410, 430},
     .arrows = {{-260, 170, 2.32}},
     .wide = {-1},
     .after = {"tutorial_ho"},
     .help = &CustomMode::hint,
     .unlessCalledAway = true},
    {.name = "tutorial_use",
     .at = {450, 100},
     .arrows = {{-320, 500, 3.14}, {25, 325, 3.14}},
     .after = {"get_emblemcity"},
     .slot = "keygates",
     .besideSlot = 150},
    {.name = "tutorial_mg",
     .at = {531, 380},
     .arrows = {{290, 180, 4.71}, {-359, 230, 2.12}},
     .wide = {0, 1, -1},
     .before = {"win_rivod"},
     .during = "win_rivod",
     .help = &CustomMode::skip,
     .notHardcore = true},
    {.name = "tutorial_gate",
     .at = {250, 100},
     .arrows = {{200, 200, -2.36}},
     .after = {"clk_gates"},
     .before = {"opn_square"}},
    {.name = "tutorial_map1",
     .at = {700, 350},
     .arrows = {{210, 250, -2.36}},
     .wide = {1},
     .after = {"clk_anmattack1"}},
    {.name = "tutorial_map2", .at = {600, 200}, .after = {kQuestion}, .with = "tutorial_map1"},
    {.name = "tutorial_hosparkles",
     .at = {450, 250},
     .arrows = {{-260, 170, 2.36}},
     .after = {"use_candle"},
     .before = {"win_newsstand"},
     .help = &CustomMode::sparkle_area,
     .notHardcore = true},
    {.name = "tutorial_ho",
     .at = {512, 350},
     .arrows = {{0, 250, 3.14}},
     .after = {kQuestion},
     .next = "tutorial_hint",
     .wait = 0.3},
    {.name = "tutorial_newho1", .at = {512, 350}, .arrows = {{0, 250, 3.14}}, .after = {kQuestion}, .special = true},
    {.name = "tutorial_newho2", .at = {512, 350}, .arrows = {{0, 250, 3.14}}, .after = {kQuestion}, .special = true},
    {.name = "tutorial_hopair", .at = {512, 350}, .special = true},
    {.name = "tutorial_deploy",
     .at = {515, 390},
     .arrows = {{-230, 250, 3.14}},
     .after = {"win_rivod_task"},
     .special = true,
     .help = &CustomMode::plus_inv,
     .slot = "councilcascet",
     .next = "tutorial_zz",
     .wait = 0.2},
    {.name = "tutorial_ach",
     .at = {512, 300},
     .arrows = {{-300, -50, 0.785}},
     .after = {kQuestion},
     .special = true,
     .announcement = true},
    {.name = "tutorial_puzzle",
     .at = {512, 300},
     .arrows = {{-300, -50, 0.785}},
     .after = {kQuestion},
     .special = true,
     .announcement = true},
    {.name = "tutorial_morph",
     .at = {512, 300},
     .arrows = {{-300, -50, 0.785}},
     .after = {kQuestion},
     .special = true,
     .announcement = true},
    {.name = "tutorial_card",
     .at = {512, 300},
     .arrows = {{-300, -50, 0.785}},
     .after = {kQuestion},
     .special = true,
     .announcement = true},
};

}  // namespace

void Tutorial::Init() {
  teaches_ = true;
  // The progress saves only events in its list, so without this the bubbles would come again after
  // loading.
  for (const TutorialStep& step : kSteps) game_.level.progress_names.push_back(step.name);
  // Both are asked for each time; isDue holds back the one whose moment hasn't come.
  game_.events->AddSubscriber("hide_dialog_task", [this] {
    first(kQuestion);
    first("tutorial_deploy");
  });
  game_.events->AddSubscriber("show_map", [this] { first("tutorial_map2"); });
  messages_.push_back(
      game_.bus.on("Event_Tutorial_Click", [this](const Value& click) { answered(click.value("button_id", "")); }));
  // For 0.7 seconds after this click, steps with `unlessCalledAway` are held back.
  messages_.push_back(game_.bus.on("Event_PanelNotification_Click",
                                   [this](const Value&) { game_.timers->StartTimer(kCalledAway, 0.7, {}); }));
}

void Tutorial::first(const std::string& name) {
  const auto step =
      std::find_if(kSteps.begin(), kSteps.end(), [&](const TutorialStep& row) { return row.name == name; });
  // A step that isn't due is left as it is and can be asked for again. One that is due but
  // unwanted is marked done below, so it is lost.
  if (!teaches_ || step == kSteps.end() || game_.progress->IsEventDone(name) || !isDue(*step)) return;
  if (isWanted(*step)) return show(*step);
  // Who doesn't want the question wants no answers either.
  if (name == kQuestion) TutorialDisable();
  else game_.progress->SetEventDone(name);
}

// One event of `before` is enough to rule a step out: tutorial_gate is due from clk_gates until
// opn_square.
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
  // Decided before the last line, which would make the question wait for itself. Modes other than
  // casual and custom don't want it, and then first() turns the whole tutorial off.
  if (step.name == kQuestion) return custom || record.gamemode == GameMode::Casual;
  if (step.notHardcore && record.gamemode == GameMode::Hardcore) return false;
  // For tutorial_mg this reads gamemode_custom.skip: who plays without skipping isn't told about
  // it.
  if (custom && step.help && !(record.gamemode_custom.*step.help)) return false;
  // What comes before the question has been answered is lost.
  return game_.progress->IsEventDone(kQuestion);
}

void Tutorial::show(const TutorialStep& step) {
  close();  // a bubble that nobody has answered comes again another time
  current_ = &step;
  // Half of the width beyond 1024: at 1366 it is 171. tutorial_mg with {0, 1, -1} then keeps its
  // window, moves the first arrow 171 to the right and the second 171 to the left.
  const double side = 0.5 * (game_.platform.display.width() - 1024);
  const auto shift = [&](std::size_t part) { return part < step.wide.size() ? step.wide[part] * side : 0; };
  auto arrows = step.arrows;
  for (std::size_t i = 0; i < arrows.size(); ++i) arrows[i].x += shift(i + 1);
  if (!step.slot.empty()) {
    game_.ui.inventory->TempLock(true);
    // If the item has no slot on the stage, the arrow keeps its place from the table.
    if (const Object* slot = game_.stage.find("hub_int_inventory_" + step.slot))
      arrows[0].x += slot->x + step.besideSlot;
  }
  if (step.announcement)
    game_.timers->StartTimer("tmr_tutorial_panel_notification", 0.7, [this, &step] {
      // The bubble may be gone by now. Pausing then would leave the notification standing, as no
      // close() would follow to release it.
      if (current_ == &step) game_.motion.pause(kPanelTimer, Channel::Timer, true);
    });
  game_.ui.tutorial->Show("str_" + step.name, step.name == kQuestion, {step.at.x + shift(0), step.at.y}, arrows);
}

// A second call does nothing, as current_ is null by then. The window itself isn't hidden here;
// answered() sees to that.
void Tutorial::close() {
  if (!current_) return;
  if (!current_->slot.empty()) game_.ui.inventory->TempLock(false);
  if (current_->announcement) game_.motion.pause(kPanelTimer, Channel::Timer, false);
  current_ = nullptr;
}

void Tutorial::answered(const std::string& button) {
  // close() clears current_, so the row is kept for click().
  const TutorialStep* step = current_;
  if (!step) return;
  game_.ui.tutorial->Hide();
  if (button == "no") return TutorialDisable();
  // Has to come before click(): tutorial_dialog, for one, has the question in its `after` and
  // wouldn't be due otherwise.
  game_.progress->SetEventDone(step->name);
  close();
  // Returns before click(), so the `next` of this step isn't asked for.
  if (button == "skip") return TutorialSpecialDisable();
  click(*step);
}

void Tutorial::click(const TutorialStep& step) {
  // Whoever has answered tutorial_map2 won't see tutorial_map1 any more.
  if (!step.with.empty()) game_.progress->SetEventDone(step.with);
  if (step.next.empty()) return;
  if (step.wait == 0) return first(step.next);
  // Locked for the wait alone, 0.2 seconds between tutorial_deploy and tutorial_zz, and released
  // before the next bubble is asked for.
  game_.locks->LockRm(true);
  game_.timers->StartTimer(step.wait, [this, &step] {
    game_.locks->LockRm(false);
    first(step.next);
  });
}

void Tutorial::TutorialDisable() {
  if (!teaches_) return;
  close();
  // With every step done, first() turns each of them away from now on.
  for (const TutorialStep& step : kSteps) game_.progress->SetEventDone(step.name);
}

void Tutorial::TutorialSpecialDisable() {
  skipped_ = true;
  // The question isn't special and gets done here too, which isWanted needs to let the special
  // steps come later.
  for (const TutorialStep& step : kSteps)
    if (!step.special) game_.progress->SetEventDone(step.name);
}

}  // namespace game
