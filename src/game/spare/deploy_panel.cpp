#include "game/spare/deploy_panel.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/hints/hint_effect.h"
#include "game/interface/controls.h"

namespace game {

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
