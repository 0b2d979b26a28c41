#include "levels/common/rules/hidden_objects.h"

#include "interface/dialog_ho.h"
#include "interface/itempanel.h"
#include "interface/taskpanel.h"
#include "levels/common/rules/progress.h"
#include "levels/common/services/found_effect.h"
#include "levels/common/services/plus_markers.h"
#include "levels/common/services/sounds.h"
#include "shared/events.h"
#include "shared/game.h"
#include "shared/module.h"
#include "shared/names.h"
#include "shared/navigation.h"
#include "shared/rooms.h"

namespace game {

namespace {

// Hunts inside a zone, whose win comes after the dialog as well.
const std::map<std::string, std::string> kWonInRoom{{"rm_edorahouse", "win_childchest"},
                                                    {"rm_nearprison", "win_chestjailer"},
                                                    {"rm_nearcastle", "win_bones"},
                                                    {"rm_docks", "win_ship"},
                                                    {"rm_silverlake", "win_shack"},
                                                    {"rm_kennel", "win_medicineminiho"},
                                                    {"rm_mill", "win_stock"},
                                                    {"rm_underworldext", "win_dragonext"}};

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
  game_.ui.tasks->TaskUnmark(scene, task);
}

bool HiddenObjects::IsUnmarkedTask(const std::string& scene, const std::string& task) const {
  const auto& unmark = session(scene).unmark;
  const auto marked = unmark.find(task);
  return marked != unmark.end() && marked->second == 1;
}

void HiddenObjects::HoTaskFind(const std::string& object, const std::string& task, bool noAnimation) {
  const std::string room = game_.rooms->GetCurrentRoom(), scene = GetObjectName(room);
  session(scene).start = 1;
  session(scene).found.push_back({task, "", object});
  game_.ui.tasks->TaskComplete(scene, task, object, noAnimation);
  if (Module* module = game_.modules->Find(room)) module->ItemFound(task);
}

void HiddenObjects::HoItemFind(const std::string& object, const std::string& entry) {
  const std::string room = game_.rooms->GetCurrentRoom(), scene = GetObjectName(room);
  session(scene).start = 1;
  session(scene).found.push_back({"", object, object});
  game_.ui.items->ItemRemove(entry);
  if (Module* module = game_.modules->Find(room)) module->ItemFound(object);
  game_.sounds->SoundSfx("reserved/aud_ho_clk");
  game_.found->FxAnmObj(object);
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
  constexpr int won = 14;
  if (game_.platform.config.onDevice()) game_.platform.device.analytics(won, scene);
  game_.ui.won->Show("spr_" + scene + "_win");
  session(scene).done = 1;
  const std::string out = exit();
  if (!out.empty()) game_.progress->store().common.currentroom = out;
}

std::string HiddenObjects::exit() const {
  // Where scenes are played again for their own sake, whoever replays them decides where the player goes.
  const bool story = game_.level.type == "std" || game_.level.type == "ext";
  const auto found = game_.level.exitroom.find(game_.rooms->GetCurrentRoom());
  return story && found != game_.level.exitroom.end() ? found->second : "";
}

void HiddenObjects::DialogHo_Hide() {
  if (DialogHo_Hide_Custom) return std::exchange(DialogHo_Hide_Custom, {})();
  const std::string room = game_.rooms->GetCurrentRoom();
  Module* module = game_.modules->Find(room);
  if (module && module->DialogHo_Hide_Custom()) return;
  const auto inRoom = kWonInRoom.find(room);
  const std::string out = exit();
  if (inRoom != kWonInRoom.end()) {
    game_.events->CallEventHandler(inRoom->second);
  } else if (!out.empty()) {
    game_.events->CallEventHandler("win_" + GetObjectName(room));
    game_.navigation->GotoRoom(out);
  }
  game_.plusMarkers->CheckInvPlus();
}

}  // namespace game
