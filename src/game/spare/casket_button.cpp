#include "game/spare/casket_button.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/interface/controls.h"
#include "game/interface/panels/item_viewer.h"
#include "game/services/plus_markers.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kCasket = "mg_casket", kItem = "inv_casket", kGlow = "anm_int_cube_button";
}

void CasketButton::build() {
  game.stage.attach(name, kItem);
  Object& glow = part(Kind::Animation, kGlow, "glow", {-40, -40, 80, 80});
  glow.label = " ";
  glow.clips = {{"cube_active", {1}}, {"cube_opened", {1}}, {"cube_pasive", {1}}};
  Object& button = part(Kind::Sprite, "obj_int_cube_button", "none", {-40, -40, 80, 80});
  pressable(game, button, [this] { press(); });
  game.events->AddFollower(game.level.progress_names, [this] { Load(); });
  Load();
}

void CasketButton::Load() {
  const std::string next = game.hintSearch->SmartHint_GetNearestPrg_InRoom(kCasket);
  const bool waits = !next.empty() && next != "win_casket";
  state_ = !waits ? State::Passive : next.starts_with("use_") ? State::Active : State::Opened;
  game.stage[kGlow].opacity = state_ == State::Active ? 1 : state_ == State::Opened ? 0.5 : 0;
  if (waits) game.motion.playLoop(kGlow, state_ == State::Active ? "cube_active" : "cube_opened");
  else game.motion.stop(kGlow);
  game.plusMarkers->CheckInvPlusOnOff(kItem, waits);
}

void CasketButton::press() {
  game.sounds->SoundSfx("aud_clk_menu");
  if (game.rooms->GetCurrentRoom() == kCasket)
    return game.navigation->GotoRoom(game.player.record.current().common.currentroom);
  if (game.navigation->IsInSubRoom()) game.navigation->CloseSubRoom();
  else game.ui.viewer->Hide();
  game.events->CallRoomEventHandlers(kCasket);
  game.navigation->GotoRoom(kCasket, false);  // the next load must not begin in there
}

}  // namespace game
