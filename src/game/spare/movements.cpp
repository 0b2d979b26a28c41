#include "game/spare/movements.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

void leg(Game& game, const std::string& object, const std::vector<Point>& path, double speed, const how::Walk& walk,
         std::size_t number) {
  const Point from = path[number - 1], to = path[number];
  const Direction way = AngGip(from, to);
  const double seconds = speed > 0 ? way.len / speed : 0;
  if (walk.ang_t) game.anim->AngNorm(object, way.ang, {.t = std::min(*walk.ang_t, seconds)});
  if (walk.func_step) walk.func_step(number);
  Action next = walk.func_end;
  if (number + 1 < path.size()) next = [=, &game] { leg(game, object, path, speed, walk, number + 1); };
  game.motion.animate(object, Channel::Position, {{0, Even, from.x, from.y}, {seconds, Even, to.x, to.y}}, next);
}

}  // namespace

void ObjPath(Game& game, const std::string& object, const std::vector<Point>& path, double speed,
             const how::Walk& walk) {
  if (path.size() < 2) return game.timers->StartTimer(0, walk.func_end);
  leg(game, object, path, speed, walk, 1);
}

void PlayFromStatic(Game& game, const std::string& object, const std::string& sequence, const std::string& idle,
                    Action end, bool lock) {
  if (lock) game.locks->Lock(true);
  game.anim->AnimPlay(object, sequence, [&game, object, idle, end = std::move(end), lock] {
    game.motion.playLoop(object, idle);
    if (end) end();
    if (lock) game.locks->Lock(false);
  });
}

void LightBlink(Game& game, const std::string& object, Action end) {
  game.anim->Light(object, true, [&game, object, end = std::move(end)] { game.anim->Light(object, false, end); });
}

std::vector<Keys> Liquid(Game& game, const how::Pulses& pulses) {
  const double p = pulses.percentOverlay, count = static_cast<double>(pulses.count);
  if (p < 0 || p > 1) game.platform.log.line("Warning: Liquid percentOverlay wrong value parameter");
  const double length = pulses.time / ((1 - p + p / count) * count);
  std::vector<Keys> lists;
  for (std::size_t i = 0; i < pulses.count; ++i) {
    const double start = static_cast<double>(i) * length * (1 - p);
    Keys keys{{0, Both, pulses.minValue}, {0.01 + start, Both, pulses.minValue}};
    if (!pulses.oneWay) keys.push_back({start + length / 2, Both, pulses.maxValue});
    keys.push_back({start + length, Both, pulses.oneWay ? pulses.maxValue : pulses.minValue});
    lists.push_back(std::move(keys));
  }
  return lists;
}

void ReTag(Game& game, const std::string& animation) {
  game.stage[animation].input = true;
  for (const std::string& part : game.stage.children(animation)) {
    if (GetObjectPrefix(part) != "spr") continue;
    const std::string group = "obj_" + GetObjectName(part);
    Object& sprite = game.stage[part];
    game.stage.create(Kind::Group, group, animation).tag = sprite.picture.substr(sprite.picture.rfind('/') + 1);
    game.stage.attach(part, group);
    sprite.tag.clear();
    sprite.x = sprite.y = 0;
  }
}

}  // namespace game
