#include "story/menu/dialogs.h"

#include "game/core/game.h"
#include "game/phone/report.h"
#include "game/services/cursors.h"
#include "story/menu/dialog_gamemode.h"
#include "story/menu/dialog_options.h"
#include "story/menu/dialog_playchoice.h"
#include "story/menu/dialog_profile.h"

namespace game {

void addSettingsDialogs(Game& game) {
  game.ui.dialogs->Add(std::make_unique<OptionsDialog>(game));
  game.ui.dialogs->Add(std::make_unique<GameModeDialog>(game));
  game.ui.dialogs->Add(std::make_unique<CustomModeDialog>(game));
}

void addPlayerDialogs(Game& game) {
  game.ui.dialogs->Add(std::make_unique<PlayChoiceDialog>(game));
  game.ui.dialogs->Add(std::make_unique<ProfileDialog>(game));
  game.ui.dialogs->Add(std::make_unique<AddProfileDialog>(game));
}

void play(Game& game, const std::string& type) {
  ProfileRecord& record = game.player.record;
  record.currentprogress = type;
  ProgressCommon& common = record.current().common;
  common.gamestart = true;
  game.player.Save();
  game.cursors->show(CURSOR_DEFAULT);
  report(game, Report::LevelChosen);
  game.platform.switchLevel({common.chapter, ""});
}

}  // namespace game
