#include "game/interface/notices/tutorial_window.h"

#include <cmath>
#include <utility>

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/frame_grid.h"
#include "game/services/tutorial.h"

namespace game {

namespace {
const std::string kBeside = "obj_int_tutorial_transpanent", kText = "txt_int_tutorial",
                  kButton = "obj_int_tutorial_buttons_", kArrows = "obj_int_tutorial_arrows";
constexpr double kWidth = 500, kBorder = 80;
}  // namespace

void TutorialWindow::build() {
  cover(kBeside);
  part(Kind::Grid, "grd_int_tutorial").look = "panel";
  words(kText, {}, 23, kWidth - 60);
  part(Kind::Group, kArrows).depth = 1;
  part(Kind::Group, "pnt_int_tutorial_bot");
  const auto button = [&](const std::string& side, double x, const char* text, const char* means) {
    makeButton(game, "pnt_int_tutorial_bot", kButton + side, {x - 80, -23, 160, 46}, text,
               whenShown([this, means] { press(means); }));
  };
  button("left", -164, "str_int_tutorial_ok", "yes");
  button("center", 0, "str_int_tutorial_skip", "skip");
  button("right", 164, "str_int_tutorial_no", "no");
  awaitShow();
}

void TutorialWindow::Show(const std::string& text, bool block, Point at, const std::vector<Arrow>& arrows) {
  if (!added()) return;
  const Bubble bubble{text, block, at, arrows};
  if (!isOpen()) return present(bubble);
  next_ = bubble;
  leave();
}

void TutorialWindow::present(const Bubble& bubble) {
  Stage& stage = game.stage;
  stage[kText].text = bubble.text;
  stage["txt_int_tutorial_buttons_left"].text =
      bubble.block ? "str_int_tutorial_yes" : "str_int_tutorial_ok";
  Object& skip = stage[kButton + "center"];
  skip.visible = skip.input = game.tutorial->skippable();
  FrameGridSet(stage, name, {kWidth, stage.size(kText).y + kBorder, 102, 88});
  stage[skin].x = bubble.at.x;
  stage[skin].y = bubble.at.y;
  stage[kBeside].onPress = whenShown(bubble.block ? Action() : [this] { press("empty"); });
  for (const std::string& old : stage.children(kArrows)) stage.remove(old);
  for (const Arrow& arrow : bubble.arrows) point(arrow);
  come();
}

// It bobs away from what it points at, and back.
void TutorialWindow::point(const Arrow& arrow) {
  const std::size_t number = game.stage.children(kArrows).size() + 1;
  Object& made = part(Kind::Text, "spr_int_tutorial_arrow_" + std::to_string(number), kArrows);
  made.text = "⬆";
  made.literal = true;
  made.style.size = 64;
  made.style.colour = {1, 0.85, 0.4};
  made.style.outline = 3;
  made.angle = arrow.angle;
  const double x = arrow.x + 20 * std::sin(arrow.angle), y = arrow.y + 20 * std::cos(arrow.angle);
  game.motion.loop(made.name, Channel::Position,
                   {{0, Both, arrow.x, arrow.y}, {0.7, Both, x, y}, {1.4, Both, arrow.x, arrow.y}});
}

void TutorialWindow::press(const std::string& button) {
  game.bus.send("Event_Tutorial_Click", {{"button_id", button}});
}

void TutorialWindow::Hide() {
  next_.reset();
  if (isOpen()) leave();
}

void TutorialWindow::leave() {
  go([this] {
    if (next_) present(*std::exchange(next_, {}));
  });
}

}  // namespace game
