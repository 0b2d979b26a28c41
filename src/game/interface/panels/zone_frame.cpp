#include "game/interface/panels/zone_frame.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/interface/controls.h"
#include "game/interface/frame_grid.h"

namespace game {

namespace {
const std::string kCorner = "pnt_int_frame_subroom_rgt_top", kField = "obj_int_frame_subroom_";
constexpr double kBorder = 32, kArt = 90;  // what the frame is larger than the zone, and its corners
constexpr double kFar = 1400;              // beyond the edge of every screen
}  // namespace

void ZoneFrame::build() {
  part(Kind::Grid, "grd_int_frame_subroom").look = "frame";
  part(Kind::Group, kCorner);

  Object& button = part(Kind::Sprite, "obj_int_frame_subroom_button", "button", {-23, -23, 46, 46}, kCorner);
  button.label = "×";
  const Action close = [this] { ButtonCloseClick(); };
  pressable(game, button, close);

  for (const char* side : {"top", "bot", "left", "right"}) {
    Object& field = part(Kind::Sprite, kField + side, "none", {});
    field.depth = -1;
    field.input = true;
  }
  for (const char* around : {"obj_int_frame_subroom_top", "obj_int_frame_subroom_bot", "obj_int_frame_subroom_left",
                             "obj_int_frame_subroom_right", "obj_subroom_deep_input"}) {
    game.stage[around].onPress = close;
    hover(game, around, {.cursor = CURSOR_DOWN});
  }
  pauseWithLevel();
  awaitShow();
}

void ZoneFrame::Construct(double width, double height) {
  const auto field = [&](const char* side, double x, double y, const Rect& area) {
    Object& object = game.stage[kField + side];
    object.x = x;
    object.y = y;
    object.inputArea = area;
  };
  field("top", 0, -height / 2, {-width / 2, -kFar, width, kFar});
  field("bot", 0, height / 2, {-width / 2, 0, width, kFar});
  field("left", -width / 2, 0, {-kFar, -kFar, kFar, 2 * kFar});
  field("right", width / 2, 0, {0, -kFar, kFar, 2 * kFar});
  FrameGridSet(game.stage, name, {width + kBorder, height + kBorder, kArt, kArt});
}

void ZoneFrame::Show(const Keys& opacity, const Keys& position, const Keys& scale) {
  WidgetSetInput(false);
  appear(Channel::Opacity, opacity);
  move(position, scale);
}

void ZoneFrame::Hide(const Keys& opacity, const Keys& position, const Keys& scale) {
  vanish(Channel::Opacity, opacity);
  move(position, scale);
}

void ZoneFrame::move(const Keys& position, const Keys& scale) {
  game.motion.animate(skin, Channel::Position, position);
  game.motion.animate(skin, Channel::Scale, scale);
}

void ZoneFrame::ButtonCloseClick() { game.bus.send(message::kLeave); }

}  // namespace game
