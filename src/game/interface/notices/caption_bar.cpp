#include "game/interface/notices/caption_bar.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/controls.h"
#include "game/interface/notices/free_space.h"
#include "game/interface/panels/item_viewer.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
const std::string kBar = "obj_int_blackbartext_transpanent", kText = "txt_int_blackbartext",
                  kPictures = "obj_int_blackbartext_character_root";
constexpr double kBottom = 640;                  // between the exits and the bar with its buttons
constexpr double kHigh = 120, kAboveFrame = 18;  // tops of where it lies instead
constexpr double kTime = 0.3, kHeight = 64, kEdge = 12, kLetters = 26;
constexpr double kFades = 110, kWidest = 900, kBetweenExits = 740, kLeast = 560;
constexpr Point kFace{96, 112};  // looks out above the band
const std::string kReading = "tmr_int_blackbartext_reading", kBreak = "tmr_int_blackbartext_break";

double readingTime(const std::string& text) { return 1.2 + 0.045 * static_cast<double>(text.size()); }
}  // namespace

void CaptionBar::build() {
  game.stage[name].visible = game.stage[name].input = false;
  game.stage[skin].opacity = 0;
  Object& bar = part(Kind::Sprite, kBar);
  bar.look = "caption";
  bar.input = true;
  // What a click has made her think isn't taken away by the next ones, while she still tries what was clicked.
  goWithAnyClick([this] {
    if (!game.locks->tookClick() || game.stage.covers(kBar, game.platform.input.pointer())) dismiss();
  });
  part(Kind::Text, kText);
  part(Kind::Group, kPictures);
  part(Kind::Timer, kReading).scenery = true;  // nobody has to wait for it
  part(Kind::Timer, kBreak);
}

void CaptionBar::Show(Caption caption) {
  if (!added()) return;
  caption.closeUp = game.navigation->GetCurrentSubRoom();
  if (caption.patient) {
    next_.push_back(std::move(caption));
    return GoOn();
  }
  // An answer comes at once, and only the last one counts.
  std::erase_if(next_, [](const Caption& waiting) { return !waiting.patient; });
  next_.push_front(std::move(caption));
  GoOn();
}

void CaptionBar::Wait(const std::string& forWhom, bool on) {
  if (on) speakers_.insert(forWhom);
  else speakers_.erase(forWhom);
  if (speakers_.empty()) return GoOn();
  // If it was a click that made them speak, that click puts the caption away first, and it doesn't come again.
  game.motion.start(kBreak, 0, [this] {
    if (speakers_.empty()) return;
    if (!read_ && now_.patient) next_.insert(std::ranges::find_if(next_, &Caption::patient), now_);
    dismiss();
  });
}

bool CaptionBar::IsSpeaking() const { return !read_ || !next_.empty() || !speakers_.empty(); }

void CaptionBar::Forget() {
  next_.clear();
  dismiss();
}

void CaptionBar::GoOn() {
  // While the rooms change, nobody can say yet what it must not hide.
  if (next_.empty() || !speakers_.empty() || game.rooms->switching()) return;
  if (!read_ && next_.front().patient) return;
  if (shown_) return leave();
  const Caption next = std::move(next_.front());
  next_.pop_front();
  present(next);
}

void CaptionBar::present(const Caption& caption) {
  shown_ = true;
  read_ = false;
  now_ = caption;
  game.motion.start(kReading, readingTime(game.platform.texts.text(caption.text)), [this] {
    read_ = true;
    GoOn();
    // Who reads slowly may need half as long again. What a face speaks goes with that.
    if (!speech_.faceShown())
      game.motion.start(kReading, readingTime(game.platform.texts.text(now_.text)) / 2, [this] { dismiss(); });
  });
  for (const std::string& picture : game.stage.children(kPictures)) game.stage.detach(picture);
  const std::string picture = "spr_int_blackbartext_character_" + caption.speaker;
  const bool pictured = !caption.speaker.empty();
  if (pictured && !game.stage.exists(picture)) {
    part(Kind::Sprite, picture, "thing", {-kFace.x / 2, kBottom - kFace.y, kFace.x, kFace.y}, kPictures).drawing =
        caption.speaker + "_face";
  }
  game.stage.attach(picture, kPictures);
  layOut();
  if (!caption.voice.empty()) {
    const std::string sub = game.navigation->GetCurrentSubRoom();
    const std::string place = sub.empty() ? game.navigation->GetCurrentRoom() : sub;
    speech_.say(caption.voice, caption.text, faceFor(caption.voice, place), place, [this] { dismiss(); });
    if (speech_.faceShown()) game.anim->Light(figure_ = caption.figure, false);
  }
  appear(Channel::Opacity, {{0, Even, 0}, {kTime, Both, 1}});
}

