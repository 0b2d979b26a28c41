#include "story/menu/dialog_playchoice.h"

#include "game/core/game.h"
#include "game/interface/windows/message_box.h"
#include "game/toolkit/photograph.h"
#include "story/backstage.h"
#include "story/main_game.h"
#include "story/menu/dialogs.h"
#include "story/spring/spring.h"

namespace game {

namespace {

const Names kStories{"std", "ext"};

}  // namespace

void askForNewGame(Game& game, const std::string& type) {
  game.ui.ask->Ask(game.platform.config.collectorsEdition ? "reset" : "reset_se",
                   {{"yes", [&game, type] { game.ui.dialogs->Show("gamemode", type); }, true}, {"no"}});
}

PlayChoiceDialog::PlayChoiceDialog(Game& game) : Modal(game, "playchoice") {
  for (const std::string& type : kStories) {
    const std::string group = part("obj", type);
    game.stage.create(Kind::Group, group, window);
    makeText(game, group, part("txt", type), {0, -165}, 24).text = "str_dialog_playchoice_" + type;
    Object& picture = game.stage.create(Kind::Sprite, part("spr", type + "_miniback"), group);
    picture.look = "slot";
    picture.label = " ";
    picture.width = 338;
    picture.height = 190;
    picture.y = -45;
    const Action start = [&game, this, type] {
      clickSound(game);
      begin(type);
    };
    pressable(game, picture, start, {.sounds = true, .firm = true});
    makeButton(game, group, part("obj", type + "_button_play"), {-110, 66, 220, 52}, "", [this, type] { begin(type); });
    makeButton(game, group, part("obj", type + "_button_reset"), {-90, 128, 180, 40}, "str_dialog_playchoice_reset",
               [&game, type] { askForNewGame(game, type); });
    for (const std::string& button : {type + "_button_play", type + "_button_reset"}) {
      game.stage[part("obj", button)].look = "panel";
      game.stage[part("txt", button)].style.outline = 0;
      game.stage[part("txt", button)].style.colour = kPlayChoiceText;
    }
    game.stage[part("txt", type + "_button_reset")].style.size = 18;
  }
}

void PlayChoiceDialog::Open(const std::string&) {
  auto& progress = game.player.record.progress;
  const bool both = game.platform.config.collectorsEdition && progress["std"].common.gamewin;
  panel({both ? 860.0 : 520.0, 520}, both ? "str_dialog_playchoice" : "str_dialog_playchoice_std");
  button("center", "str_common_back", [this] { Close(); });
  for (const std::string& type : kStories) {
    const bool bonus = type == "ext";
    Object& group = game.stage[part("obj", type)];
    group.x = both ? (bonus ? 205 : -205) : 0;
    group.active = group.visible = group.input = both || !bonus;
    game.stage[part("txt", type)].visible = both;  // else it is the heading

    const ProgressCommon& common = progress[type].common;
    if (group.visible)
      hangUp(game.stage, photographOf(bonus ? spring() : mainGame(), game.platform, progress[type]),
             part("spr", type + "_miniback"));
    game.stage[part("txt", type + "_button_play")].text =
        common.gamestart ? "str_dialog_playchoice_continue" : "str_dialog_playchoice_play";
    // A story that isn't under way begins anew by itself.
    Object& reset = game.stage[part("obj", type + "_button_reset")];
    reset.visible = reset.input = common.gamestart;
  }
}

void PlayChoiceDialog::begin(const std::string& type) {
  const ProgressCommon& common = game.player.record.progress[type].common;
  if (common.gamewin && !common.gamestart) return askForNewGame(game, type);
  hide();
  play(game, type);
}

}  // namespace game
