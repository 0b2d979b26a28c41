#include "story/menu/dialog_options.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/windows/message_box.h"

namespace game {

namespace {

using engine::SoundChannel;

struct Volume {
  const char* name;
  SoundChannel channel;
};
constexpr std::array<Volume, 4> kVolumes{{{"mus", SoundChannel::Soundtrack},
                                          {"sfx", SoundChannel::Effects},
                                          {"env", SoundChannel::Ambience},
                                          {"voc", SoundChannel::Voice}}};
constexpr double kTravel = 250, kLeast = 0.5;  // brightness goes from here to one more

// A device has one screen, without windows and pointers.
bool isOffered(const engine::Config& config, bool engine::Display::*setting) {
  if (config.onDevice()) return setting == &engine::Display::performanceMode;
  return setting != &engine::Display::wideScreen || config.platform != "mac";
}

}  // namespace

const std::array<OptionsDialog::Check, 4> OptionsDialog::kChecks{
    {{"fullscreen", &engine::Display::fullScreen, false},
     {"widescreen", &engine::Display::wideScreen, false},
     {"cursor", &engine::Display::systemCursor, true},
     {"perfmode", &engine::Display::performanceMode, true}}};

OptionsDialog::OptionsDialog(Game& game) : Modal(game, "options") {
  panel({820, 560}, "str_dialog_options");
  double y = -150;
  const auto slider = [&](const std::string& id, std::function<void(double)> change, std::function<void(bool)> drag) {
    makeText(game, window, part("txt", id), {-215, y - 24}, 20).text = "str_dialog_options_" + id;
    sliders_.push_back(std::make_unique<Slider>(game, window, "dialog_options_" + id, Point{-215, y + 6}, kTravel,
                                                std::move(change), std::move(drag)));
    y += 68;
  };
  for (const Volume& volume : kVolumes)
    slider(
        volume.name,
        [&game, volume](double value) { game.platform.sound.volumes[std::size_t(volume.channel)] = value; },
        [this, volume](bool on) { tryOut(volume.name, volume.channel, on); });
  slider("gamma", [&game](double value) { game.platform.display.gamma = kLeast + value; }, {});

  y = -168;
  for (const Check& check : kChecks) {
    if (!isOffered(game.platform.config, check.setting)) continue;
    makeCheck(game, window, part("obj", check.name), {44, y}, std::string("str_dialog_options_") + check.name,
              [this, check] { tick(check); });
    y += 52;
  }
  button("gamemode", "str_dialog_options_gamemode", {28, 50, 320, 46},
         [&game] { game.ui.dialogs->Show("gamemode", "options", true); });
  button("credits", "str_dialog_options_credits", {28, 106, 320, 46}, [this, &game] {
    Close();
    game.ui.InterfaceSetVisible(false);  // or a scene that closes shows the bar once more
    game.navigation->Visit("rm_credits");
  });
  Object& version = makeText(game, window, "txt_dialog_options_info", {0, 180}, 15);
  version.text = "str_version";
  version.parameters[0] = game.platform.config.version;

  button("left", "str_dialog_options_tomenu", [this, &game] {
    Close();
    game.bus.send(engine::message::kToMainMenu);
  });
  button("center", "str_dialog_options_done", [this] { Close(); });
  button("right", "str_dialog_options_goon", [this] { Close(); });
  screenMode_ = game.bus.on(engine::message::kScreenMode, [this](const Value& changed) { screenMode(changed); });
}

void OptionsDialog::Open(const std::string& sender) {
  const bool playing = sender == "game";
  show("left", playing);
  show("center", !playing);
  show("right", playing);
  for (std::size_t i = 0; i < kVolumes.size(); ++i)
    sliders_[i]->set(game.platform.sound.volumes[std::size_t(kVolumes[i].channel)]);
  sliders_.back()->set(game.platform.display.gamma - kLeast);
  showTicks();
  // Who watches a video wants to see the rest of it afterwards.
  const bool watching = game.ui.video->isOpen();
  show("credits", !watching);
  if (playing && !std::exchange(paused_, true)) {
    game.platform.pauseLevel(true);
    if (watching) game.platform.sound.pauseAll(true);
  }
}

void OptionsDialog::Close() {
  game.player.Save();
  if (!game.platform.saveSettings()) game.ui.ask->Ask(game.platform.settings.problem(), {{"ok"}});
  hide();
  if (!std::exchange(paused_, false)) return;
  game.platform.pauseLevel(false);
  game.platform.sound.pauseAll(false);
}

void OptionsDialog::showTicks() {
  for (const Check& check : kChecks)
    setCheck(game, part("obj", check.name), game.platform.display.*check.setting != check.inverse);
}

void OptionsDialog::tick(const Check& check) {
  clickSound(game);
  bool& setting = game.platform.display.*check.setting;
  setting = !setting;
  asked_ = true;
  showTicks();
}

// The window takes back what the display refuses, which may take a second. What it refuses at the start, the main menu
// tells.
void OptionsDialog::screenMode(const Value& changed) {
  showTicks();
  if (asked_ && !changed.value("fullscreen", false) && !changed.value("widescreen", false))
    game.ui.ask->Ask("fullscreen", {{"ok"}});
}

// As long as the knob moves, one hears how loud it is.
void OptionsDialog::tryOut(const std::string& name, SoundChannel channel, bool on) {
  const std::string sound = "levels/common/audio/reserved/aud_temp_" + name;
  if (!on) game.platform.sound.stop(sound);
  else if (!game.platform.sound.playing(sound)) game.platform.sound.play(sound, channel);
}

}  // namespace game
