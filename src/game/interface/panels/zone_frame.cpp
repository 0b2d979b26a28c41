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
constexpr engine::Colour kWood{0.14, 0.105, 0.09};
}  // namespace

void ZoneFrame::build() {
  part(Kind::Grid, "grd_int_frame_subroom").look = "frame";
  part(Kind::Group, kCorner);

  Object& button = part(Kind::Sprite, "obj_int_frame_subroom_button", "button", {-23, -23, 46, 46}, kCorner);
  button.label = "×";
  const Action close = [this] { ButtonCloseClick(); };
  pressable(game, button, close);

  for (const char* side : {"top", "bot", "left", "right"}) {
    Object& field = part(Kind::Sprite, kField + side, "flat", {});
    field.tint = kWood;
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
  // Nothing of the room shows between the zone and the frame. All that is farther out can be clicked as well.
  constexpr double strip = kBorder / 2;
  const auto field = [&](const char* side, const Rect& seen, const Rect& area) {
    Object& object = game.stage[kField + side];
    object.fill(seen);
    object.inputArea = Rect{area.left - object.x, area.top - object.y, area.width, area.height};
  };
  const double left = -width / 2, top = -height / 2, whole = width + kBorder;
  field("top", {left - strip, top - strip, whole, strip}, {left, top - kFar, width, kFar});
  field("bot", {left - strip, -top, whole, strip}, {left, -top, width, kFar});
  field("left", {left - strip, top, strip, height}, {left - kFar, -kFar, kFar, 2 * kFar});
  field("right", {-left, top, strip, height}, {-left, -kFar, kFar, 2 * kFar});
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
