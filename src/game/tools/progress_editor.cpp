#include "game/tools/progress_editor.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/locks.h"
#include "game/services/near_view.h"
#include "game/services/sounds.h"
#include "game/steps/puzzle.h"
#include "game/steps/puzzle_host.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"
#include "game/tools/aids.h"

namespace game {

namespace {
const std::string kLater = "tmr_tools_later";

bool isLesson(const std::string& step) { return step.starts_with("tutorial_"); }
}  // namespace

ProgressEditor::ProgressEditor(Game& game, Names& done, Aids& aids) : game_(game), done_(done), aids_(aids) {
  game.stage.create(Kind::Timer, kLater, Stage::kRoot);
  for (const std::string& step : story())
    game.events->AddFollower({step}, [this, step] {
      std::erase(done_, step);
      done_.push_back(step);
    });
}

const Names& ProgressEditor::story() const {
  static const Names nothing;
  return game_.level.type == "scr" ? nothing : game_.level.progress_names;
}

bool ProgressEditor::isDone(const std::string& step) const {
  const ProgressEntry* entry = game_.progress->find(step);
  return entry && entry->done == 1;
}

std::string ProgressEditor::next() const {
  const Names& story = this->story();
  const auto found =
      std::find_if(story.begin(), story.end(), [&](const auto& step) { return !isLesson(step) && !isDone(step); });
  return found == story.end() ? "" : *found;
}

Names ProgressEditor::until(const std::string& step) const {
  const Names& story = this->story();
  const auto found = std::find(story.begin(), story.end(), step);
  return found == story.end() ? Names{} : Names(story.begin(), found + 1);
}

bool ProgressEditor::isOpen(const std::string& step) const { return game_.progress->find(step) && !isDone(step); }

void ProgressEditor::execute(const Names& steps) {
  if (std::ranges::none_of(steps, [this](const std::string& step) { return isOpen(step); })) return;
  // What is being told or played would never end if it were done meanwhile, and often its end is the step.
  if (aids_.skipTale() || game_.locks->any()) return game_.motion.start(kLater, 0.1, [this, steps] { execute(steps); });
  // Things don't fly and no objective is announced, just as while a level loads.
  const engine::Subscription loading = game_.bus.answer(engine::message::kLoading, [](const Value&) { return true; });
  for (const std::string& step : steps) happen(step);
  game_.events->CallRoomEventHandlers(game_.navigation->GetCurrentRoom());
  // Nobody has moved its pieces.
  Puzzle* const puzzle = puzzleIn(game_, game_.navigation->GetCurrentPlace());
  if (puzzle && puzzle->won()) puzzle->play();
}

// With its gifts, which would never come later.
void ProgressEditor::happen(const std::string& step) {
  if (!isOpen(step)) return;
  stopPlaying(step);
  game_.progress->SetEventDone(step);
  game_.events->AddSubscribersToQueue(step);
  if (const Steps::Row* row = game_.steps->find(step))
    for (const std::string& other : row->step.together) happen(other);
}

void ProgressEditor::stopPlaying(const std::string& step) {
  const std::string room = game_.rooms->GetCurrentRoom();
  if (isHiddenObjectScene(room) && step == "win_" + GetObjectName(room))
    return game_.navigation->GotoRoom(game_.level.exitroom[room]);
  if (game_.nearView->near() == step) game_.nearView->PutBack();
  if (step != "win_" + game_.puzzles->current_mg) return;
  game_.puzzles->MiniGameHide("", false);
  game_.sounds->SoundMgTheme(false);
}

void ProgressEditor::prepare(const std::string& step) {
  Names before = until(step);
  if (!before.empty()) before.pop_back();
  execute(before);
}

void ProgressEditor::executeNext() { execute({next()}); }

void ProgressEditor::standBefore(const std::string& step) {
  if (!until(step).empty()) game_.platform.switchLevel({game_.level.name, step});
}

void ProgressEditor::standAfter(const std::string& step) {
  if (!isDone(step)) return execute(until(step));
  const Names& story = this->story();
  const auto behind = story.begin() + static_cast<std::ptrdiff_t>(until(step).size());
  const bool last =
      std::none_of(behind, story.end(), [&](const auto& later) { return !isLesson(later) && isDone(later); });
  if (!last) standBefore(*behind);
}

Names ProgressEditor::atOneStroke(const std::string& step) const {
  for (const auto& [event, row] : game_.steps->rows()) {
    Names all = row.step.together;
    all.push_back(event);
    if (has(all, step)) return all;
  }
  return {step};
}

void ProgressEditor::takeBackLast() {
  std::erase_if(done_, [&](const std::string& step) { return isLesson(step) || !isDone(step); });
  const Names& story = this->story();
  std::string last;
  for (const std::string& step : story)
    if (!isLesson(step) && isDone(step)) last = step;
  if (!done_.empty()) last = done_.back();
  if (last.empty()) return;
  for (const std::string& step : atOneStroke(last))
    if (ProgressEntry* entry = game_.progress->find(step)) *entry = {};
  game_.platform.switchLevel({game_.level.name, ""});
}

bool ProgressEditor::isHere(const std::string& step) const {
  const HintRecord* record = game_.hints->find(step);
  if (!record) return false;
  const std::string place = game_.navigation->GetCurrentPlace();
  return record->zz.value_or("").empty() ? record->room == place : record->zz == place;
}

Names ProgressEditor::here() const {
  Names steps;
  std::ranges::copy_if(story(), std::back_inserter(steps), [this](const std::string& step) { return isHere(step); });
  return steps;
}

std::string ProgressEditor::firstHere(bool done) const {
  const Names steps = here();
  const auto found = std::ranges::find_if(steps, [&](const std::string& step) { return isDone(step) == done; });
  return found == steps.end() ? "" : *found;
}

void ProgressEditor::bringToThisPlace() { prepare(firstHere(false)); }

void ProgressEditor::takeBackThisPlace() { standBefore(firstHere(true)); }

Names ProgressEditor::items() const {
  Names items;
  for (const std::string& event : story()) {
    const Steps::Row* row = game_.steps->find(event);
    if (!row || row->step.kind != Step::Kind::Get) continue;
    const std::string item = "inv_" + row->step.item;
    if (!has(items, item)) items.push_back(item);
  }
  return items;
}

bool ProgressEditor::bring(const std::string& item) {
  Names open, used;
  for (const std::string& event : story()) {
    const Steps::Row* row = game_.steps->find(event);
    if (!row || "inv_" + row->step.item != item) continue;
    if (row->step.kind == Step::Kind::Get && isOpen(event)) open.push_back(event);
    if (row->step.kind == Step::Kind::Use && isDone(event)) used.push_back(event);
  }
  const bool isUsed = !game_.ui.inventory->holds(item) && open.empty() && !used.empty();
  isUsed ? standBefore(used.front()) : execute(open);
  return !isUsed;
}

}  // namespace game
