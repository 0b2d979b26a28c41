#include "game/tools/placer.h"

#include <array>
#include <sstream>

#include "engine/keys.h"
#include "game/core/game.h"

namespace game {

namespace {

struct Push {
  int digit;  // of the number pad
  double x, y, angle;
};
constexpr std::array kPushes{Push{8, 0, -1, 0}, Push{2, 0, 1, 0},     Push{4, -1, 0, 0},
                             Push{6, 1, 0, 0},  Push{9, 0, 0, -0.01}, Push{3, 0, 0, 0.01}};

}  // namespace

bool Placer::press(int key) {
  if (key == 'Z') return take(), true;
  if (key == 'X') return far_ = !far_, true;
  Object* const thing = game_.stage.find(thing_);
  for (const Push& push : kPushes) {
    if (engine::keys::kPad + push.digit != key || !thing) continue;
    const double far = far_ ? 10 : 1;
    thing->x += push.x * far;
    thing->y += push.y * far;
    thing->angle += push.angle * far;
    return true;
  }
  return false;
}

void Placer::take() {
  const Object* const under = game_.stage.under(game_.platform.input.pointer());
  const Object* const before = game_.stage.find(thing_);
  bool inside = false;
  for (const Object* around = under; around && before; around = around->parent) inside |= around == before;
  const Object* const thing = inside && before->parent ? before->parent : under;
  thing_ = thing ? thing->name : "";
}

std::string Placer::told() const {
  const Object* const thing = game_.stage.find(thing_);
  if (!thing) return "";
  std::ostringstream line;
  line << "name=\"" << thing_ << "\" x=\"" << thing->x << "\" y=\"" << thing->y << "\"";
  if (thing->angle != 0) line << " angle=\"" << thing->angle << "\"";
  return line.str();
}

}  // namespace game
