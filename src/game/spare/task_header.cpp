#include "game/spare/task_header.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/panels/inventory.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {

// List and bar lie in the same place, and the tabs look out above them.
constexpr double kTop = 699, kBelow = 862, kSlide = 0.6;
constexpr double kFlight = 0.5, kArrives = 0.25;  // seconds, and as large as this

// First the bar goes down from where it was, then all three come up; and the other way round.
Keys together(bool in, double now) {
  if (in) return {{0, Even, kBelow}, {kSlide, Even, kBelow}, {2 * kSlide, SlowDown, kTop}};
  return {{0, Even, now}, {kSlide, SpeedUp, kBelow}, {2 * kSlide, Even, kBelow}};
}

}  // namespace

void TaskHeader::build() {
  makeButton(game, skin, "obj_int_taskheader_taskpanel", {352, -66, 156, 38}, "str_int_taskheader_tasks",
             [this] { bringToFront(true); });
  makeButton(game, skin, "obj_int_taskheader_inventory", {516, -66, 156, 38}, "str_int_taskheader_items",
             [this] { bringToFront(false); });
  game.ui.tasks->neighbour = this;
  game.ui.tasks->colours = {{1, 0.894, 0.78}, {1, 0.706, 0.369}, {0.553, 0.455, 0.443}};
  for (const char* panel : {"inventory", "taskpanel"}) game.loadScene(std::string("interface/int_taskheader_") + panel);
  awaitShow();
}

Keys TaskHeader::slide(bool in) {
  bringToFront(true);
  shown_ = in;
  game.ui.inventory->WidgetSetInput(false);
  Keys way = together(in, game.stage[skin].y);
  if (in) appear(Channel::Y, std::move(way));
  else vanish(Channel::Y, std::move(way), [this] { game.ui.inventory->WidgetSetInput(true); });
  game.ui.inventory->ShareBottom(in, kSlide, kBelow, kTop);
  return together(in, game.stage[game.ui.tasks->skin].y);
}

// It would have dissolved where it lay.
void TaskHeader::found(const std::string& object, const std::string& line) {
  bringToFront(true);
  if (!game.stage.exists(object)) return;
  game.motion.stop(object, Channel::Opacity);
  game.motion.fly(object, line, kFlight, kArrives, [this, object, line] {
    game.stage[object].visible = game.stage[object].active = false;
    game.anim->FxFind(line);
  });
}

void TaskHeader::bringToFront(bool tasks) {
  if (!shown_ || std::exchange(tasks_, tasks) == tasks) return;
  game.stage[game.ui.tasks->name].depth += tasks ? 1 : -1;
  game.stage[game.ui.inventory->name].depth -= tasks ? 1 : -1;
  game.ui.inventory->WidgetSetInput(!tasks);
}

}  // namespace game
