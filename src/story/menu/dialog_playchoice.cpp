#include "story/menu/dialog_playchoice.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/windows/message_box.h"
#include "story/menu/dialogs.h"

namespace game {

namespace {

struct Panel {
  const char* type;
  const char* start;  // the room in which the story begins
};
constexpr std::array<Panel, 2> kPanels{{{"std", "rm_entrypoint"}, {"ext", "rm_entrypointext"}}};

}  // namespace

void askForNewGame(Game& game, const std::string& type) {
  game.ui.ask->Ask("reset", {{"yes",
                              [&game, type] {
                                ProfileRecord& record = game.player.record;
                                record.currentprogress = type;
                                game.player.ProgressReset(type, record.current().common.gamewin);
                                game.player.Save();
                                game.ui.dialogs->Show("gamemode", "newgame");
                              }},
                             {"no"}});
}

PlayChoiceDialog::PlayChoiceDialog(Game& game) : Modal(game, "playchoice") {
  for (const Panel& row : kPanels) {
    const std::string type = row.type, group = part("obj", type);
    game.stage.create(Kind::Group, group, window);
    makeText(game, group, part("txt", type), {0, -165}, 24).text = "str_dialog_playchoice_" + type;
    Object& picture = game.stage.create(Kind::Sprite, part("spr", type + "_miniback"), group);
    picture.look = type == "std" ? "gates" : "spring";
    picture.width = 330;
    picture.height = 190;
    picture.y = -45;
    makeButton(game, group, part("obj", type + "_button_play"), {-110, 66, 220, 52}, "", [this, type] { begin(type); });
    makeButton(game, group, part("obj", type + "_button_reset"), {-90, 128, 180, 40}, "str_dialog_playchoice_reset",
               [&game, type] { askForNewGame(game, type); });
    game.stage[part("txt", type + "_button_reset")].style.size = 18;
  }
}

void PlayChoiceDialog::Open(const std::string&) {
  auto& progress = game.player.record.progress;
  const bool both = game.platform.config.collectorsEdition && progress["std"].common.gamewin;
  panel({both ? 860.0 : 520.0, 520}, "str_dialog_playchoice");
  button("center", "str_common_back", [this] { Close(); });
  for (const Panel& row : kPanels) {
    const std::string type = row.type;
    const bool bonus = type == "ext";
    Object& group = game.stage[part("obj", type)];
    group.x = both ? (bonus ? 205 : -205) : 0;
    group.active = group.visible = group.input = both || !bonus;

    const ProgressCommon& common = progress[type].common;
    // A name out of a file becomes a path only when it is a room's.
    const std::string& saved = common.currentroom;
    const bool known = saved.starts_with("rm_") && game.platform.texts.has("pop_" + GetObjectName(saved));
    const std::string room = common.gamestart && known ? saved : row.start;
    Object& picture = game.stage[part("spr", type + "_miniback")];
    picture.picture = "levels/" + common.chapter + "/" + room + "/miniback";
    const std::string called = "pop_" + GetObjectName(room);
    picture.label = game.platform.texts.has(called) ? game.platform.texts.text(called) : " ";
    game.stage[part("txt", type + "_button_play")].text =
        common.gamestart ? "str_dialog_playchoice_continue" : "str_dialog_playchoice_play";
    Object& reset = game.stage[part("obj", type + "_button_reset")];
    reset.input = common.gamestart;
    reset.opacity = common.gamestart ? 1 : 0.35;
  }
}

void PlayChoiceDialog::begin(const std::string& type) {
  const ProgressCommon& common = game.player.record.progress[type].common;
  if (common.gamewin && !common.gamestart) return askForNewGame(game, type);
  hide();
  play(game, type);
}

}  // namespace game
