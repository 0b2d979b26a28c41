#include "game/spare/pair_panel.h"

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/panels/find_panel.h"
#include "game/interface/panels/task_panel.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr double kAside = 170, kApart = 300, kMeet = 0.4, kFade = 0.8, kCounted = 1.3;
const std::string kCount = "txt_int_panelhopair", kLastSlot = "obj_int_panelhopair_wintask",
                  kLastPicture = "spr_int_panelhopair_wintask";

std::string slot(int number) { return "obj_int_panelhopair_" + std::to_string(number); }
std::string picture(int number) { return "spr_int_panelhopair_" + std::to_string(number); }
std::string light(std::size_t number) { return "spr_int_panelhopair_check_light_" + std::to_string(number); }
double side(int number) { return number == 1 ? -kAside : kAside; }

}  // namespace

void PairPanel::build() {
  Stage& stage = game_.stage;
  // The list of tasks makes room for an area that bears this name.
  Object& area = stage.create(Kind::Group, "obj_" + scene_ + "_taskpanel", "ho_" + scene_);
  area.x = 512;
  area.y = kPanelShown;
  const auto makeSlot = [&](const std::string& place, const std::string& picture, double x) {
    stage.create(Kind::Group, place, area.name).x = x;
    Object& shown = stage.create(Kind::Sprite, picture, place);
    shown.y = 10;
    shown.width = shown.height = 60;
    shown.opacity = 0;
  };
  for (const int number : {1, 2}) makeSlot(slot(number), picture(number), side(number));
  makeSlot(kLastSlot, kLastPicture, kApart);
  Object& count = makeText(game_, area.name, kCount, {0, 6}, 20);
  count.style.colour = TaskPanel::kOpen;
  count.style.outline = 1.5;
  for (std::size_t number = 1; number <= pairs_; ++number) {
    const double x = 34 * (static_cast<double>(number) - static_cast<double>(pairs_ + 1) / 2);
    for (const bool lit : {false, true}) {
      Object& lamp = stage.create(Kind::Sprite, light(number) + (lit ? "" : "_off"), area.name);
      lamp.look = lit ? "glow" : "button";
      lamp.label = " ";
      lamp.glow = lit;
      lamp.x = x;
      lamp.y = 50;
      lamp.width = lamp.height = lit ? 36 : 20;
    }
  }
}

void PairPanel::write(std::size_t found) {
  Object& count = game_.stage[kCount];
  count.text = found < pairs_ ? text_ : "";
  count.parameters[0] = std::to_string(pairs_ - found);
}

void PairPanel::LoadLights(std::size_t found) {
  for (std::size_t number = 1; number <= pairs_; ++number) game_.stage[light(number)].opacity = number <= found;
  write(found);
}

void PairPanel::SendTask(const std::string& of, bool last) {
  ++picked_;
  const std::string shown = last ? kLastPicture : picture(picked_);
  game_.stage[shown].picture = of;
  game_.anim->Light(shown, true, 1, 0.2);
  game_.motion.stop(kCount, Channel::Opacity);
  game_.stage[kCount].opacity = 0;
}

void PairPanel::emptySlots() {
  picked_ = 0;
  for (const int number : {1, 2}) {
    game_.motion.stop(picture(number), Channel::Opacity);
    game_.stage[picture(number)].opacity = 0;
    game_.stage[slot(number)].x = side(number);
  }
}

void PairPanel::ClearTask() {
  emptySlots();
  game_.motion.stop(kLastPicture, Channel::Opacity);
  game_.stage[kLastPicture].opacity = 0;
  game_.motion.stop(kCount, Channel::Opacity);
  game_.stage[kCount].opacity = 1;
}

void PairPanel::CompleteTask(std::size_t found) {
  game_.locks->Lock(true);
  game_.anim->Light(light(found), true, 1, 0.5);
  for (const int number : {1, 2}) {
    game_.motion.animate(slot(number), Channel::X, {{0, Even, side(number)}, {kMeet, SlowDown, 0}});
    game_.motion.animate(picture(number), Channel::Opacity, {{0, Even, 1}, {kMeet, Even, 1}, {kFade, SpeedUp, 0}});
  }
  write(found);
  game_.motion.animate(kCount, Channel::Opacity, {{0, Even, 0}, {kFade, Even, 0}, {kCounted, SlowDown, 1}});
  game_.timers->StartTimer(kFade, [this] {
    emptySlots();
    game_.locks->Lock(false);
  });
}

}  // namespace game
