#include "game/core/level_load.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/interface/button_hint.h"
#include "game/interface/button_task.h"
#include "game/interface/inventory.h"
#include "game/phone/touch.h"
#include "game/rules/hints.h"
#include "game/services/background_videos.h"
#include "game/services/sounds.h"
#include "game/steps/hiding_places.h"
#include "game/steps/sketch.h"
#include "game/steps/steps.h"

namespace game {

namespace {

void makeModules(Game& game) {
  std::vector<Module*> modules;
  const auto make = [&](const ModuleMaker& maker) -> const std::string& {
    Module& module = game.modules->Add(maker(game));
    modules.push_back(&module);
    game.stage.create(Kind::Group, module.name);
    return module.name;
  };
  if (game.level.items) make(game.level.items);
  for (const ModuleMaker& maker : game.level.modules) {
    game.level.room_names.push_back(make(maker));
    game.stage.attach(game.level.room_names.back(), Rooms::kHub);
  }
  // All objects are there before the first module declares anything, since steps speak of other places too.
  for (Module* module : modules) module->Tell();
  for (Module* module : modules) module->Sketch();
  hideWhatComes(game);
  for (const Module* module : modules) game.loadScene("levels/" + game.level.name + "/" + module->name);
  game.steps->Init();
  game.touch->findExits();
  for (Module* module : modules) game.platform.calls([&] { module->Init(); });
}

std::string roomOf(const Game& game, const std::string& event) {
  const HintRecord* record = game.hints->find(event);
  return record ? record->room : "rm_" + GetObjectName(event);
}

void applyJump(Game& game, ProgressStore& store, const Jump& jump) {
  game.player.record.achievements.data = Value::object();
  store.common.currentroom = jump.room.empty() ? roomOf(game, jump.first) : jump.room;
  bool before = !jump.first.empty();
  for (const std::string& event : game.level.progress_names) {
    before = before && event != jump.first;
    store.events[event] = {};
    // Whoever begins in the middle needs no lessons.
    const bool lesson = !jump.first.empty() && event.starts_with("tutorial_");
    store.events[event].done = store.events[event].start = before || lesson;
    if (before) game.ui.objective->Update_FromSetEventDone(event);
  }
}

}  // namespace

bool LevelLoad(Game& game, const std::optional<Jump>& jump) {
  if (!game.player.Load()) {
    game.platform.log.line("FATAL ERROR!!! Save doesn't exist!");
    return false;
  }
  makeModules(game);
  layCollectibles(game);
  ProfileRecord& record = game.player.record;
  record.currentprogress = game.level.type;
  ProgressStore& store = record.current();
  store.common.chapter = game.level.name;
  UpdateGameMode(game);
  game.ui.inventory->InventoryAutoHideLoad();
  game.ui.hint->Reload(store.common.hinttimer);
  if (jump) applyJump(game, store, *jump);

  // This is how a saved game comes back: whatever is done happens again, onto the fresh scenes, each
  // room's share when the player enters it.
  for (const std::string& event : game.level.progress_names) {
    const ProgressEntry& entry = store.events[event];
    // Only puzzles and scenes can be left half done, and their subscribers know how to tell.
    const bool begun = entry.start == 1 && GetObjectPrefix(event) == "win";
    if (entry.done == 1 || begun) game.events->AddSubscribersToQueue(event);
  }
  for (const std::string& name : game.level.room_names) {
    Module* module = game.modules->Find(name);
    game.platform.calls([&] { module->Load(); });
  }
  game.rooms->SetAutosave(true);
  game.hintSearch->SmartHint_Init();
  game.sounds->SoundEnvInitAll();
  game.videos->VidStaticInitAll();

  // A room that this level doesn't have (an old or damaged save) would be an empty scene for ever.
  const Names& rooms = game.level.room_names;
  for (std::string* saved : {&store.common.currentroom, &store.common.currentmaproom})
    if (std::find(rooms.begin(), rooms.end(), *saved) == rooms.end()) saved->clear();
  game.navigation->GotoStartRoom(game.level.startRoom, game.level.type == "scr");
  return true;
}

}  // namespace game
