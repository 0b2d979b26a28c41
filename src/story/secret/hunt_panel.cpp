#include "story/secret/hunt_panel.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/rules/progress.h"
#include "game/services/sounds.h"
#include "story/secret/hunt.h"
#include "story/secret/records.h"

namespace game {

namespace {

const std::string kClock = "tmr_panelsgm_timer_state", kTick = "tmr_panelsgm_timer_check",
                  kClockText = "txt_panelsgm_timer", kBar = "spr_panelsgm_progress_bar",
                  kIcon = "spr_panelsgm_ico_panel", kSlides = "spr_panelsgm_ico_panel_anm",
                  kQuest = "spr_panelsgm_ico_panel_quest", kGray = "spr_panelsgm_ico_panel_quest_gray",
                  kNone = "spr_panelsgm_ico_panel_none", kCount = "txt_panelsgm_ico_panel",
                  kTimer = "spr_panelsgm_timer_back", kClose = "spr_panelsgm_panel_close";
constexpr double kAway = -260, kSlideTime = 0.4, kPart = 82, kBarHeight = 18;

double barWidth(std::size_t full) { return kPart * static_cast<double>(full) + 1; }

}  // namespace

void HuntPanel::build() {
  part(Kind::Group, kIcon).y = kQuestPaper.top + kQuestPaper.height / 2;
  Object& paper = part(Kind::Sprite, kSlides, "panel",
                       {-kQuestPaper.width / 2, -kQuestPaper.height / 2, kQuestPaper.width, kQuestPaper.height}, kIcon);
  paper.label = " ";
  paper.x = kAway;
  constexpr Rect picture{-36, -54, 72, 72};
  part(Kind::Sprite, kQuest, "none", picture, kSlides).label = " ";
  // Paper that the picture fades behind. Darkness would look like one of the things.
  part(Kind::Group, kGray, kSlides).opacity = 0;
  Object& veil = part(Kind::Sprite, kNone, "flat", picture, kGray);
  veil.tint = {0.94, 0.9, 0.8};
  veil.opacity = 0.72;
  makeText(game, kGray, "txt_panelsgm_none", {0, -18}, 20).text = "str_panelsgm_none";
  makeText(game, kSlides, kCount, {0, 40}, 24).literal = true;

  Object& back = part(Kind::Sprite, kTimer, "slot", {-60, 672, 120, 44});
  back.label = " ";
  Object& time = makeText(game, kTimer, kClockText, {}, 26);
  time.literal = true;
  time.style = buttonText(26, {1, 0.93, 0.75});
  part(Kind::Timer, kClock);
  part(Kind::Timer, kTick).scenery = true;  // nobody waits for it

  constexpr double width = kPart * 6;
  Object& groove = part(Kind::Sprite, "spr_panelsgm_progress_back", "slot", {512 - width / 2 - 6, 720, width + 12, 30});
  groove.label = " ";
  Object& bar = part(Kind::Sprite, kBar, "panel", {512 - width / 2, 735 - kBarHeight / 2, width, kBarHeight});
  bar.label = " ";
  bar.tint = {1, 0.8, 0.3};
  bar.depth = 1;
  bar.clip = {-width / 2, -kBarHeight / 2, 1, kBarHeight};
  for (int i = 1; i < 6; ++i) {
    Object& notch = part(Kind::Sprite, "spr_panelsgm_progress_notch_" + std::to_string(i), "flat",
                         {512 - width / 2 + kPart * i - 1.5, 735 - kBarHeight / 2, 3, kBarHeight});
    notch.tint = {0.75, 0.6, 0.35};
    notch.depth = 2;
  }

  makeButton(game, skin, kClose, {-46, 722, 92, 38}, "str_panelsgm_close", leave_);
  game.stage["txt_panelsgm_panel_close"].style.size = 18;
  pauseWithLevel();
}

void HuntPanel::WideScreenUpdate() {
  const double left = game.platform.display.left();
  game.stage[kIcon].x = kQuestPaper.left + kQuestPaper.width / 2 + left;
  game.stage[kTimer].x = 923 - left;
  game.stage[kClose].x = 970 - left;
}

void HuntPanel::StartTimer(double seconds) {
  game.stage[kClock].seconds = seconds;
  game.motion.startStopwatch(kClock);
  tick();
}

double HuntPanel::GetTime() const { return std::min(game.stage[kClock].seconds, kLongest); }

void HuntPanel::StopTimer() {
  game.motion.stop(kClock);
  keepTime();
}

void HuntPanel::keepTime() {
  keep(game.progress->store().common, kHuntTime, GetTime());
  game.stage[kClockText].text = clockText(GetTime());
}

void HuntPanel::tick() {
  if (GetTime() >= kLongest) StopTimer();
  keepTime();
  game.motion.start(kTick, 1, [this] { tick(); });
}

void HuntPanel::slide(double to, Action end) {
  game.motion.animate(kSlides, Channel::X, {{0, Even, game.stage[kSlides].x}, {kSlideTime, SlowDown, to}},
                      std::move(end));
}

void HuntPanel::SetCurQuest(const std::string& quest, const std::string& count) {
  count_ = count;  // may grow while the paper is still away
  const Action fill = [this, quest] {
    game.stage[kQuest].picture = drawingOf(quest);
    game.stage[kCount].text = count_;
  };
  const std::string before = std::exchange(CurQuestShowed, quest);
  if (quest.empty()) return slide(kAway);
  if (quest == before) return fill();
  slide(kAway, [this, fill] {
    fill();
    slide(0);
  });
}

void HuntPanel::SetCurQuestGray(bool on) {
  game.motion.animate(kGray, Channel::Opacity,
                      {{0, Even, game.stage[kGray].opacity}, {kSlideTime, Even, on ? 1.0 : 0.0}});
}

void HuntPanel::SetPrgBar(std::size_t full) { game.stage[kBar].clip->width = barWidth(full); }

void HuntPanel::AnimPrgBar(std::size_t full, Action end) {
  game.sounds->SoundSfx("aud_progress");
  game.motion.animate(kBar, Channel::ClipWidth, {{0, Even, game.stage[kBar].clip->width}, {0.5, Even, barWidth(full)}},
                      std::move(end));
}

}  // namespace game
