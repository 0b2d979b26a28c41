#include "game/interface/dialogs/narration.h"

#include <algorithm>
#include <utility>

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/notices/caption_bar.h"
#include "game/phone/report.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
constexpr double kSkipShows = 0.3, kTextSize = 28, kTextHeight = 130;
constexpr double kTurn = 0.2;  // each way: whoever reads fast clicks on soon, and a double click is still one
}  // namespace

Narration::Narration(Game& game, std::string name)
    : Overlay(game, std::move(name), {0.6, 0.6, Both, Both}),
      skip_("obj_" + this->name + "_skip"),
      corner_("obj_" + this->name + "_corner"),
      timer_("tmr_" + this->name + "_skip"),
      text_("txt_" + this->name),
      line_("txt_" + this->name + "_subtitle") {}

void Narration::build() {
  // Whatever lies below, the story has the whole field.
  Object& dark = part(Kind::Sprite, "spr_" + name + "_dark", "black", kWholeField);
  dark.depth = -1001;

  part(Kind::Group, corner_).depth = 1;
  const double letters = legible(game, 20, 28), wide = 6 * letters;
  Object& skip = part(Kind::Sprite, skip_, "button", {60 - wide, 18, wide, 44}, corner_);
  skip.label = " ";
  pressable(game, skip, {});
  Object& words = part(Kind::Text, "txt_" + name + "_skip", skip_);
  words.text = "str_int_skip";
  words.style.size = letters;
  part(Kind::Timer, timer_);

  Object& line = part(Kind::Text, line_);
  line.x = 512;
  line.y = 716;
  line.depth = 1;
  line.opacity = 0;
  line.style.size = legible(game, 26);
  line.style.widest = 900;
  line.style.outline = 2;
  subtitle_ = game.bus.on(engine::message::kSubtitle, [this](const Value& subtitle) {
    const std::string text = subtitle.value("text_id", "");
    const bool on = subtitle.value("show", 0) == 1;
    // The end of a line that has already made room for the next one changes nothing.
    if (on ? !telling_ : text != game.stage[line_].text) return;
    game.stage[line_].text = text;
    game.anim->Light(line_, on);
  });
  pauseWithLevel();
  awaitShow();
}

void Narration::WideScreenUpdate() { game.stage[corner_].x = 937 - game.platform.display.left(); }

bool Narration::tell(const std::string& subject, Action skip, double skipDelay) {
  if (!added()) return false;
  report(game, Report::TaleBegins, subject);
  game.stage[skip_].onPress = [this, skip = std::move(skip)] {
    skipped_ = true;
    if (skip) skip();
  };
  if (telling_ && subject == subject_) return false;
  letGo();  // what is still fading out
  telling_ = true;
  skipped_ = false;
  game.ui.caption->Wait(name, true);
  subject_ = subject;
  game.stage[subject].depth = -1000;
  game.stage.attach(subject, skin);
  game.stage["spr_" + name + "_dark"].visible = game.stage.exists(subject);
  game.stage[corner_].input = false;
  game.stage[corner_].opacity = skipDelay > 0 ? 0 : 1;
  come([this, skipDelay] { offerSkip(skipDelay); });
  return true;
}

bool Narration::Skip() {
  if (!telling_) return false;
  game.stage[skip_].onPress();
  return true;
}

void Narration::offerSkip(double delay) {
  game.motion.start(timer_, delay, [this] {
    game.stage[corner_].input = true;
    game.anim->Light(corner_, true, 1, kSkipShows);
  });
}

void Narration::end(Action gone) {
  if (!std::exchange(telling_, false)) return;
  game.motion.stop(timer_);
  game.motion.stop(corner_);
  game.motion.stop(text_);
  game.stage[corner_].input = false;
  game.anim->Light(line_, false);
  go([this, gone = std::move(gone)] {
    letGo();
    if (gone) gone();
    game.ui.caption->Wait(name, false);
  });
}

void Narration::letGo() {
  const std::string subject = std::exchange(subject_, "");
  if (subject.empty()) return;
  if (game.stage.parent(subject) == skin) game.stage.detach(subject);
  report(game, Report::TaleEnds, subject, skipped_ ? "yes" : "no");
  if (game.platform.config.onDevice()) game.platform.device.ask("free textures", {{"object", subject}});
}

void Narration::page(const std::string& next) {
  const double size = legible(game, kTextSize), wide = std::min(820 * size / kTextSize, game.platform.display.width());
  part(Kind::Sprite, "grd_" + name, "panel", {512 - wide / 2, 534, wide, 200});
  words(text_, {512, 610}, size, wide - 80);
  Object& label = words("txt_" + name + "_continue", {512, 706}, legible(game, 19, 27));
  label.text = next;
  label.style.colour = {0.42, 0.29, 0.21};
  game.stage[line_].y = 508;
}

void Narration::read(const std::string& text) {
  game.motion.stop(text_, Channel::Opacity);
  game.stage[text_].opacity = 1;
  write(text_, text, legible(game, kTextSize), kTextHeight);
}

void Narration::turn(const std::string& text) {
  game.stage[skin].input = false;
  game.anim->Light(text_, false, 1, kTurn, [this, text] {
    write(text_, text, legible(game, kTextSize), kTextHeight);
    game.anim->Light(text_, true, 1, kTurn, [this] { game.stage[skin].input = true; });
  });
}

}  // namespace game
