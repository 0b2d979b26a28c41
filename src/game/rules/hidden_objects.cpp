#include "game/rules/hidden_objects.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/task_panel.h"
#include "game/phone/report.h"
#include "game/rules/awards.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/found_effect.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr double kDissolve = 0.6;  // until a found thing has gone
const std::string kLock = "hocomplete";

}  // namespace

ProgressEntry& HiddenObjects::session(const std::string& scene) const {
  return game_.progress->store().events["win_" + scene];
}

void HiddenObjects::InitHo(const std::string& scene) {
  ProgressEntry& entry = session(scene);
  entry.start = 1;
  entry.found.clear();
  entry.unmark.clear();
}

void HiddenObjects::SetMarkedTask(const std::string& scene, const std::string& task) {
  session(scene).unmark[task] = 0;
}

void HiddenObjects::UnmarkTask(const std::string& scene, const std::string& task) {
  session(scene).unmark[task] = 1;
  session(scene).start = 1;
  game_.ui.tasks->TaskUnmark(task);
}

bool HiddenObjects::IsUnmarkedTask(const std::string& scene, const std::string& task) const {
  const auto& unmark = session(scene).unmark;
  const auto marked = unmark.find(task);
  return marked != unmark.end() && marked->second == 1;
}

int HiddenObjects::found(const std::string& scene, const std::string& taskOrItem) const {
  const std::vector<Find>& finds = session(scene).found;
  return static_cast<int>(std::count_if(finds.begin(), finds.end(), [&](const Find& find) {
    return (find.task.empty() ? find.item : find.task) == taskOrItem;
  }));
}

bool HiddenObjects::isFound(const std::string& scene, const std::string& object) const {
  const std::vector<Find>& finds = session(scene).found;
  return std::any_of(finds.begin(), finds.end(), [&](const Find& find) { return find.object == object; });
}

void HiddenObjects::HoTaskFind(const std::string& scene, const std::string& object, const std::string& task,
                               bool noAnimation) {
  session(scene).start = 1;
  session(scene).found.push_back({task, "", object});
  game_.awards->CountTaskHoAchievement(scene);
  if (!noAnimation) {
    game_.sounds->SoundSfxGame("reserved/aud_ho_clk", 0);
    game_.found->FxAnmObj(object);
  }
  if (game_.ui.tasks->TaskComplete(task, noAnimation ? "" : object)) complete(scene, noAnimation ? 0 : kDissolve);
  if (Module* module = game_.modules->Find("ho_" + scene)) module->ItemFound(task);
}

void HiddenObjects::HoItemFind(const std::string& scene, const std::string& object, const std::string& entry) {
  session(scene).start = 1;
  session(scene).found.push_back({"", object, object});
  game_.awards->CountTaskHoAchievement(scene);
  game_.sounds->SoundSfx("reserved/aud_ho_clk");
  game_.found->FxAnmObj(object);
  if (game_.ui.items->ItemRemove(entry)) complete(scene, 0);
  if (Module* module = game_.modules->Find("ho_" + scene)) module->ItemFound(object);
}

// The scene is won from the last find on, even if the game ends before the player has seen the prize. Until
// that comes nobody can leave.
void HiddenObjects::complete(const std::string& scene, double pause) {
  game_.locks->LockCustom(kLock, true);
  markWon(scene);
  if (Module* module = game_.modules->Find("ho_" + scene)) module->HoComplete();
  game_.timers->StartTimer(pause, [this] {
    game_.locks->LockCustom(kLock, false);
    DialogHo_Show();
  });
}

void HiddenObjects::markWon(const std::string& scene) {
  session(scene).done = 1;
  const std::string out = exit();
  if (!out.empty()) game_.progress->store().common.currentroom = out;
}

void HiddenObjects::ProcessHoStart(const std::string& scene) {
  // The names come from a saved game: nothing outside of the scene can have been found in it.
  const auto lies = [&](std::string object) {
    do object = game_.stage.parent(object);
    while (!object.empty() && object != "ho_" + scene);
    return !object.empty();
  };
  for (const Find& find : session(scene).found)
    if (lies(find.object)) game_.stage.remove(find.object);
}

void HiddenObjects::DialogHo_Show() {
  const std::string room = game_.rooms->GetCurrentRoom(), scene = GetObjectName(room);
  if (!isHiddenObjectScene(room)) return;
  game_.ui.tasks->Hide();
  game_.ui.items->Hide();
  report(game_, Report::SceneWon, scene);
  game_.ui.won->Show("spr_" + scene + "_win");
  markWon(scene);
  game_.awards->StopHoAchievements();
}

std::string HiddenObjects::exit() const {
  // Where scenes are played again for their own sake, whoever replays them decides where the player goes.
  const bool story = game_.level.type == "std" || game_.level.type == "ext";
  const auto found = game_.level.exitroom.find(game_.rooms->GetCurrentRoom());
  return story && found != game_.level.exitroom.end() ? found->second : "";
}

void HiddenObjects::DialogHo_Hide() {
  if (DialogHo_Hide_Custom) return std::exchange(DialogHo_Hide_Custom, {})();
  const std::string room = game_.rooms->GetCurrentRoom(), out = exit();
  Module* module = game_.modules->Find(room);
  if (module && module->DialogHo_Hide_Custom()) return;
  if (out.empty()) return;
  const std::string event = "win_" + GetObjectName(room);
  game_.events->CallEventHandler(event);
  game_.navigation->GotoRoom(out);
  game_.captions->ShowBbtAfter(event);
  game_.awards->ShowHoAchievements();
}

}  // namespace game
