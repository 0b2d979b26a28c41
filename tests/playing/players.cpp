#include "playing/players.h"

#include <algorithm>
#include <deque>
#include <set>

#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/complex_inv.h"
#include "game/interface/inventory.h"
#include "game/interface/map/map.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/close_up.h"
#include "game/services/notes.h"
#include "game/steps/steps.h"

namespace game {

namespace {

const std::string kHint = "obj_int_button_hint_button", kSkip = "obj_int_button_skip_button";
const std::string kMap = "obj_int_button_map";
const Names kLights{"obj_hint_", "pfx_int_effects_ho_hint_"};

// What wants a click before the story goes on.
const std::string kTalk = "obj_int_dialog_character_input";
const Names kInTheWay{kTalk,
                      "obj_int_dialog_story_input",
                      "anm_entrypoint_intro",
                      "obj_int_tutorial_buttons_right",
                      "obj_int_dialog_ho_button",
                      "obj_int_dialog_hint_teleport"};

// What the lights of the hint gather around.
Names shown(const Stage& stage, const std::string& parent = std::string(Stage::kRoot)) {
  Names targets;
  for (const std::string& name : stage.children(parent)) {
    if (!stage.live(stage[name])) continue;
    const auto light =
        std::find_if(kLights.begin(), kLights.end(), [&](const std::string& start) { return name.starts_with(start); });
    if (light != kLights.end()) targets.push_back(name.substr(light->size()));
    else
      for (const std::string& below : shown(stage, name)) targets.push_back(below);
  }
  return targets;
}

bool reachable(const Playing& play, const std::string& object) { return play.hand.reach(object).has_value(); }

std::string inTheWay(const Playing& play) {
  const auto found = std::find_if(kInTheWay.begin(), kInTheWay.end(),
                                  [&](const std::string& object) { return reachable(play, object); });
  return found == kInTheWay.end() ? "" : *found;
}

Names undone(Playing& play) {
  Names events;
  for (const std::string& event : play.game().level.progress_names)
    if (!play.game().progress->IsEventDone(event)) events.push_back(event);
  return events;
}

class Wanderer {
 public:
  Wanderer(Playing& play, unsigned seed) : play_(play), random_(seed) {}

  // False when nothing can be done any more.
  bool turn() {
    lookAround();
    const Names possible = this->possible();
    if (possible.empty()) return false;
    const std::string event = possible[random_() % possible.size()];
    SCOPED_TRACE(event);
    perform(event);
    clearTheWay();
    if (testing::Test::HasFatalFailure()) return false;
    lookAround();
    const Names now = this->possible();
    for (const std::string& other : possible)
      EXPECT_TRUE(done(other) || std::find(now.begin(), now.end(), other) != now.end())
          << event << " has made " << other << " impossible";
    return true;
  }

  void clearTheWay() {
    for (int clicks = 0; clicks < 60; ++clicks) {
      const std::string note = game().notes->NoteOpened(), first = note.empty() ? inTheWay(play_) : note;
      if (first.empty()) return;
      play_.click(first);
    }
    FAIL() << inTheWay(play_) << " doesn't go away";
  }

 private:
  Game& game() { return play_.game(); }
  const Stage& stage() { return play_.engine.stage; }
  bool done(const std::string& event) { return game().progress->IsEventDone(event); }
  bool open(const std::string& gate) { return stage()[gate].input && stage()[gate].visible; }

  // Which places can be walked to, and through which gate of which place each is entered.
  void lookAround() {
    ways_.clear();
    std::deque<std::string> open{game().rooms->GetCurrentRoom()};
    ways_[open.front()] = {};
    for (; !open.empty(); open.pop_front())
      for (const std::string& gate : stage().children(open.front())) {
        const std::string target = gateTarget(gate);
        if (target.empty() || isZone(target) || !this->open(gate) || !game().modules->Find(target)) continue;
        if (ways_.try_emplace(target, open.front(), gate).second) open.push_back(target);
      }
  }

  Names possible() {
    Names events;
    for (const std::string& event : undone(play_)) {
      const HintRecord* record = game().hints->find(event);
      if (record ? canBeDone(event, *record) : ways_.contains(roomOpenedBy(event))) events.push_back(event);
    }
    return events;
  }

  // The first look at a room is a step as well: much begins only then.
  std::string roomOpenedBy(const std::string& event) {
    return event.starts_with("opn_") ? "rm_" + GetObjectName(event) : "";
  }

  bool canBeDone(const std::string& event, const HintRecord& record) {
    const std::string place = record.zz.value_or(record.room);
    if (record.room == kItemScenes) {
      if (!game().ui.inventory->holds(record.zz_gate)) return false;
    } else if (!ways_.contains(isZone(place) ? record.room : place) || (isZone(place) && !open(record.zz_gate))) {
      return false;
    }
    if (isHiddenObjectScene(place)) return true;
    const auto row = game().steps->rows().find(event);
    if (row == game().steps->rows().end()) return false;
    const Step& step = row->second.second;
    // What a puzzle lacks has to be brought first.
    if (isMiniGame(step.place)) return game().hints->ZzCompleteCheck(step.place, "use");
    // A puzzle that is near already has no spot to click.
    if (game().closeUps->isNear() && event == "win_" + game().puzzles->current_mg) return true;
    const Object* thing = stage().find(step.place);
    if (!thing || !thing->input || !thing->active) return false;
    for (thing = thing->parent; thing && thing->name != place; thing = thing->parent)
      if (!thing->visible || !thing->input) return false;
    const Object* item = stage().find(record.inv_obj);
    return thing &&
           (step.kind != Step::Kind::Use || (game().ui.inventory->holds(record.inv_obj) && item && item->draggable));
  }