void CaptionBar::MakeRoom() {
  const auto isOver = [here = game.navigation->GetCurrentSubRoom()](const Caption& caption) {
    return !caption.closeUp.empty() && caption.closeUp != here;
  };
  std::erase_if(next_, isOver);
  if (shown_) isOver(now_) ? dismiss() : layOut();
}

void CaptionBar::layOut() {
  const bool pictured = !now_.speaker.empty();
  // The band is as wide as what it says, so that the buttons at the edges stay free.
  const double beside = pictured ? kFace.x + 24 : 0;
  Object &text = game.stage[kText], &bar = game.stage[kBar];
  double wide = 0, bottom = 0;
  const auto write = [&](double widest) {
    text.style.widest = std::min(game.platform.display.width() - 2 * kFades, widest) - beside;
    const double letters = legible(game, kLetters);
    fitText(game, kText, now_.text, letters, (kHeight - kEdge) * letters / kLetters);
    bar.height = std::max(kHeight, game.stage.size(text).y + kEdge);
    wide = game.stage.size(text).x + beside;
    bottom = bottomFor({wide + kFades, bar.height}, pictured ? kFace.y : 0);  // half of each end is dark
    return hides({wide + kFades, bar.height}, bottom);
  };
  // Rather in two lines than over a way out; but not in smaller letters for nothing.
  const int hidden = write(kWidest);
  if (hidden > 0 && wide > kBetweenExits && write(kBetweenExits) >= hidden) write(kWidest);
  bar.y = text.y = bottom - bar.height / 2;
  game.stage[kPictures].y = bottom - kBottom;
  text.x = 512 + beside / 2;
  for (const std::string& picture : game.stage.children(kPictures)) game.stage[picture].x = 512 - (wide - kFace.x) / 2;
  bar.x = 512;
  bar.width = std::max(wide, kLeast) + 2 * kFades;
  bar.inputArea = around({}, {wide, bar.height});  // what its ends fade over can be clicked
}

int CaptionBar::hides(Point band, double bottom) const {
  return thingsIn(game, {512 - band.x / 2, bottom - band.y, band.x, band.y});
}

double CaptionBar::bottomFor(Point band, double face) const {
  const bool framed = game.navigation->IsInSubRoom() || !game.ui.viewer->GetCurrentName().empty();
  const std::string task = "spr_int_dialog_task";
  // Above a close-up there is room for one band, and none for a task as well. An award makes room.
  if (framed) return areaOnField(game, task) ? kBottom : kAboveFrame + std::max(band.y, face);
  double top = kHigh;
  for (const std::string& notice : {task, std::string("spr_int_panel_notification")})
    if (const std::optional<Rect> above = areaOnField(game, notice)) top = std::max(top, above->top + above->height);
  const double high = top + std::max(band.y, face);
  return hides(band, high) < hides(band, kBottom) ? high : kBottom;
}

void CaptionBar::dismiss() {
  read_ = true;
  if (shown_) leave();
}

void CaptionBar::leave() {
  hush();
  const double now = game.stage[skin].opacity;
  vanish(Channel::Opacity, {{0, Even, now}, {now * kTime, Both, 0}}, [this] {
    shown_ = false;
    GoOn();
  });
}

void CaptionBar::hush() {
  speech_.hush();
  game.anim->Light(std::exchange(figure_, ""), true);
}

}  // namespace game
