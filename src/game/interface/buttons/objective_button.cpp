#include "game/interface/buttons/objective_button.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/phone/report.h"

namespace game {

namespace {
const std::string kNone = "none";
}

ObjectiveButton::ObjectiveButton(Game& game) : Widget(game, "int_button_task") {
  game.events->AddListener([this](const std::string& event) { Update_FromSetEventDone(event); });
}

void ObjectiveButton::build() {
  // It moves with the bar, and looks out while that is hidden. So pointing at it must not open the bar: the
  // button would be gone from under the pointer.
  game.stage.detach(name);
  game.stage.attach(name, "obj_int_inventory_task");
  Object& button = part(Kind::Sprite, "obj_int_button_task", "button", {-60, -16, 120, 32});
  button.label = game.platform.texts.text("str_int_button_task");
  pressable(game, button, [this] { press(); });
  awaitShow();
}

void ObjectiveButton::press() {
  report(game, Report::TaskWanted);
  ObjectiveDialog& dialog = *game.ui.objectiveDialog;
  if (dialog.isShown()) dialog.Hide();
  else if (!dialog.isOpen()) dialog.Show();
}

void ObjectiveButton::change(const std::string& task) {
  game.player.record.task_current[game.level.type] = task;
  KeyUpdate();
}

void ObjectiveButton::KeyUpdate() {
  const std::string& task = game.player.record.task_current[game.level.type];
  Object& root = game.stage[name];
  root.active = root.visible = root.input = !task.empty() && task != kNone;
}

void ObjectiveButton::SetTask(const std::string& task) {
  change(task);
  if (game.bus.ask(engine::message::kLoading) != true) game.ui.objectiveDialog->Show("new_task");
}

void ObjectiveButton::KeyTaskAdd(const std::string& task, Action end) {
  change(task);
  game.ui.objectiveDialog->Show("new_task", task, std::move(end));
}

void ObjectiveButton::KeyTaskDone(bool announce) {
  if (announce) game.ui.objectiveDialog->Show("done_task");
  change(kNone);
}

void ObjectiveButton::Update_FromSetEventDone(const std::string& event) {
  const Names& tasks = game.level.level_tasks;
  const auto found = std::find(tasks.begin(), tasks.end(), event);
  if (found == tasks.end()) return;
  const char* const chapter = game.level.type == "ext" ? "leveltask_ce_" : "leveltask_";
  SetTask(chapter + std::to_string(found - tasks.begin() + 1));
}

}  // namespace game
