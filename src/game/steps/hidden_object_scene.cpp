#include "game/steps/hidden_object_scene.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/task_panel.h"
#include "game/phone/touch.h"
#include "game/rules/awards.h"
#include "game/rules/drops.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/services/found_effect.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/effect.h"
#include "game/steps/objects/place_objects.h"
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
  return reveal.zone.empty() ? "gfx_" + scene.name + "_unmark_" + reveal.name + "_zone" : reveal.zone;
}

std::string partOf(const HiddenObjectRows& scene, const Reveal& reveal) {
  return reveal.piece.empty() ? "spr_" + scene.name + "_" + reveal.name + "_part_1" : reveal.piece;
}

std::string thingOf(const HiddenObjectRows& scene, const Reveal& reveal) {
  return "spr_" + scene.name + "_" + reveal.name;
}

namespace {
constexpr double kCarried = 666;  // in front of all that lies around
constexpr engine::Colour kShadow{0.12, 0.1, 0.14}, kMarkedShadow{0.5, 0.22, 0.05};
}  // namespace

HiddenObjectScene::HiddenObjectScene(Game& game, HiddenObjectRows rows)
    : Module(game, "ho_" + rows.name), rows(std::move(rows)) {}

void HiddenObjectScene::MakeObjects() { makeObjects(game, rows); }

