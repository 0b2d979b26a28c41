#include "game/interface/notices/tutorial_window.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/controls.h"
#include "game/interface/frame_grid.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/notices/free_space.h"
#include "game/services/tutorial.h"

namespace game {

namespace {
const std::string kBeside = "obj_int_tutorial_transpanent", kText = "txt_int_tutorial",
                  kButton = "obj_int_tutorial_buttons_", kArrow = "obj_int_tutorial_arrow_",
                  kFollow = "tmr_int_tutorial_follow", kDark = "spr_int_tutorial_dark";
constexpr double kWidth = 500, kBorder = 80;
constexpr double kEdge = 16, kButtonsBelow = 24, kArrowSize = 64;
}  // namespace

void TutorialWindow::build() {
  cover(kBeside);
  Object& dark = part(Kind::Sprite, kDark, "black", kWholeField, name);
  dark.depth = -1;
  dark.opacity = 0;
  Object& paper = part(Kind::Grid, "grd_int_tutorial");
  paper.look = "panel";
  paper.input = true;
  words(kText, {}, 23, kWidth - 60);
  part(Kind::Timer, kFollow).scenery = true;
  part(Kind::Group, "pnt_int_tutorial_bot");
  const auto button = [&](const std::string& side, double x, const char* text, const char* means) {
    const Action answer = [this, means] {
      game.platform.input.restHere();  // a slow double click must not reach what lies behind
      press(means);
    };
    makeButton(game, "pnt_int_tutorial_bot", kButton + side, {x - 80, -23, 160, 46}, text, whenShown(answer));
  };
  button("left", -164, "str_int_tutorial_ok", "yes");
  button("center", 0, "str_int_tutorial_skip", "skip");
  button("right", 164, "str_int_tutorial_no", "no");
  goWithAnyClick([this] {
    if (!asks_) Back();
  });
  awaitShow();
}

void TutorialWindow::Show(const std::string& text, bool block, Point at, const Names& shows) {
  if (!added()) return;
  const Bubble bubble{text, block, at, shows};
  if (!isOpen()) return present(bubble);
  next_ = bubble;
  leave();
}

void TutorialWindow::present(const Bubble& bubble) {
  Stage& stage = game.stage;
  asks_ = bubble.block;
  stage[kText].text = bubble.text;
  stage["txt_int_tutorial_buttons_left"].text = bubble.block ? "str_int_tutorial_yes" : "str_int_tutorial_ok";
  Object& skip = stage[kButton + "center"];
  skip.visible = skip.input = game.tutorial->skippable();
  FrameGridSet(stage, name, {kWidth, stage.size(kText).y + kBorder, 102, 88});
  // On a phone it is as large as there is room beside what it shows.
  std::optional<Point> clear;
  for (Point size = stage.size("grd_int_tutorial"); !clear; size = {1.05 * size.x, 1.05 * size.y}) {
    fitPanel(size);
    clear = placeFor(bubble);
    if (stage[skin].scaleX == 1) break;
  }
  const Point at = clear.value_or(bubble.at);
  stage[skin].x = at.x;
  stage[skin].y = at.y;
  stage[kBeside].input = bubble.block;
  darken(bubble.block);
  for (const std::string& shown : shows_) stage.remove(kArrow + shown);
  shows_ = bubble.shows;
  for (const std::string& shown : shows_) {
    part(Kind::Group, kArrow + shown).depth = 1;
    Object& arrow = part(Kind::Text, "txt_int_tutorial_" + shown, kArrow + shown);
    arrow.text = "⬆";
    arrow.literal = true;
    arrow.style.size = kArrowSize;
    arrow.style.colour = {1, 0.85, 0.4};
    arrow.style.outline = 3;
    game.motion.loop(arrow.name, Channel::Y, {{0, Both, 0}, {0.7, Both, 20}, {1.4, Both, 0}});
  }
  follow();
  game.ui.caption->Wait(name, true);
  come();
}

// Clear of the edges, of what it speaks of with its arrow, and of a puzzle's pieces.
std::optional<Point> TutorialWindow::placeFor(const Bubble& bubble) const {
  const double size = game.stage[skin].scaleX, arrow = kArrowSize * size;
  const Object& paper = game.stage["grd_int_tutorial"];
  const Point card{paper.width * size, paper.height * size + kButtonsBelow * (size - 1)};
  const double side = game.platform.display.width() / 2 - card.x / 2 - kEdge, half = card.y / 2;
  const double highest = half + kEdge, lowest = 768 - half - kButtonsBelow - kEdge;
  const std::string place = game.navigation->GetCurrentPlace();
  const auto isClear = [&](Point at) {
    const Rect covered{at.x - card.x / 2, at.y - half, card.x, card.y + kButtonsBelow};
    const auto hides = [&](const std::string& shown) {
      const std::optional<Rect> area = areaOnField(game, shown);
      return area &&
             meet(covered, {area->left - arrow, area->top - arrow, area->width + 2 * arrow, area->height + 2 * arrow});
    };
    return std::ranges::none_of(bubble.shows, hides) && !(isMiniGame(place) && thingsIn(game, covered, place));
  };
  const Point wanted{std::clamp(bubble.at.x, 512 - side, 512 + side), std::clamp(bubble.at.y, highest, lowest)};
  if (isClear(wanted)) return wanted;
  const auto away = [&](Point at) { return std::hypot(at.x - wanted.x, at.y - wanted.y); };
  std::optional<Point> nearest;
  constexpr double step = 20;
  for (double x = 512 - side; x <= 512 + side; x += step)
    for (double y = highest; y <= lowest; y += step)
      if (const Point at{x, y}; isClear(at) && (!nearest || away(at) < away(*nearest))) nearest = at;
  return nearest;
}

// Each arrow stands beside its thing, on the side of the card.
void TutorialWindow::follow() {
  const Point card{game.stage[skin].x, game.stage[skin].y};
  for (const std::string& shown : shows_) {
    Object& arrow = game.stage[kArrow + shown];
    const std::optional<Rect> area = areaOnField(game, shown);
    arrow.visible = area.has_value();
    if (!area) continue;
    const Point middle{area->left + area->width / 2, area->top + area->height / 2};
    const Point way{card.x - middle.x, card.y - middle.y};
    const double far = std::max(1.0, std::hypot(way.x, way.y));
    const double edge = std::min(area->width / 2 / std::max(0.01, std::abs(way.x) / far),
                                 area->height / 2 / std::max(0.01, std::abs(way.y) / far));
    const double share = (edge + kArrowSize / 2) / far;
    arrow.x = (middle.x + way.x * share - card.x) / game.stage[skin].scaleX;
    arrow.y = (middle.y + way.y * share - card.y) / game.stage[skin].scaleY;
    arrow.angle = std::atan2(way.x, way.y);
  }
  game.motion.start(kFollow, 0.1, [this] {
    if (isOpen()) follow();
  });
}

void TutorialWindow::press(const std::string& button) { game.bus.send(message::kLesson, {{"button_id", button}}); }

bool TutorialWindow::Back() {
  if (!isOpen()) return false;
  const bool seen = isShown();
  if (seen || !asks_) press(seen ? "empty" : "later");
  return asks_ || seen;
}

void TutorialWindow::Hide() {
  next_.reset();
  if (isOpen()) leave();
}

void TutorialWindow::darken(bool on) {
  game.motion.animate(kDark, Channel::Opacity, {{0, Even, game.stage[kDark].opacity}, {0.2, Even, on ? 0.6 : 0}});
}

void TutorialWindow::leave() {
  darken(false);
  go([this] {
    if (next_) return present(*std::exchange(next_, {}));
    game.ui.caption->Wait(name, false);
  });
}

}  // namespace game
