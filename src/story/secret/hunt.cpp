#include "story/secret/hunt.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/found_effect.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/hiding_places.h"

namespace game {

std::string drawingOf(const std::string& quest) {
  const auto row = std::find_if(kQuests.begin(), kQuests.end(), [&](const Quest& each) { return quest == each.name; });
  return row == kQuests.end() ? "" : std::string("things/") + row->drawing;
}

std::string findName(const Quest& quest, int number) { return quest.name + std::to_string(number) + "sgm"; }

Hunt::Hunt(Game& game) : game_(game), panel_(game, [this] { leave(); }) {
  panel_.Init(9);
  // A find can also be done without being clicked, by developers.
  for (const Quest& quest : kQuests)
    for (int number = 1; number <= quest.finds; ++number) {
      const std::string find = findName(quest, number);
      game.events->AddSubscriber("get_" + find, [this, find] {
        if (!begun_) return;
        game_.stage.remove("anm_" + find);
        next();
      });
    }
}

bool Hunt::isFound(const Quest& quest, int number) const {
  return game_.progress->IsEventDone("get_" + findName(quest, number));
}

int Hunt::found(const Quest& quest) const {
  int count = 0;
  for (int number = 1; number <= quest.finds; ++number) count += isFound(quest, number);
  return count;
}

void Hunt::enter() {
  if (!std::exchange(begun_, true)) begin();
  showWhetherHere();
}

void Hunt::begin() {
  for (const Quest& quest : kQuests)
    for (int number = 1; number <= quest.finds; ++number)
      if (isFound(quest, number)) game_.stage.remove("anm_" + findName(quest, number));
  while (!isOver() && found(kQuests[quest_]) == kQuests[quest_].finds) ++quest_;
  panel_.SetPrgBar(quest_);
  panel_.StartTimer(keptTime(game_.progress->store().common, kHuntTime).value_or(0));
  activate();
}

void Hunt::opened() {
  // The game was closed with the last find.
  if (isOver() && !game_.progress->store().common.gamewin) win();
}

void Hunt::activate() {
  if (isOver()) return;
  const Quest& quest = kQuests[quest_];
  std::uniform_real_distribution<double> stays(1, 6);
  for (int number = 1; number <= quest.finds; ++number) {
    const std::string find = findName(quest, number);
    if (isFound(quest, number)) continue;
    game_.stage["spr_" + find].input = true;
    changeShape(game_, "obj_" + find, "spr_" + find, stays(game_.random));
  }
  show();
}

void Hunt::show() {
  const Quest& quest = kQuests[quest_];
  panel_.SetCurQuest(quest.name, std::to_string(found(quest)) + "/" + std::to_string(quest.finds));
  showWhetherHere();
}

void Hunt::showWhetherHere() {
  const auto& hints = game_.hints->hint;
  panel_.SetCurQuestGray(std::none_of(hints.begin(), hints.end(), [this](const auto& hint) {
    return hint.second.room == game_.navigation->GetCurrentRoom() && game_.stage[hint.second.get_obj].input;
  }));
}

void Hunt::GetPartQuest(const Quest& quest, int number) {
  const std::string find = findName(quest, number);
  game_.progress->SetEventDone("get_" + find);
  game_.stage["spr_" + find].input = false;
  game_.sounds->SoundSfx("aud_get_collectibles");
  show();
  game_.found->FxAnmObj("anm_" + find, [this] { next(); });  // the clock runs, so the next one can be clicked already
}

void Hunt::next() {
  if (isOver()) return;
  if (found(kQuests[quest_]) < kQuests[quest_].finds) return show();
  ++quest_;
  if (isOver()) return win();
  panel_.AnimPrgBar(quest_);
  activate();
  game_.tutorial->first("tutorial_prgbar");
}

void Hunt::win() {
  game_.locks->Lock(true);
  panel_.StopTimer();
  ProgressCommon& common = game_.progress->store().common;
  common.gamewin = true;
  common.gamestart = false;
  keep(game_.player.record.progress["scr"].common, kShowTime, true);
  panel_.SetCurQuest();
  panel_.AnimPrgBar(quest_, [this] {
    game_.locks->Lock(false);
    leave();
  });
}

void Hunt::leave() {
  panel_.keepTime();
  if (farewell_.isSaved(game_)) game_.platform.switchLevel({"levelscr", ""});
}

}  // namespace game
