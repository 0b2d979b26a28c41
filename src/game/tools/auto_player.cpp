#include "game/tools/auto_player.h"

#include <algorithm>
#include <deque>

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/hints/search.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/interface/map/map.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/gates.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/near_view.h"
#include "game/services/notes.h"
#include "game/steps/steps.h"

namespace game {

namespace {

const std::string kHint = "obj_int_button_hint_button", kSkip = "obj_int_button_skip_button";
const std::string kTab = "spr_int_inventory_tab";
const std::string kMap = "obj_int_button_map", kCloseMap = "obj_map_btn_close";
const std::string kCloseItem = "btn_int_complex_inv_impl_close", kTeleport = "obj_int_dialog_hint_teleport";
const Names kLights{"obj_hint_", "pfx_int_effects_ho_hint_"};

// What wants a press before the story goes on.
const Names kInTheWay{"obj_int_dialog_character_input",
                      "obj_int_dialog_story_input",
                      "anm_entrypoint_intro",
                      "obj_int_tutorial_buttons_right",
                      "obj_int_dialog_ho_button",
                      "obj_dialog_transpanent",
                      kTeleport};

// What the lights of the hint gather around.
Names lit(const Object& place) {
  Names targets;
  for (const Object* object : Stage::ordered(place)) {
    if (!object->active) continue;
    const std::string& name = object->name;
    const auto light = std::ranges::find_if(kLights, [&](const auto& start) { return name.starts_with(start); });
    if (light != kLights.end()) targets.push_back(name.substr(light->size()));
    else
      for (const std::string& below : lit(*object)) targets.push_back(below);
  }
  return targets;
}

// The first look at a room is a step as well: much begins only then.
std::string roomOpenedBy(const std::string& step) {
  return step.starts_with("opn_") ? "rm_" + GetObjectName(step) : "";
}

}  // namespace

AutoPlayer::AutoPlayer(Game& game, Choice choice) : game_(game), hand_(game.platform), choice_(std::move(choice)) {}

bool AutoPlayer::turn() {
  problem_.clear();  // what it gave up may have happened all the same
  if (!game_.platform.input.dragged().empty()) {
    acted_ = deed(step_).has_value();
    return tried(pressed_, hand_.putOn(pressed_));
  }
  if (const std::string first = inTheWay(); !first.empty()) return press(first);
  if (game_.ui.map->isOpen()) return useMap();
  ways_ = lookAround();
  const bool free = std::exchange(acted_, false) || isDone(step_);
  const std::string last = std::exchange(step_, choice_(free ? "" : step_));
  if (step_.empty()) return false;
  if (const std::string hunt = huntOver(step_); !hunt.empty()) step_ = hunt;
  if (step_ != last) shown_.reset();
  if (const std::string why = obstacle(step_); !why.empty() && !besidePuzzle(step_)) return tried("", why);
  if (looksAtMap > 0 && hand_.reach(kMap)) {
    --looksAtMap;
    return press(kMap);
  }
  if (shown_) return perform(*std::exchange(shown_, {}));
  const std::string way = wayTo(step_);
  if (way.empty() && detour)
    if (const auto first = detour(step_)) {
      if (!first->empty()) hand_.click(*first);
      hand_.letGo();
      if (!first->empty()) return true;
      presses_ = 0;  // none was in vain, but the story must still move
      return tried("", "somebody else was to do it");
    }
  const std::optional<Deed> next = way.empty() ? deed(step_) : Deed{"", way};
  if (!next) return solve();
  if (compareHint(*next)) return true;
  acted_ = way.empty() && next->item.empty();
  return perform(*next);
}

// Nothing is tried for ever.
bool AutoPlayer::tried(const std::string& target, const std::string& problem) {
  Story now;
  for (const auto& [step, entry] : game_.progress->store().events) now.done += entry.done + entry.start;
  if (const ProgressEntry* entry = game_.progress->find(step_)) now.entry = *entry;
  if (now != before_) {
    turns_ = presses_ = 0;
    trouble_.clear();
  }
  before_ = now;
  if (!problem.empty()) trouble_ = problem;
  presses_ = target.empty() || target == pressed_ ? presses_ + 1 : 0;
  pressed_ = target;
  if (presses_ < mostPresses && ++turns_ < mostTurns) return true;
  problem_ = complaint(trouble_.empty() ? "nothing comes of pressing " + target : trouble_);
  return false;
}

std::string AutoPlayer::complaint(const std::string& problem) const {
  const std::string room = game_.rooms->GetCurrentRoom(), place = game_.navigation->GetCurrentPlace();
  return step_ + " can't be done from " + place + (place == room ? "" : " (" + room + ")") + ": " + problem;
}

bool AutoPlayer::press(const std::string& target) {
  const std::string problem = hand_.click(target);
  const bool fakes = !problem.empty() && pressesBeforeFake > 0 && presses_ >= pressesBeforeFake;
  if (!fakes) return tried(target, problem);
  game_.platform.log.line("ERROR: " + complaint(problem) + ". It is pressed all the same.");
  game_.platform.calls([&] { game_.stage[target].onPress({target, {}}); });
  return tried(target, problem);
}

bool AutoPlayer::perform(const Deed& deed) {
  const std::string& first = deed.item.empty() ? deed.target : deed.item;
  if (const std::string cover = uncovers(first); !cover.empty()) return press(cover);
  if (deed.item.empty()) return press(deed.target);
  return tried(deed.target, hand_.pickUp(deed.item));
}

// What has to be pressed before a thing in the bar can be. The bar may have hidden itself, and it shows only a few
// things at a time: the others wait in slots without size on both sides.
std::string AutoPlayer::uncovers(const std::string& item) const {
  if (!isItem(item)) return "";
  if (hand_.reach(kTab)) return kTab;
  const Object* slot = game_.stage.find(game_.ui.inventory->slotOf(item));
  if (!slot || slot->scaleX > 0) return "";
  return slot->x < 0 ? "obj_int_inventory_btn_left" : "obj_int_inventory_btn_right";
}

std::string AutoPlayer::inTheWay() const {
  if (const std::string note = game_.notes->NoteOpened(); !note.empty()) return note;
  const auto found =
      std::ranges::find_if(kInTheWay, [this](const auto& object) { return hand_.reach(object).has_value(); });
  return found == kInTheWay.end() ? "" : *found;
}

bool AutoPlayer::isDone(const std::string& step) const { return !step.empty() && game_.progress->IsEventDone(step); }

// A hunt covers what else there is to do in its place, so it comes first.
std::string AutoPlayer::huntOver(const std::string& step) const {
  const std::string place = game_.navigation->GetCurrentPlace();
  const auto isHere = [&](const std::string& other) {
    const HintRecord* record = game_.hints->find(other);
    return record && record->zz == place;
  };
  if (!isHere(step) || !hand_.reach("back obj_" + GetObjectName(place) + "_ho_root")) return "";
  const Names& story = game_.level.progress_names;
  const auto hunt = std::ranges::find_if(
      story, [&](const std::string& other) { return other.starts_with("win_") && !isDone(other) && isHere(other); });
  return hunt == story.end() ? "" : *hunt;
}

bool AutoPlayer::nearPuzzle() const { return hand_.reach(kSkip).has_value(); }

bool AutoPlayer::besidePuzzle(const std::string& step) const {
  return game_.nearView->isNear() && step != game_.nearView->near();
}

Names AutoPlayer::possible() const {
  Names steps;
  for (const std::string& step : game_.level.progress_names)
    if (!isDone(step) && obstacle(step).empty()) steps.push_back(step);
  return steps;
}

std::string AutoPlayer::nextOfStory() const {
  // A puzzle in play takes the place of the hint.
  if (const std::string puzzle = "win_" + game_.puzzles->current_mg; nearPuzzle() && !isDone(puzzle)) return puzzle;
  const std::string hinted = game_.hintSearch->next();
  if (!hinted.empty() && obstacle(hinted).empty()) return hinted;
  const Names now = possible();
  if (!now.empty()) return now.front();
  const Names& story = game_.level.progress_names;
  const auto next = std::ranges::find_if(story, [this](const std::string& step) {
    return !isDone(step) && (game_.hints->find(step) || !roomOpenedBy(step).empty());
  });
  return next == story.end() ? "" : *next;
}

// Which places can be walked to, and through which gate of which place each is entered.
AutoPlayer::Ways AutoPlayer::lookAround(bool throughShutGates) const {
  Ways ways;
  std::deque<std::string> open{game_.rooms->GetCurrentRoom()};
  ways[open.front()] = {};
  for (; !open.empty(); open.pop_front())
    for (const std::string& gate : game_.stage.children(open.front())) {
      const std::string target = gateTarget(gate);
      if (target.empty() || isZone(target) || !game_.modules->Find(target)) continue;
      if (!throughShutGates && !shut(gate).empty()) continue;
      if (ways.try_emplace(target, Way{open.front(), gate}).second) open.push_back(target);
    }
  return ways;
}

Names AutoPlayer::gatesTo(const std::string& room, const Ways& ways) const {
  Names gates;
  for (auto way = ways.find(room); way != ways.end() && !way->second.gate.empty(); way = ways.find(way->second.from))
    gates.insert(gates.begin(), way->second.gate);
  return gates;
}

std::string AutoPlayer::shut(const std::string& gate) const {
  const Object& way = game_.stage[gate];
  return way.input && way.visible ? "" : gate + (game_.stage.exists(gate) ? " is shut" : " is missing");
}

std::string AutoPlayer::shutWay(const std::string& room) const {
  if (ways_.contains(room)) return "";
  for (const std::string& gate : gatesTo(room, lookAround(true)))
    if (const std::string why = shut(gate); !why.empty()) return why + " in " + game_.stage.parent(gate);
  return "no way leads to " + room;
}

std::string AutoPlayer::obstacle(const std::string& step) const {
  const HintRecord* record = game_.hints->find(step);
  if (!record) {
    const std::string room = roomOpenedBy(step);
    return room.empty() ? "nothing tells how it is done" : shutWay(room);
  }
  const Stage& stage = game_.stage;
  const std::string place = record->zz.value_or(record->room);
  const auto inBar = [this](const std::string& item) {
    return game_.ui.inventory->holds(item) ? "" : item + " isn't in the bar";
  };
  std::string why;
  if (record->room == kItemScenes) why = inBar(record->zz_gate);
  else why = shutWay(isZone(place) ? record->room : place);
  if (why.empty() && isZone(place)) why = shut(record->zz_gate);
  if (!why.empty() || isHiddenObjectScene(place)) return why;

  const Steps::Row* row = game_.steps->find(step);
  if (!row && record->get_obj.empty()) return "no row tells how it is done";
  const std::string& target = row ? row->step.thing : record->get_obj;
  if (isMiniGame(target))
    return game_.hints->ZzCompleteCheck(target, "use") ? "" : "something is still missing in " + target;
  // A puzzle that is near already has no spot to press.
  if (step == game_.nearView->near()) return "";
  const Object* thing = stage.find(target);
  if (!thing) return target + " is missing";
  if (!thing->input || !thing->active) return target + " takes no input";
  for (thing = thing->parent; thing && thing->name != place; thing = thing->parent)
    if (!thing->visible || !thing->input) return target + " lies in " + thing->name + ", which is closed";
  if (!thing) return target + " isn't in " + place;
  if (!row || row->step.kind != Step::Kind::Use) return "";
  if (why = inBar(record->inv_obj); !why.empty()) return why;
  return stage[record->inv_obj].draggable ? "" : record->inv_obj + " can't be picked up";
}

std::string AutoPlayer::wayTo(const std::string& step) const {
  const HintRecord* record = game_.hints->find(step);
  const std::string place = record ? record->zz.value_or(record->room) : roomOpenedBy(step);
  const std::string here = game_.navigation->GetCurrentPlace();
  if (besidePuzzle(step)) return game_.zones->GetSubRoomExitButton();
  return here == place ? "" : enter(place, record);
}

std::string AutoPlayer::enter(const std::string& place, const HintRecord* record) const {
  const std::string here = game_.navigation->GetCurrentPlace(), screen = game_.rooms->GetCurrentRoom();
  if (record && record->room == kItemScenes) {
    if (game_.stage[game_.ui.inventory->name].input) return record->zz_gate;
    // A puzzle that fills the screen has taken the place of the bar.
    const auto out = std::ranges::find_if(ways_, [&](const auto& way) { return way.second.from == screen; });
    return out == ways_.end() ? "" : out->second.gate;
  }
  if (isItem(here)) return kCloseItem;
  const std::string around = game_.zones->GetSubRoomOwner(place);
  if (!around.empty() && here != around) return enter(around, nullptr);
  if (isZone(here) && here != around) return game_.zones->GetSubRoomExitButton();
  const Names gates = gatesTo(isZone(place) ? game_.hintSearch->roomOf(place) : place, ways_);
  if (!gates.empty()) return gates.front();
  return record ? record->zz_gate : game_.hintSearch->gateTo(place);
}

std::optional<AutoPlayer::Deed> AutoPlayer::deed(const std::string& step) const {
  const Steps::Row* row = game_.steps->find(step);
  if (!row) {
    const HintRecord* record = game_.hints->find(step);  // of a hunt that has no rows
    return record && !record->get_obj.empty() ? std::optional(Deed{"", record->get_obj}) : std::nullopt;
  }
  const Step& told = row->step;
  if (told.kind == Step::Kind::Win || told.hint) return {};
  return Deed{told.kind == Step::Kind::Use ? "inv_" + told.item : "", told.thing};
}

// What has to be solved is skipped, where there is a button for that, and else done as the hint shows it.
bool AutoPlayer::solve() {
  if (nearPuzzle()) {
    game_.ui.skip->Reload(0);
    if (skipsAllowed(game_)) return press(kSkip);
    const bool inItem = game_.ui.viewer->IsOnScreen();
    if (Module* module = game_.modules->Find(inItem ? game_.level.inventory() : game_.rooms->GetCurrentRoom()))
      module->Skip();
    return tried(kSkip, "");
  }
  if (isHiddenObjectScene(game_.rooms->GetCurrentRoom()) && !hintsAllowed(game_)) {
    game_.hiddenObjects->DialogHo_Show();
    return true;
  }
  shown_ = askForHint();
  return tried(shown_ ? shown_->target : "", shown_ ? "" : "no hint shows how it is done");
}

std::optional<AutoPlayer::Deed> AutoPlayer::askForHint() {
  const HintRecord* record = game_.hints->find(step_);
  if (hintsAllowed(game_)) {
    game_.ui.hint->Reload(0);
    hand_.click(kHint);
  } else if (record && record->customhint) {
    record->customhint();
  } else if (record) {
    return Deed{"", record->use_place};
  }
  Deed deed;
  for (const std::string& target : lit(game_.stage[Stage::kRoot]))
    if (!target.starts_with("itm_")) {  // the panel only says what to look for
      const bool moves = isItem(target) || game_.stage[target].draggable;
      (moves && deed.item.empty() ? deed.item : deed.target) = target;  // of two pieces, one is put on the other
    }
  if (deed.target.empty()) std::swap(deed.item, deed.target);
  return deed.target.empty() ? std::nullopt : std::optional(deed);
}

// A person who is lost has to be shown the same.
bool AutoPlayer::compareHint(const Deed& deed) {
  const std::string here = game_.navigation->GetCurrentPlace() + " " + step_;
  if (!asksForHints || asked_ == here || !hintsAllowed(game_) || nearPuzzle()) return false;
  asked_ = here;
  const std::optional<Deed> shown = askForHint();
  if (shown == deed || hand_.reach(kTeleport)) return true;
  const auto told = [](const Deed& one) { return one.item.empty() ? one.target : one.item + " for " + one.target; };
  game_.platform.log.line("ERROR: for " + step_ + " in " + game_.navigation->GetCurrentPlace() + " the hint shows " +
                          (shown ? told(*shown) : "nothing") + " and not " + told(deed));
  return true;
}

// It leads to the room of the next step, or it is put away again.
bool AutoPlayer::useMap() {
  const HintRecord* record = game_.hints->find(step_);
  const std::string room = MapPages::target(GetObjectName(record ? record->room : roomOpenedBy(step_)));
  return press(pressed_ != room && hand_.reach(room) ? room : kCloseMap);
}

}  // namespace game
