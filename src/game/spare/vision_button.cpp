#include "game/spare/vision_button.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/controls.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"

namespace game {

namespace {
const std::string kButton = "obj_int_button_providence";
}

void VisionButton::build() {
  makeButton(game, skin, kButton, {908, 622, 108, 38}, "str_int_vision", [this] { press(); });
  game.hints->detours.push_back([this](const HintRecord& record) {
    const std::string room = game.rooms->GetCurrentRoom();
    const bool ahead = record.room == room && !record.zz.value_or("").empty() && !game.navigation->IsInSubRoom();
    return ahead && room == seen_ ? kButton : "";
  });
  awaitShow();
}

void VisionButton::Show() { appear(Channel::Opacity, {{0, Even, 0}, {0.6, SlowDown, 1}}); }
void VisionButton::Hide() {
  if (!seen_.empty()) press();  // nobody could end the vision any more
  vanish(Channel::Opacity, {{0, Even, 1}, {0.6, SlowDown, 0}});
}

void VisionButton::press() {
  const bool starts = seen_.empty();
  if (starts) {
    seen_ = game.rooms->GetCurrentRoom();
    Names signs = game.stage.children(seen_);
    std::erase_if(signs, [](const std::string& thing) { return gateTarget(thing).empty(); });
    for (const auto& [step, record] : game.hints->hint)
      if (record.type == "use" && record.room == seen_ && record.zz.value_or("").empty())
        signs.push_back(record.use_place);
    for (const std::string& sign : signs)
      if (game.stage[sign].visible && game.stage[sign].active) hidden_.push_back(sign);
  } else {
    seen_.clear();
  }
  for (const std::string& sign : hidden_) game.stage[sign].visible = game.stage[sign].active = !starts;
  if (!starts) hidden_.clear();
}

}  // namespace game
