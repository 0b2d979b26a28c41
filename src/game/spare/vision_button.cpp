#include "game/spare/vision_button.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/controls.h"
#include "game/rules/hints.h"

namespace game {

namespace {
const std::string kButton = "obj_int_button_providence";
}

void VisionButton::build() {
  makeButton(game, skin, kButton, {908, 634, 108, 38}, "str_int_vision", [this] { press(); });
  game.hints->detours.push_back([this](const HintRecord& record) {
    const std::string room = game.rooms->GetCurrentRoom();
    const bool ahead = record.room == room && !record.zz.value_or("").empty() && !game.navigation->IsInSubRoom();
    return ahead && GetObjectName(room) == seen_ ? kButton : "";
  });
  awaitShow();
}

void VisionButton::Show() { appear(Channel::Opacity, {{0, Even, 0}, {0.6, SlowDown, 1}}); }
void VisionButton::Hide() { vanish(Channel::Opacity, {{0, Even, 1}, {0.6, SlowDown, 0}}); }

void VisionButton::press() {
  const bool starts = seen_.empty();
  if (starts) seen_ = GetObjectName(game.rooms->GetCurrentRoom());
  for (const char* group : {"_gates", "_use"}) {
    Object& hidden = game.stage["obj_" + seen_ + group];
    hidden.active = hidden.visible = hidden.input = !starts;
  }
  if (!starts) seen_.clear();
}

}  // namespace game
