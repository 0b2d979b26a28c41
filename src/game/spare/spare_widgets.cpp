#include "game/spare/spare_widgets.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/hint_effect.h"
#include "game/hints/search.h"
#include "game/interface/buttons/menu_button.h"
#include "game/interface/controls.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/panels/task_panel.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kName = "txt_int_diary_name", kCasket = "mg_casket", kGlow = "anm_int_cube_button";
constexpr double kTop = 691, kBelow = 854, kSlide = 0.6;  // of the tabs
}  // namespace

void Diary::build() {
  cover("obj_int_diary_cover");
  part(Kind::Sprite, "spr_int_diary_page", "panel", {262, 134, 500, 500}).label = " ";
  words(kName, {512, 200}, 28);
  makeButton(game, skin, "spr_int_diary_btn_close", {412, 560, 200, 48}, "str_int_strategy_guide_close",
             whenShown([this] { Hide(); }));
  makeButton(game, game.ui.menu->name, "obj_int_button_diary", {908, 678, 108, 38}, "str_int_diary", [this] {
    if (isShown()) return Hide();
    game.sounds->SoundSfx("reserved/aud_click_menu");
    Show();
  });
  awaitShow();
}

void Diary::Show() {
  game.stage[kName].literal = true;
  write(kName, game.platform.profiles.current().value_or(""), 28, 40);
  come();
}

void Diary::Hide() {
  game.sounds->SoundSfx("reserved/aud_click_menu");
  go();
}

void VisionButton::build() {
  makeButton(game, skin, "obj_int_button_providence", {908, 634, 108, 38}, "str_int_vision", [this] { MouseDown(); });
  awaitShow();
}

void VisionButton::Show() { appear(Channel::Opacity, {{0, Even, 0}, {0.6, SlowDown, 1}}); }
void VisionButton::Hide() { vanish(Channel::Opacity, {{0, Even, 1}, {0.6, SlowDown, 0}}); }

void VisionButton::MouseDown() {
  const bool starts = seen_.empty();
  if (starts) seen_ = GetObjectName(game.rooms->GetCurrentRoom());
  for (const char* group : {"_gates", "_use"}) {
    Object& hidden = game.stage["obj_" + seen_ + group];
    hidden.active = hidden.visible = hidden.input = !starts;
  }
  if (!starts) seen_.clear();
}

void TaskHeader::build() {
  makeButton(game, skin, "obj_int_taskheader_taskpanel", {352, -20, 156, 40}, "str_int_taskheader_tasks",
             [this] { bringToFront(true); });
  makeButton(game, skin, "obj_int_taskheader_inventory", {516, -20, 156, 40}, "str_int_taskheader_items",
             [this] { bringToFront(false); });
  awaitShow();
}

void TaskHeader::Show() {
  if (std::exchange(shown_, true)) return;
  game.ui.inventory->WidgetSetVisible(true, true);
  game.ui.inventory->WidgetSetInput(false);
  appear(Channel::Y, {{0, Even, kBelow}, {kSlide, Even, kBelow}, {2 * kSlide, SlowDown, kTop}});
}

void TaskHeader::Hide() {
  if (!shown_) return;
  bringToFront(true);
  shown_ = false;
  vanish(Channel::Y, {{0, Even, game.stage[skin].y}, {kSlide, SpeedUp, kBelow}},
         [this] { game.ui.inventory->WidgetSetInput(true); });
}

void TaskHeader::bringToFront(bool tasks) {
  if (!shown_ || std::exchange(tasks_, tasks) == tasks) return;
  game.stage[game.ui.tasks->name].depth += tasks ? 1 : -1;
  game.stage[game.ui.inventory->name].depth -= tasks ? 1 : -1;
  game.ui.inventory->WidgetSetInput(!tasks);
}

void CasketButton::build() {
  game.stage.attach(name, "inv_casket");
  Object& glow = part(Kind::Sprite, kGlow, "glow", {-40, -40, 80, 80});
  glow.label = " ";
  Object& button = part(Kind::Sprite, "obj_int_cube_button", "none", {-40, -40, 80, 80});
  pressable(game, button, [this] { MouseDown(); });
  game.events->AddFollower(game.level.progress_names, [this] { Load(); });
  Load();
}

void CasketButton::Load() {
  const std::string next = game.hintSearch->SmartHint_GetNearestPrg_InRoom(kCasket);
  game.stage[kGlow].visible = !next.empty() && next != "win_casket";
}

void CasketButton::MouseDown() {
  game.sounds->SoundSfx("aud_clk_menu");
  if (game.rooms->GetCurrentRoom() == kCasket)
    return game.navigation->GotoRoom(game.player.record.current().common.currentroom);
  if (game.navigation->IsInSubRoom()) game.navigation->CloseSubRoom();
  else game.ui.viewer->Hide();
  game.events->CallRoomEventHandlers(kCasket);
  game.navigation->GotoRoom(kCasket, false);  // the next load must not begin in there
}

void DeployPanel::build() {
  cover("spr_int_deploy_inv_back").onPress = whenShown([this] { Hide(); });
  makeButton(game, skin, "spr_int_deploy_inv_close", {412, 700, 200, 48}, "str_int_strategy_guide_close",
             whenShown([this] { Hide(); }));
  awaitShow();
}

void DeployPanel::Show(const std::string& item) {
  game.hintEffect->DeleteHintFx();
  game.events->CallRoomEventHandlers(item);
  if (isOpen()) return Hide();
  if (game.navigation->IsInSubRoom()) game.navigation->CloseSubRoom();
  scene_ = "deploy_" + item;
  if (!game.stage.exists(scene_)) return game.platform.log.line("ERROR: there is no scene " + scene_);
  game.stage.attach(scene_, skin);
  Object& scene = game.stage[scene_];
  scene.active = scene.visible = scene.input = true;
  come();
}

void DeployPanel::Hide() {
  go([this] { game.stage.detach(scene_); });
}

}  // namespace game
