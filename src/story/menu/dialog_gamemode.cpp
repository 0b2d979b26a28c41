#include "story/menu/dialog_gamemode.h"

#include <cmath>

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/phone/report.h"
#include "story/menu/dialogs.h"

namespace game {

namespace {

constexpr std::array<const char*, 4> kModes{"casual", "advanced", "hardcore", "custom"};

struct Switch {
  const char* name;
  bool CustomMode::*on;
};
constexpr std::array<Switch, 8> kSwitches{{{"hint", &CustomMode::hint},
                                           {"skip", &CustomMode::skip},
                                           {"sparkle_area", &CustomMode::sparkle_area},
                                           {"cursor", &CustomMode::cursor},
                                           {"plus_inv", &CustomMode::plus_inv},
                                           {"tasks", &CustomMode::tasks},
                                           {"tutorial", &CustomMode::tutorial},
                                           {"text", &CustomMode::text}}};
constexpr double kShortest = 15, kLongest = 90;  // seconds of a recharge

}  // namespace

GameModeDialog::GameModeDialog(Game& game) : Modal(game, "gamemode") {
  panel({760, 540}, "str_dialog_gamemode");
  for (std::size_t i = 0; i < kModes.size(); ++i) {
    const std::string mode = kModes[i];
    const double y = -165 + 88 * double(i);
    makeCheck(game, window, part("obj", mode), {-320, y}, "str_gamemode_" + mode, [this, i, &game] {
      clickSound(game);
      tick(i);
      if (i == std::size_t(GameMode::Custom)) game.ui.dialogs->Show("gamemode_custom", "", true);
    });
    Object& about = makeText(game, window, part("txt", mode + "_info"), {110, y}, legible(game, 17, 23), 460);
    about.text = "str_gamemode_" + mode + "_info";
    about.style.align = engine::TextStyle::Align::Left;
    about.width = 460;
  }
  button("left", "str_common_ok", [this] { accept(); });
  button("center", "str_dialog_gamemode_play", [this] { accept(); });
  button("right", "str_common_cancel", [this] { hide(); });
}

void GameModeDialog::Open(const std::string& command) {
  story_ = command == "options" ? "" : command;
  show("left", story_.empty());
  show("center", !story_.empty());
  show("right", story_.empty());
  tick(std::size_t(game.player.record.gamemode));
}

void GameModeDialog::tick(std::size_t mode) {
  chosen_ = mode;
  for (std::size_t i = 0; i < kModes.size(); ++i) setCheck(game, part("obj", kModes[i]), i == mode);
}

// Beside a Cancel, the way back cancels.
void GameModeDialog::Close() { story_.empty() ? hide() : keep(); }

void GameModeDialog::keep() {
  game.player.record.gamemode = GameMode(chosen_);
  UpdateGameMode(game);
  report(game, Report::ModeChosen, kModes[chosen_]);
  hide();
}

void GameModeDialog::accept() {
  keep();
  if (story_.empty()) return;
  // Not before the last word: until then the player can go back to the story as it was.
  game.player.ProgressReset(story_, game.player.record.progress[story_].common.gamewin);
  play(game, story_);
}

CustomModeDialog::CustomModeDialog(Game& game) : Modal(game, "gamemode_custom") {
  panel({800, 520}, "str_gamemode_custom");
  CustomMode& custom = game.player.record.gamemode_custom;
  for (std::size_t i = 0; i < kSwitches.size(); ++i) {
    const Switch& help = kSwitches[i];
    const std::string control = part("obj", help.name);
    makeCheck(game, window, control, {i % 2 ? 40.0 : -340.0, -155 + 50 * double(i / 2)},
              std::string("str_gamemode_custom_") + help.name, [&game, &custom, help, control] {
                clickSound(game);
                custom.*help.on = !(custom.*help.on);
                setCheck(game, control, custom.*help.on);
              });
  }
  const auto slider = [&](const char* name, double x, double CustomMode::*seconds) {
    makeText(game, window, part("txt", std::string(name) + "_value"), {x, 62}, 19);
    return std::make_unique<Slider>(game, window, "dialog_gamemode_custom_" + std::string(name), Point{x, 98}, 260,
                                    [this, &custom, name, seconds](double value) {
                                      custom.*seconds = std::floor((kLongest - kShortest) * value) + kShortest;
                                      showTime(name, custom.*seconds);
                                    });
  };
  hint_ = slider("hint", -195, &CustomMode::hint_value);
  skip_ = slider("skip", 195, &CustomMode::skip_value);
  button("center", "str_common_ok", [this] { Close(); });
}

void CustomModeDialog::showTime(const char* name, double seconds) {
  Object& text = game.stage[part("txt", std::string(name) + "_value")];
  text.text = std::string("str_gamemode_custom_") + name + "_value";
  text.parameters[0] = std::to_string(std::lround(seconds));
}

void CustomModeDialog::Open(const std::string&) {
  const CustomMode& custom = game.player.record.gamemode_custom;
  for (const Switch& help : kSwitches) setCheck(game, part("obj", help.name), custom.*help.on);
  const auto share = [](double seconds) { return (seconds - kShortest) / (kLongest - kShortest); };
  hint_->set(share(custom.hint_value));
  skip_->set(share(custom.skip_value));
  showTime("hint", custom.hint_value);
  showTime("skip", custom.skip_value);
}

void CustomModeDialog::Close() {
  UpdateGameMode(game);
  hide();
}

}  // namespace game
