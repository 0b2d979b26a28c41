#include "game/interface/notices/notifications.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"

namespace game {

namespace {

const std::string kIcon = "spr_int_panel_notification_icon", kText = "txt_int_panel_notification",
                  kGoto = "btn_int_panel_notification_goto", kTimer = "tmr_int_panel_notification";
constexpr double kStays = 2.5;

struct Piece {
  std::vector<bool> Achievements::*all;
  std::string icon, screen, lesson;  // no screen shows the morphing things
};
const std::map<std::string, Piece> kPieces{
    {"card", {&Achievements::card, "card", "card", "tutorial_card"}},
    {"puzzle", {&Achievements::puzzle, "puzzle", "puzzle", "tutorial_puzzle"}},
    {"morphing", {&Achievements::miniature, "mouse_", "", "tutorial_morph"}},
    {"morphtrash", {&Achievements::morphtrash, "simple", "", "tutorial_morph"}},
};

}  // namespace

void Notifications::build() {
  part(Kind::Sprite, "spr_int_panel_notification", "panel", {6, 6, 326, 112});
  part(Kind::Sprite, kIcon, "slot", {18, 24, 76, 76}).label = "★";
  words(kText, {214, 40}, 18, 220);
  makeButton(game, skin, kGoto, {134, 70, 160, 40}, "str_int_panel_notification_goto",
             whenShown([this] { press(); }));
  part(Kind::Timer, kTimer);
  pauseWithLevel();
  awaitShow();
}

void Notifications::Show(const Announcement& announcement) {
  if (!added()) return;
  waiting_.push_back(announcement);
  if (!isOpen()) next();
}

void Notifications::next() {
  if (waiting_.empty()) return;
  const Announcement now = std::move(waiting_.front());
  waiting_.pop_front();
  game.sounds->SoundSfx("reserved/aud_achievement_show");
  come([this] { game.motion.start(kTimer, kStays, [this] { Hide(); }); });
  fill(now);
}

void Notifications::fill(const Announcement& now) {
  const auto piece = kPieces.find(now.what);
  const bool found = piece != kPieces.end();
  const std::string count = now.count ? std::to_string(*now.count) : "";
  const std::string step = found || count.empty() ? "" : "_" + count;
  std::string icon = now.what + step, lesson = "tutorial_ach";
  Object& text = game.stage[kText];
  text.text = "str_achievement_" + now.what + step;
  screen_ = "achievement";
  if (found) {
    const Piece& row = piece->second;
    icon = row.icon + (row.icon.ends_with('_') ? std::to_string(now.number) : "");
    lesson = row.lesson;
    screen_ = row.screen;
    text.parameters = {count, std::to_string((game.player.record.achievements.*row.all).size())};
  }
  game.stage[kIcon].picture = "interface/int_achievements/img_achiev/std/" + icon;
  game.stage[kGoto].visible = game.stage[kGoto].input = !screen_.empty();
  game.tutorial->first(lesson);
}

void Notifications::Hide() {
  if (!isShown()) return;
  game.motion.stop(kTimer);
  game.sounds->SoundSfx("reserved/aud_achievement_hide");
  go([this] { next(); });
}

void Notifications::press() {
  const std::string screen = screen_;
  Hide();
  game.bus.send("Event_PanelNotification_Click", {{"notification_type", screen}});
}

}  // namespace game
