#include "game/steps/hidden_objects.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/interface/inventory.h"
#include "game/interface/itempanel.h"
#include "game/interface/taskpanel.h"
#include "game/rules/awards.h"
#include "game/rules/drops.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/steps/effect.h"
#include "game/steps/sketch.h"
#include "game/toolkit/anim.h"

namespace game {

Names objectsOf(const HiddenObjectRows& scene, const HiddenThing& thing) {
  const std::string object = "spr_" + scene.name + "_" + thing.name;
  if (thing.count == 1) return {object};
  Names objects;
  for (int number = 1; number <= thing.count; ++number)
    objects.push_back(object + scene.numbered + std::to_string(number));
  return objects;
}

std::string zoneOf(const HiddenObjectRows& scene, const Reveal& reveal) {
  return "gfx_" + scene.name + "_unmark_" + reveal.thing + "_zone";
}

std::string partOf(const HiddenObjectRows& scene, const Reveal& reveal) {
  return "spr_" + scene.name + "_" + reveal.thing + "_part_1";
}

std::string thingOf(const HiddenObjectRows& scene, const Reveal& reveal) {
  return "spr_" + scene.name + "_" + reveal.thing;
}

namespace {
constexpr double kCarried = 666;  // in front of all that lies around
}

HiddenObjectScene::HiddenObjectScene(Game& game, HiddenObjectRows rows)
    : Module(game, "ho_" + rows.name), rows(std::move(rows)) {}

void HiddenObjectScene::Sketch() { sketch(game, rows); }

void HiddenObjectScene::Init() {
  const std::string room = "rm_" + rows.room, gate = "gho_" + rows.room + "_" + rows.name, win = "win_" + rows.name;
  game.level.exitroom[name] = room;
  for (const Note& note : rows.notes) game.notes->NoteInit(note);
  game.hints->hint[win] = {.type = "win", .room = room, .zz = name, .zz_gate = gate};
  game.events->AddSubscriber(win, [this, gate, win] {
    if (!game.progress->IsEventDone(win)) return;  // a scene that is only started comes back from a save as well
    game.ui.inventory->InventoryItemAdd("inv_" + rows.reward, "spr_" + rows.name + "_win");
    game.stage.remove(gate);
  });
  for (const HiddenThing& thing : rows.things)
    for (const std::string& object : objectsOf(rows, thing))
      if (Handler& press = game.stage[object].onPress; !press) press = [this, &thing, object] { find(thing, object); };
  for (const Reveal& reveal : rows.reveals) bind(reveal);
}

void HiddenObjectScene::PreOpen() {
  game.sounds->SoundEnv(rows.ambience);
  const std::string first = "opn_" + rows.name;
  if (!game.progress->IsEventDone(first)) {
    game.hiddenObjects->InitHo(rows.name);
    for (const Reveal& reveal : rows.reveals) game.hiddenObjects->SetMarkedTask(rows.name, reveal.thing);
    game.progress->SetEventDone(first);
  }
  restore();
  game.sounds->SoundHoTheme(true);
  game.awards->StartHoAchievements(rows.name);
  showPanel();
}

void HiddenObjectScene::PreClose() {
  game.sounds->SoundHoTheme(false);
  game.ui.tasks->Hide();
  game.ui.items->Hide();
}

void HiddenObjectScene::restore() {
  for (const Reveal& reveal : rows.reveals)
    if (game.hiddenObjects->IsUnmarkedTask(rows.name, reveal.thing)) settle(reveal);
  game.hiddenObjects->ProcessHoStart(rows.name);
}

void HiddenObjectScene::showPanel() {
  std::vector<HoTask> tasks;
  std::vector<HoItem> items;
  for (const HiddenThing& thing : rows.things) {
    const Names objects = objectsOf(rows, thing);
    HoTask task{thing.name, thing.count};
    for (const std::string& object : objects) task.hint.push_back({object});
    HoItem item{thing.name, objects};
    for (const Reveal& reveal : rows.reveals) {
      if (reveal.thing != thing.name) continue;
      Names before{zoneOf(rows, reveal)};
      if (!reveal.part.empty()) before.push_back(partOf(rows, reveal));
      item.hint.insert(item.hint.end(), before.begin(), before.end());
      task.marked = true;
      task.hint.push_back(std::move(before));
    }
    tasks.push_back(std::move(task));
    items.push_back(std::move(item));
  }
  if (rows.pictures) game.ui.items->Show(rows.name, items);
  else game.ui.tasks->Show(rows.name, std::move(tasks));
}

void HiddenObjectScene::find(const HiddenThing& thing, const std::string& object) {
  if (rows.pictures) game.hiddenObjects->HoItemFind(object, "itm_" + rows.name + "_" + thing.name);
  else game.hiddenObjects->HoTaskFind(object, thing.name);
}

void HiddenObjectScene::bind(const Reveal& row) {
  const std::string zone = zoneOf(rows, row), part = partOf(rows, row), shadow = part + "_sh";
  Object& object = game.stage[row.part.empty() ? zone : part];
  object.onEnter = [this, &row] { game.cursors->ShCur(row.part.empty() ? CURSOR_HAND : CURSOR_GET); };
  object.onLeave = [this] { game.cursors->ShCur(CURSOR_DEFAULT); };
  if (row.part.empty()) return void(object.onPress = [this, &row] { unmark(row); });
  object.draggable = true;
  const double rests = object.depth;
  object.onDragStart = [this, part, shadow] {
    game.stage[part].depth = kCarried;
    game.stage[shadow].visible = false;
  };
  object.onDrop = [this, &row, zone, part, shadow, rests] {
    if (game.drops->ApplyCheck(part, zone, false)) return unmark(row);
    game.stage[part].depth = rests;
    game.stage[shadow].visible = true;
  };
}

void HiddenObjectScene::unmark(const Reveal& row) {
  if (!game.locks->Lock(true)) return;
  const std::string part = partOf(rows, row);
  apply(game, {remove(zoneOf(rows, row)), remove(part), remove(part + "_sh"), reveal(thingOf(rows, row))});
  // It counts as done only now, so a game that ends before begins here again.
  const Action end = [this, &row] {
    game.locks->Lock(false);
    game.hiddenObjects->UnmarkTask(rows.name, row.thing);
    settle(row);
  };
  game.anim->AnimPlay(row.animation, row.sequence, end, row.sound);
}

void HiddenObjectScene::settle(const Reveal& row) {
  const std::string part = partOf(rows, row), thing = thingOf(rows, row);
  apply(game, {remove(zoneOf(rows, row)), remove(part), remove(part + "_sh"), stand(row.animation, row.sequence),
               enable(thing), opacity(thing, 1)});
}

}  // namespace game