void HiddenObjectScene::Init() {
  const std::string room = "rm_" + rows.room, gate = "gho_" + rows.room + "_" + rows.name, win = "win_" + rows.name;
  game.level.exitroom[name] = room;
  for (const Note& note : rows.notes) game.notes->NoteInit(note);
  game.hints->hint[win] = {.type = "win", .room = room, .zz = name, .zz_gate = gate};
  game.events->AddSubscriber(win, [this, gate, win] {
    if (!game.progress->IsEventDone(win)) return;  // a scene that is only started comes back from a save as well
    game.ui.inventory->InventoryItemAdd("inv_" + rows.reward, "spr_" + rows.name + "_win");
    if (rows.rewardOpens) game.stage["inv_" + rows.reward].draggable = false;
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
  firstVisit_ = !game.progress->IsEventDone(first);
  if (firstVisit_) {
    game.hiddenObjects->InitHo(rows.name);
    for (const Reveal& reveal : rows.reveals) game.hiddenObjects->SetMarkedTask(rows.name, reveal.name);
    game.events->Happen(first);
  }
  game.hiddenObjects->ProcessHoStart(rows.name);
  game.sounds->SoundHoTheme(true);
  game.awards->StartHoAchievements(rows.name);
  showPanel();
  for (const HiddenThing& thing : rows.things)
    if (isDone(thing.name)) settleContour(thing.name);
  refresh();
}

void HiddenObjectScene::Open() {
  if (firstVisit_) game.captions->ShowBbtOpn(name);
  if (game.level.type == "std")
    for (const std::string& lesson : rows.lessons) game.tutorial->first(lesson);
  goOn();
}

// The first lesson says how things are found here.
void HiddenObjectScene::ItemFound(const std::string&) {
  if (!rows.lessons.empty()) game.tutorial->known(rows.lessons.front());
}

void HiddenObjectScene::PreClose() {
  game.sounds->SoundHoTheme(false);
  game.ui.tasks->Hide();
  game.ui.items->Hide();
}

const HiddenThing* HiddenObjectScene::thingNamed(const std::string& name) const {
  const auto found = std::find_if(rows.things.begin(), rows.things.end(),
                                  [&](const HiddenThing& thing) { return thing.name == name; });
  return found == rows.things.end() ? nullptr : &*found;
}

const Reveal* HiddenObjectScene::revealOf(const HiddenThing& thing) const {
  const auto found = std::find_if(rows.reveals.begin(), rows.reveals.end(),
                                  [&](const Reveal& reveal) { return reveal.name == thing.name; });
  return found == rows.reveals.end() ? nullptr : &*found;
}

bool HiddenObjectScene::isFree(const std::string& name) const {
  return game.hiddenObjects->IsUnmarkedTask(rows.name, name);
}

bool HiddenObjectScene::isDone(const std::string& name) const {
  const HiddenThing* thing = thingNamed(name);
  if (!thing) return isFree(name);
  const std::string found = rows.pictures ? objectsOf(rows, *thing).front() : name;
  return game.hiddenObjects->found(rows.name, found) >= thing->count;
}

bool HiddenObjectScene::areDone(const Names& names) const {
  return std::all_of(names.begin(), names.end(), [this](const std::string& name) { return isDone(name); });
}

bool HiddenObjectScene::canBeTaken(const HiddenThing& thing) const {
  const Reveal* reveal = revealOf(thing);
  if (reveal && !isFree(reveal->name)) return false;
  return areDone(thing.after) && (!rows.pictures || game.ui.items->holds("itm_" + rows.name + "_" + thing.name));
}

void HiddenObjectScene::refresh() {
  for (const HiddenThing& thing : rows.things) {
    const bool open = canBeTaken(thing);
    for (const std::string& name : objectsOf(rows, thing)) {
      if (game.hiddenObjects->isFound(rows.name, name)) continue;
      Object& object = game.stage[name];
      object.input = open;
      if (!revealOf(thing)) continue;
      object.visible = open || coming_.contains(thing.name);
      if (const std::string contour = contourOf(thing.name); open && game.stage.exists(contour))
        game.stage[contour].tint = kShadow;
    }
  }
  for (const Reveal& reveal : rows.reveals) {
    if (coming_.contains(reveal.name)) continue;
    if (isFree(reveal.name)) {
      settle(reveal);
      continue;
    }
    const std::string zone = zoneOf(rows, reveal), part = partOf(rows, reveal);
    const bool now = !reveal.byItself && areDone(reveal.after);
    game.stage[zone].input = game.stage[zone].visible = game.stage[part].input = now;
    game.stage[zone + "_ghost"].input = !now;
    if (!reveal.partLies.empty()) game.stage[part].visible = game.stage[part + "_sh"].visible = now;
  }
}

void HiddenObjectScene::goOn() {
  refresh();
  for (const Reveal& reveal : rows.reveals)
    if (reveal.byItself && !isFree(reveal.name) && areDone(reveal.after)) unmark(reveal);
}

// The thing itself, and then all that has to be done before: what can't be done yet takes no input.
std::vector<Names> HiddenObjectScene::hintsFor(const HiddenThing& thing) const {
  std::vector<Names> groups;
  for (const std::string& object : objectsOf(rows, thing)) groups.push_back({object});
  const std::function<void(const std::string&)> add = [&](const std::string& name) {
    for (const Reveal& reveal : rows.reveals) {
      if (reveal.name != name) continue;
      Names group{zoneOf(rows, reveal)};
      if (!reveal.part.empty()) group.push_back(partOf(rows, reveal));
      if (!reveal.byItself) groups.push_back(std::move(group));
      std::for_each(reveal.after.begin(), reveal.after.end(), add);
    }
  };
  add(thing.name);
  std::for_each(thing.after.begin(), thing.after.end(), add);
  return groups;
}

void HiddenObjectScene::showPanel() {
  std::vector<HoTask> tasks;
  std::vector<HoItem> items;
  for (const HiddenThing& thing : rows.things) {
    const Reveal* reveal = revealOf(thing);
    tasks.push_back({thing.name, thing.count, reveal && !reveal->byItself, hintsFor(thing)});
    HoItem item{thing.name, {}};
    for (const Names& group : tasks.back().hint) item.hint.insert(item.hint.end(), group.begin(), group.end());
    items.push_back(std::move(item));
  }
  if (rows.pictures) game.ui.items->Show(rows.name, items, rows.atOnce);
  else game.ui.tasks->Show(rows.name, std::move(tasks));
}

void HiddenObjectScene::find(const HiddenThing& thing, const std::string& object) {
  if (const std::string contour = contourOf(thing.name); game.stage.exists(contour)) game.found->FxAnmObj(contour);
  if (rows.pictures) game.hiddenObjects->HoItemFind(rows.name, object, "itm_" + rows.name + "_" + thing.name);
  else game.hiddenObjects->HoTaskFind(rows.name, object, thing.name);
  goOn();
}

void HiddenObjectScene::taken(const HiddenThing& thing, const std::string& object) {
  game.hiddenObjects->HoTaskFind(rows.name, object, thing.name, true);
  goOn();
}

std::string HiddenObjectScene::contourOf(const std::string& thing) const {
  return "spr_" + rows.name + "_taskpanel_" + thing + "_contour";
}

void HiddenObjectScene::settleContour(const std::string& thing) { game.stage.remove(contourOf(thing)); }

Object& HiddenObjectScene::sketchContour(const std::string& name, const std::string& parent, double size) {
  Object& contour = game.stage.create(Kind::Sprite, contourOf(name), parent);
  contour.picture = "things/" + thingNamed(name)->drawing;
  const Reveal* reveal = revealOf(*thingNamed(name));
  contour.tint = reveal && !reveal->byItself ? kMarkedShadow : kShadow;
  contour.width = contour.height = size;
  return contour;
}

void HiddenObjectScene::bind(const Reveal& row) {
  const std::string zone = zoneOf(rows, row), part = partOf(rows, row), shadow = part + "_sh";
  if (row.byItself) return;
  if (row.part.empty()) {
    game.cursors->showOver(game.stage[zone], CURSOR_HAND);
    return void(game.stage[zone].onPress = [this, &row] { unmark(row); });
  }
  if (row.idle)
    for (const std::string& place : {zone, zone + "_ghost"}) {
      game.cursors->showOver(game.stage[place], CURSOR_USE);
      game.stage[place].onPress = [this, &row] {
        game.anim->Need(row.animation, row.idle->sequence, row.idle->caption, row.idle->sound);
      };
    }
  Object& object = game.stage[part];
  game.cursors->showOver(object, CURSOR_GET);
  object.draggable = true;
  object.onDragStart = [this, part, shadow] {
    game.sounds->SoundSfx("reserved/aud_get");
    game.platform.input.homeBy([this, part, shadow, before = engine::Properties(game.stage[part])] {
      game.stage[part].copy(before);
      game.stage[shadow].visible = true;
    });
    game.stage[part].depth = kCarried;
    game.stage[shadow].visible = false;
  };
  object.onDrop = [this, &row, zone, part] {
    for (const std::string& place : {zone, row.around})
      if (game.drops->ApplyCheck(part, place, false)) {
        game.platform.input.putDown(part);
        return unmark(row);
      }
    // What needs only a click opens all the same.
    for (const Reveal& other : rows.reveals)
      if (other.part.empty() && game.drops->ApplyCheck(part, zoneOf(rows, other), false)) return unmark(other);
    if (row.missed.empty()) game.drops->SoundWrong();
    else game.sounds->SoundSfx(row.missed);
  };
}

void HiddenObjectScene::unmark(const Reveal& row) {
  // A quick player goes on meanwhile, but for what ends a part of the scene.
  const bool holds = row.byItself && !row.meanwhile;
  if (coming_.contains(row.name) || (holds && !game.locks->Lock(true))) return;
  if (holds) game.touch->resetZoom();  // it may happen where the player isn't looking
  coming_.insert(row.name);
  game.platform.input.restHere(engine::Input::kDouble);  // what lies below has to be seen first
  const std::string part = partOf(rows, row);
  apply(game, {remove(zoneOf(rows, row)), remove(part + "_sh"), reveal(thingOf(rows, row))});
  if (!row.moves) game.stage.remove(part);
  if (row.moves) game.stage[part].input = false;
  else if (!row.opened.empty()) uncover(row);
  else if (!row.cover.empty())
    game.motion.animate(row.animation, Channel::Opacity,
                        {{0, Even, 1}, {game.stage[row.animation].clips[row.sequence].seconds, SpeedUp, 0}});
  // It counts as done only now, so a game that ends before begins here again.
  const Action end = [this, &row, holds] {
    if (holds) game.locks->Lock(false);
    coming_.erase(row.name);
    game.hiddenObjects->UnmarkTask(rows.name, row.name);
    goOn();
  };
  if (!row.moves) return game.anim->AnimPlay(row.animation, row.sequence, end, row.sound);
  game.sounds->SoundSfx(row.sound);
  row.moves(end);
}

void HiddenObjectScene::settle(const Reveal& row) {
  const std::string zone = zoneOf(rows, row), part = partOf(rows, row);
  apply(game, {remove(zone), remove(zone + "_ghost"), remove(part), remove(part + "_sh")});
  if (!row.animation.empty()) apply(game, {stand(row.animation, row.sequence)});
  if (!row.opened.empty()) uncover(row);
  else if (!row.cover.empty()) game.stage[row.animation].opacity = 0;
}

void HiddenObjectScene::uncover(const Reveal& row) {
  game.stage[row.animation].picture = "things/" + row.opened;
  game.stage[row.animation].tint = {};
}

}  // namespace game
