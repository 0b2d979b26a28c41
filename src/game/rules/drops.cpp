#include "game/rules/drops.h"

#include <random>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/zones.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/close_up.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/steps/steps.h"

namespace game {

bool Drops::ApplyCheck(const std::string& item, const std::string& place, bool inZone) const {
  if (game_.zones->moving() || inZone != game_.navigation->IsInSubRoom()) return false;
  return game_.stage[place].input && game_.platform.input.droppedOn(item, place);
}

bool Drops::ObjIntersectCheck(const std::string& item, const std::string& place) const {
  const std::string scene = "inv_complex_" + word(place, 1);
  return game_.stage[place].input && game_.stage[scene].input &&
         (game_.stage.overlap(item, place) || game_.platform.input.droppedOn(item, place));
}

void Drops::nearMisses(const std::vector<std::pair<std::string, std::string>>& tries) {
  for (const auto& [item, place] : tries) use_add[item].push_back({place, item + "_on_" + place, ""});
}

void Drops::UseItem(const std::string& item) {
  const bool beside = besideTheScene(item);
  const bool handled = beside || (!covered() && (use(item) || react(item)));
  if (!handled) {
    SoundWrong();
    game_.captions->WrongApply();
  }
  // An item may move and glow while it is carried.
  game_.motion.pause(item, Channel::Sequence, true);
  game_.stage["fx_" + word(item, 1)].active = false;
}

void Drops::SoundWrong() {
  std::uniform_int_distribution<int> any(1, 3);
  game_.sounds->SoundSfx("reserved/aud_wrongapply" + std::to_string(any(game_.random)));
}

bool Drops::covered() const {
  return UseItemLock || game_.zones->moving() || game_.closeUps->isNear() || !game_.notes->NoteOpened().empty();
}

bool Drops::besideTheScene(const std::string& item) const {
  const Object* top = game_.stage.under(game_.platform.input.pointer(), game_.stage.find(item));
  if (game_.ui.viewer->IsOnScreen()) return false;
  while (top && top->name != Stage::kInterface) top = top->parent;
  return top != nullptr;
}

bool Drops::use(const std::string& item) {
  const std::string scene = game_.ui.viewer->GetCurrentComplexInv();
  for (const auto& [event, record] : game_.hints->hint) {
    if (record.type != "use" || record.inv_obj != item || game_.progress->IsEventDone(event)) continue;
    const std::string place = record.zz.value_or("");
    // On the way to a place where it is needed, the item opens that place.
    if (scene.empty() && !record.zz_gate.empty() && ApplyCheck(item, record.zz_gate, false) &&
        game_.stage[record.use_place].input) {
      if (isZone(place)) game_.navigation->GotoSubRoom(place);
      if (isMiniGame(place)) game_.navigation->GotoRoom(place);
      return true;
    }
    const bool inMiniGame = isMiniGame(place);
    const bool hit = scene.empty() ? ApplyCheck(item, record.use_place, record.zz && !inMiniGame)
                                   : scene == place && ObjIntersectCheck(item, record.use_place);
    if (hit) {
      game_.steps->perform(event, item);
      return true;
    }
  }
  return false;
}

bool Drops::react(const std::string& item) {
  const std::string scene = game_.ui.viewer->GetCurrentComplexInv();
  for (const Reaction& reaction : use_add[item]) {
    const bool hit = scene.empty() ? ApplyCheck(item, reaction.place, game_.navigation->IsInSubRoom())
                                   : scene == reaction.zz && ObjIntersectCheck(item, reaction.place);
    if (hit) {
      game_.captions->ShowBbt(reaction.caption);
      return true;
    }
  }
  return false;
}

}  // namespace game
