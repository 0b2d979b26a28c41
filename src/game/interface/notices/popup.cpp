#include "game/interface/notices/popup.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/frame_grid.h"
#include "game/phone/touch.h"

namespace game {

namespace {
const std::string kText = "txt_int_popup", kDelay = "tmr_int_popup_show";
constexpr double kWait = 0.35, kGap = 20, kPointer = 32, kTime = 0.2;
constexpr Point kBelow{512, 645};  // where the names of places and items come from
}  // namespace

void Popup::build() {
  part(Kind::Grid, "grd_int_popup").look = "panel";
  words(kText, {}, legible(game, 22));
  part(Kind::Timer, kDelay, Interface::kTop);  // the label itself stands still before it is shown
  awaitShow();
}

void Popup::Show(const std::string& text, const std::array<std::string, 5>& parameters) {
  game.motion.start(kDelay, kWait, [this, text, parameters] { display(text, parameters); });
}

void Popup::display(const std::string& text, const std::array<std::string, 5>& parameters) {
  const bool named = text.find("pop_") != text.npos || text.find("inv_") != text.npos;
  const Point from = named ? kBelow : game.platform.input.pointer();
  Object& written = game.stage[kText];
  written.text = text;
  written.parameters = parameters;
  const Point drawn = game.stage.size(written), size{drawn.x + 70, drawn.y + 30}, to = beside(from, size);
  FrameGridSet(game.stage, name, {size.x, size.y, 25, 22});
  game.stage[name].active = false;  // it begins again from the pointer
  come();
  game.motion.animate(skin, Channel::Position, {{0, Even, from.x, from.y}, {kTime, SpeedUp, to.x, to.y}});
  if (named) game.touch->ShowPopUp();
}

// Above the pointer, or where there is no room, below it; always inside the field.
Point Popup::beside(Point pointer, Point size) const {
  const double left = game.platform.display.left(), right = left + game.platform.display.width();
  if (pointer.y < size.y) {
    const double way = size.x / 2 + kGap;
    return {pointer.x < left + size.x ? pointer.x + way + kPointer : pointer.x - way, pointer.y + size.y / 2 + kGap};
  }
  double x = pointer.x;
  if (x < left + size.x / 2) x = left + size.x / 2 + kGap;
  if (x > right - size.x / 2) x = right - size.x / 2 - kGap;
  return {x, pointer.y - size.y / 2 - kGap};
}

void Popup::Hide() {
  game.motion.stop(kDelay);
  go();
}

}  // namespace game
