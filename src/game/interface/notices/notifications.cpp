#include "game/interface/notices/notifications.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/controls.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/map/map.h"
#include "game/interface/medal.h"
#include "game/interface/notices/free_space.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"

namespace game {

namespace {

const std::string kPanel = "spr_int_panel_notification", kIcon = kPanel + "_icon", kText = "txt_int_panel_notification",
                  kGoto = "btn_int_panel_notification_goto", kTimer = "tmr_int_panel_notification",
                  kTurn = "tmr_int_panel_notification_turn";
constexpr double kStays = 2.5, kLooks = 0.25;
constexpr double kWide = 334, kHigh = 114;         // beside the corner of a close-up, or above its name
constexpr double kMiddle = 63, kAboveButton = 40;  // heights of the text

struct Piece {
  std::vector<bool> Achievements::*all;
  std::string screen, lesson;  // no screen shows the shape-changers
};
const std::map<std::string, Piece> kPieces{
    {"card", {&Achievements::card, "card", "tutorial_card"}},
    {"puzzle", {&Achievements::puzzle, "puzzle", "tutorial_puzzle"}},
    {"morphing", {&Achievements::miniature, "miniature", "tutorial_morph"}},
    {"morphtrash", {&Achievements::morphtrash, "", "tutorial_morph"}},
};

bool isHunting(const Game& game) { return isHiddenObjectScene(game.navigation->GetCurrentPlace()); }

}  // namespace

void Notifications::build() {
  constexpr double middle = 150;
  fitPanel({2 * kWide + middle, kHigh});  // between its half of the picture and the other somebody may look out
  part(Kind::Sprite, kPanel, "panel", {6, 6, kWide, kHigh});
  words(kText, {212, kMiddle}, 20, 226);
  makeButton(game, skin, kGoto, {132, 72, 160, 40}, "str_int_panel_notification_goto", whenShown([this] { press(); }));
  part(Kind::Timer, kTimer);
  part(Kind::Timer, kTurn, Interface::kTop).scenery = true;  // the panel itself stands still before it is shown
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
  // Whoever is looking at the others now sees this one there.
  const bool visits = game.level.guests.contains(game.rooms->GetCurrentRoom());
  const double size = game.stage[skin].scaleX;
  const Rect own{game.platform.display.left(), 0, (kWide + 6) * size, (kHigh + 6) * size};
  // Whoever arrives somewhere may get a new task there.
  const bool reads =
      game.rooms->switching() || game.ui.objectiveDialog->isOpen() || game.ui.tutorial->isOpen() || meetsWords(own);
  // What is still to be found must not lie below it.
  const bool covers = isHunting(game) && thingsIn(game, own, game.navigation->GetCurrentPlace()) > 0;
  if (visits || reads || covers || isHidden()) return game.motion.start(kTurn, kLooks, [this] { next(); });
  now_ = std::move(waiting_.front());
  waiting_.pop_front();
  game.sounds->SoundSfx("reserved/aud_achievement_show");
  come([this, lesson = fill(now_)] {
    stay(kStays);
    game.tutorial->first(lesson);  // by now somebody may speak about what has been done, and comes first
  });
}

bool Notifications::isHidden() const {
  const std::initializer_list<const Overlay*> above{game.ui.video.get(), game.ui.story.get(),
                                                    game.ui.won.get(),   game.ui.character.get(),
                                                    game.ui.map.get(),   game.ui.strategyGuide.get()};
  return std::ranges::any_of(above, &Overlay::isOpen);
}

bool Notifications::meetsWords(const Rect& own) const {
  return std::ranges::any_of(Names{"spr_int_dialog_task", "obj_int_blackbartext_transpanent"},
                             [&](const std::string& words) {
                               const std::optional<Rect> area = areaOnField(game, words);
                               return area && meet(*area, own);
                             });
}

void Notifications::stay(double seconds) {
  if (seconds <= 0) return Hide();
  // Where a new task or a thought has no room beside it, it comes again after that.
  if (const std::optional<Rect> own = areaOnField(game, kPanel); own && meetsWords(*own)) {
    waiting_.push_front(now_);
    return Hide();
  }
  offer();
  const bool unseen = isHidden() || !game.stage[name].visible;
  game.stage[kTimer].scenery = unseen;  // a prize stays until the player goes on
  game.motion.start(kTimer, kLooks, [this, left = unseen ? seconds : seconds - kLooks] { stay(left); });
}

std::string Notifications::fill(const Announcement& now) {
  const auto piece = kPieces.find(now.what);
  const bool found = piece != kPieces.end();
  const std::string count = now.count ? std::to_string(*now.count) : "",
                    step = found || count.empty() ? "" : "_" + count;
  const std::string award = now.what + step;
  constexpr Point at{52, kMiddle};
  constexpr double size = 80;
  std::string lesson = "tutorial_ach";
  screen_ = "achievement";
  if (!found) {
    makeMedal(game, skin, kIcon, award, at, size);
  } else {
    const Piece& row = piece->second;
    part(Kind::Sprite, kIcon, "none", {at.x - size / 2, at.y - size / 2, size, size}).picture = now.picture;
    lesson = row.lesson;
    screen_ = row.screen;
    game.stage[kText].parameters = {count, std::to_string((game.player.record.achievements.*row.all).size())};
  }
  write(kText, "str_achievement_" + award, 20, 62);
  offer();
  // Nobody wants to read while the clock runs, and the next award brings it as well.
  return isHunting(game) ? "" : lesson;
}

void Notifications::offer() {
  // A click on what is hidden below it must not leave the hunt.
  const bool offered = !screen_.empty() && !isHunting(game);
  game.stage[kGoto].visible = game.stage[kGoto].input = offered;
  game.stage[kText].y = offered ? kAboveButton : kMiddle;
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
  game.bus.send(message::kNotification, {{"notification_type", screen}});
}

}  // namespace game
