#include "game/interface/buttons/recharge_button.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"

namespace game {

namespace {
constexpr Point kMiddle{62, 706};
constexpr Rect kRound{-54, -54, 108, 108};
constexpr int kFrames = 1440;
constexpr double kShortest = 0.03;
constexpr double kFade = 0.3;
}  // namespace

RechargeButton::RechargeButton(Game& game, const std::string& name, const RechargeRow& row)
    : Widget(game, name, Edge::Left),
      row_(row),
      timer_("tmr_" + name + "_reload"),
      soundTimer_("tmr_" + name + "_sound"),
      dial_("vid_" + name + "_reload"),
      lights_("obj_" + name + "_static") {}

void RechargeButton::build() {
  // Videos over the whole field hold this group still.
  const std::string all = "obj_" + skin, active = "obj_" + name + "_active";
  Object& group = part(Kind::Group, all);
  group.x = kMiddle.x;
  group.y = kMiddle.y;
  part(Kind::Timer, timer_, all);
  part(Kind::Timer, soundTimer_, all);

  part(Kind::Group, active, all);
  Object& dial = part(Kind::Video, dial_, "dial", kRound, active);
  dial.clips[""].frames = kFrames;
  dial.label = game.platform.texts.text("str_" + name);
  part(Kind::Group, lights_, active);
  for (const double side : {-1, 1}) {
    const Rect spot{side * 22 - 18, side * 22 - 18, 36, 36};
    Object& glint = part(Kind::Sprite, "spr_" + name + (side < 0 ? "_glint_1" : "_glint_2"), "glow", spot, lights_);
    glint.glow = true;
    glint.opacity = 0;
  }
  Object& refused = part(Kind::Sprite, "obj_" + name + "_hardcore", "dial", kRound, all);
  refused.label = " ";
  refused.visible = false;
  makeText(game, refused.name, "txt_" + name + "_hardcore", {}, 20).text = "str_" + name + "_refused";

  Object& button = part(Kind::Sprite, "obj_" + name + "_button", "none", kRound, all);
  pressable(game, button, [this] { MouseDown(); });

  pauseWithLevel();
  mode_ = game.bus.on(kGameModeChanged, [this](const Value& mode) { followMode(mode); });
  if (game.platform.config.cheatBuild)
    key_ = game.bus.on(engine::message::kKey, [this](const Value& key) {
      if (key.value("code", 0) == row_.key && !game.platform.input.focused()) Reload(0);
    });
  ready();
}

void RechargeButton::Show() { appear(Channel::Opacity, {{0, Both, game.stage[skin].opacity}, {kFade, Both, 1}}); }
void RechargeButton::Hide() { vanish(Channel::Opacity, {{0, Both, game.stage[skin].opacity}, {kFade, Both, 0}}); }

double RechargeButton::fullTime() const {
  const ProfileRecord& record = game.player.record;
  const CustomMode& custom = record.gamemode_custom;
  if (record.gamemode == GameMode::Custom && custom.*row_.chosen) return custom.*row_.seconds;
  const bool casual = record.gamemode == GameMode::Casual;
  const double configured = game.platform.config.number(row_.configured + std::string(casual ? "_casual" : "_adv"), 60);
  return casual ? configured / 2 : configured;
}

void RechargeButton::Reload(double share, double multiplier) {
  const double full = fullTime(), left = std::floor(share * multiplier * full);
  if (!(left > 0)) return ready();
  const bool whole = left == full;
  charging_ = true;
  full_ = whole ? std::max(full - row_.drain, kShortest) : full;
  game.stage[lights_].visible = game.stage[lights_].active = false;
  game.motion.start(timer_, left, [this] { ready(); });
  if (*row_.chargedSound)
    game.motion.start(soundTimer_, std::max(left - 0.05 * full_, 0.0),
                      [this] { game.sounds->SoundSfx(row_.chargedSound); });
  runDial(whole);
}

// A loop, though it never comes round: who waits for the end of all movements doesn't wait for this one.
void RechargeButton::runDial(bool drains) {
  const double left = game.motion.left(timer_), empty = left - full_;
  Keys keys;
  if (empty > 0) keys = {{0, Even, drains ? kFrames : 0.0}, {empty, Both, 0}};
  else keys = {{0, Even, -empty / full_ * kFrames}};
  keys.push_back({left, Even, kFrames});
  game.motion.loop(dial_, Channel::Frame, std::move(keys));
}

void RechargeButton::ready() {
  charging_ = false;
  game.motion.stop(timer_);
  game.motion.stop(soundTimer_);
  game.motion.stop(dial_);
  game.stage[dial_].frame = kFrames;
  game.stage[lights_].visible = game.stage[lights_].active = true;
  twinkle();
}

// Every few seconds one of the lights shines up. The moments are drawn beforehand, for one long loop.
void RechargeButton::twinkle() {
  const Names lights = game.stage.children(lights_);
  if (lights.empty()) return;
  std::uniform_int_distribution<std::size_t> which(0, lights.size() - 1);
  std::uniform_real_distribution<double> pause(3, 5);
  std::map<std::string, Keys> tracks;
  double time = 0;
  for (int i = 0; i < 12; ++i) {
    time += pause(game.random);
    Keys& keys = tracks[lights[which(game.random)]];
    keys.push_back({time, Even, 0});
    keys.push_back({time + 0.4, SlowDown, 1});
    keys.push_back({time += 1, SpeedUp, 0});
  }
  for (auto& [light, keys] : tracks) {
    keys.push_back({time, Even, 0});
    game.motion.loop(light, Channel::Opacity, std::move(keys));
  }
}

double RechargeButton::GetTime() const { return full_ > 0 ? game.motion.left(timer_) / full_ : 0; }

void RechargeButton::followMode(const Value& mode) {
  const bool allowed = row_.allowed(game);
  game.stage["obj_" + name + "_active"].visible = allowed;
  game.stage["obj_" + name + "_hardcore"].visible = !allowed;
  // The share that has passed stays passed. Hardcore players can't use the button anyway.
  if (charging_ && mode.value("mode", GameMode::Casual) != GameMode::Hardcore) Reload(GetTime());
}

void RechargeButton::MouseDown() { game.bus.send(row_.message, {{row_.field, !charging_}}); }

}  // namespace game