  void perform(const std::string& event) {
    if (!game().hints->find(event)) {
      leave();
      return walk(roomOpenedBy(event));
    }
    const HintRecord record = *game().hints->find(event);
    const std::string place = record.zz.value_or(record.room);
    const bool besidePuzzle = game().closeUps->isNear() && !event.starts_with("win_");
    if (game().navigation->GetCurrentPlace() != place || besidePuzzle) leave();
    if (record.room == kItemScenes) {
      findBar();
      scrollTo(record.zz_gate);
      if (!game().ui.viewer->IsOnScreen()) play_.click(record.zz_gate);
    } else {
      walk(isZone(place) ? record.room : place);
      if (isZone(place) && game().navigation->GetCurrentPlace() != place) play_.click(record.zz_gate);
    }
    clearTheWay();
    if (testing::Test::HasFatalFailure() || done(event) || game().navigation->GetCurrentPlace() != place) return;
    const auto row = game().steps->rows().find(event);
    if (row == game().steps->rows().end()) return solve(event);
    const Step& step = row->second.second;
    if (step.kind == Step::Kind::Win || step.hint) return solve(event);
    if (step.kind != Step::Kind::Use) return play_.click(step.place);
    scrollTo(record.inv_obj);
    play_.drop(record.inv_obj, step.place);
  }

  // What is open over the room.
  void leave() {
    if (game().ui.viewer->IsOnScreen()) game().ui.viewer->Hide();
    if (game().navigation->IsInSubRoom()) game().navigation->CloseSubRoom();
    play_.settle();
  }

  // Where a puzzle fills the screen, the bar is away.
  void findBar() {
    const std::string here = game().rooms->GetCurrentRoom();
    for (const auto& [place, way] : std::map(ways_))
      if (!isRoom(here) && isRoom(place) && way.from == here) return walk(place);
  }

  // The bar shows only a few things at a time.
  void scrollTo(const std::string& item) {
    for (const char* arrow : {"obj_int_inventory_btn_left", "obj_int_inventory_btn_right"})
      while (!reachable(play_, item) && reachable(play_, arrow)) play_.click(arrow);
  }

  // The puzzles have tests of their own.
  void solve(const std::string& event) {
    for (int turns = 0; !done(event) || !inTheWay(play_).empty(); ++turns) {
      ASSERT_LT(turns, 60) << event << " can't be won";
      followHint(play_);
      if (testing::Test::HasFatalFailure()) return;
    }
  }

  // Now and then by the map, where that leads there.
  void jump(const std::string& place) {
    if (!isRoom(place) || place == game().rooms->GetCurrentRoom() || random_() % 4 != 0) return;
    if (!reachable(play_, kMap)) return;
    play_.click(kMap);
    const std::string target = MapPages::target(GetObjectName(place));
    if (reachable(play_, target)) play_.click(target);
    play_.hand.wait(3.5);
    game().ui.map->Close();
    play_.settle();
    clearTheWay();
  }

  void walk(const std::string& place) {
    jump(place);
    lookAround();
    Names gates;
    for (std::string at = place; !ways_[at].gate.empty(); at = ways_[at].from) gates.push_back(ways_[at].gate);
    for (auto gate = gates.rbegin(); gate != gates.rend(); ++gate) {
      play_.click(*gate);
      clearTheWay();
      if (testing::Test::HasFatalFailure()) return;
    }
  }

  struct Way {
    std::string from, gate;
  };
  Playing& play_;
  std::mt19937 random_;
  std::map<std::string, Way> ways_;
};

}  // namespace

void followHint(Playing& play) {
  if (const std::string first = inTheWay(play); !first.empty()) return play.click(first);
  if (const std::string note = play.game().notes->NoteOpened(); !note.empty()) return play.click(note);
  const std::string& button = reachable(play, kSkip) ? kSkip : kHint;
  play.hand.wait(100);  // both take their time to be ready
  ASSERT_EQ(play.hand.click(button), "");
  if (button == kSkip) return play.settle();
  play.hand.wait(1.2);
  if (!inTheWay(play).empty()) return;
  std::string item, place;
  for (const std::string& target : shown(play.engine.stage))
    if (!target.starts_with("itm_"))  // the panel only says what to look for
      (isItem(target) || play[target].draggable ? item : place) = target;
  if (!item.empty() && !place.empty()) return play.drop(item, place);
  if (!item.empty() || !place.empty()) return play.click(item + place);
  FAIL() << "the hint shows nothing in " << play.game().navigation->GetCurrentPlace();
}

void playByHints(Playing& play, const Names& until) {
  std::size_t before = undone(play).size();
  for (int turns = 0; !play.game().progress->CheckRequirements(until); ++turns) {
    ASSERT_LT(turns, 40) << "the hints lead nowhere any more; the next event is " << undone(play).front();
    followHint(play);
    if (testing::Test::HasFatalFailure()) return;
    // A conversation begins anew after loading.
    const std::size_t now = undone(play).size();
    if (now == before || reachable(play, kTalk)) continue;
    before = now;
    turns = 0;
    EXPECT_TRUE(play.comesBack()) << "before " << undone(play).front();
  }
}

void playAtRandom(Playing& play, const Names& until, unsigned seed) {
  SCOPED_TRACE("seed " + std::to_string(seed));
  Wanderer wanderer(play, seed);
  wanderer.clearTheWay();
  while (!play.game().progress->CheckRequirements(until)) {
    if (wanderer.turn()) continue;
    const Names left = undone(play);
    FAIL() << "nothing can be done any more; undone: " << testing::PrintToString(left);
  }
}

}  // namespace game
