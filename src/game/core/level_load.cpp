#include "game/core/level_load.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/objective_button.h"
#include "game/interface/panels/inventory.h"
#include "game/phone/touch.h"
#include "game/rules/hints.h"
#include "game/services/background_videos.h"
#include "game/services/sounds.h"
#include "game/steps/hiding_places.h"
#include "game/steps/objects/first_state.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"

namespace game {

void makeModules(Game& game) {
  std::vector<Module*> modules;
  const auto make = [&](const ModuleMaker& maker) {
    Module* const module = game.modules->Add(maker(game));
    if (!module) return false;
    modules.push_back(module);
    game.stage.create(Kind::Group, module->name);
    return true;
  };
  if (game.level.items) make(game.level.items);
  for (const ModuleMaker& maker : game.level.modules) {
    if (!make(maker)) continue;
    game.level.room_names.push_back(modules.back()->name);
    game.stage.attach(modules.back()->name, Rooms::kHub);
  }
  // All objects are there before the first module declares anything, since steps speak of other places too.
  for (Module* module : modules) module->Tell();
  for (Module* module : modules) module->MakeObjects();
  hideWhatComes(game);
  for (const Module* module : modules) game.loadScene("levels/" + game.level.name + "/" + module->name);
  game.steps->Init();
  game.touch->findExits();
  for (Module* module : modules) game.platform.calls([&] { module->Init(); });
}

void bringBack(Game& game, ProgressStore& store) {
  for (const std::string& event : game.level.progress_names) {
    const ProgressEntry& entry = store.events[event];
    // Only puzzles and scenes can be left half done, and their subscribers know how to tell.
    const bool begun = entry.isHalfDone() && GetObjectPrefix(event) == "win";
    if (entry.done == 1 || begun) game.events->AddSubscribersToQueue(event);
  }
}

namespace {

// Items that open can be opened anywhere, so their steps happen where the one before did.
std::string roomOf(const Game& game, const std::string& step) {
  std::string room;
  for (const std::string& event : game.level.progress_names) {
    const HintRecord* record = game.hints->find(event);
    const std::string there = record ? record->room : "rm_" + GetObjectName(event);
    if (has(game.level.room_names, there)) room = there;
    if (event == step) break;
  }
  return room;
}

// What is given or done together with another step has that one, whatever was saved: it would never come again.
void completeSteps(const Game& game, ProgressStore& store) {
  for (const auto& [event, row] : game.steps->rows())
    if (const auto entry = store.events.find(event); entry != store.events.end() && entry->second.done == 1)
      for (const std::string& other : row.step.together) store.events[other].done = 1;
}

// Nobody can stand before a gift and behind its giver.
std::string giverOf(const Game& game, const std::string& step) {
  for (const std::string& event : game.level.progress_names) {
    const Steps::Row* row = game.steps->find(event);
    if (event == step || (row && has(row->step.together, step))) return event;
  }
  return "";
}

void standBefore(Game& game, ProgressStore& store, const std::string& step) {
  game.player.record.achievements.data = Value::object();
  game.player.record.task_current.erase(game.level.type);
  store.common.currentroom = roomOf(game, step);
  store.common.gamestart = true;
  bool before = true;
  for (const std::string& event : game.level.progress_names) {
    before = before && event != step;
    store.events[event] = {};
    // Whoever begins in the middle needs no lessons.
    store.events[event].done = store.events[event].start = before || event.starts_with("tutorial_");
    if (before) game.ui.objective->Update_FromSetEventDone(event);
  }
}

}  // namespace

bool LevelLoad(Game& game, const std::string& beginAt) {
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
  if (const std::string first = giverOf(game, beginAt); !first.empty()) standBefore(game, store, first);
  completeSteps(game, store);

  bringBack(game, store);
  for (const std::string& name : game.level.room_names) {
    Module* module = game.modules->Find(name);
    game.platform.calls([&] { module->Load(); });
  }
  game.rooms->SetAutosave(true);
  game.hintSearch->SmartHint_Init();
  game.sounds->SoundEnvInitAll();
  game.videos->VidStaticInitAll();

  // A room that this level doesn't have (an old or damaged save) would be an empty scene for ever.
  for (std::string* saved : {&store.common.currentroom, &store.common.currentmaproom})
    if (!has(game.level.room_names, *saved)) saved->clear();
  game.navigation->GotoStartRoom(game.level.startRoom, game.level.type == "scr");
  return true;
}

}  // namespace game
