#include "game/toolkit/anim.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/services/captions.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/pool.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr double kStep = 0.05;  // of a fall

// From home until it is beyond its bounds; what would hover there for ever is cut off.
Keys fallingFrom(Point home, double pause, Point speed, double g, double y_min, double y_max) {
  constexpr std::size_t most = 400;
  Keys way{{0, Even, home.x, home.y}};
  if (pause > 0) way.push_back({pause, Even, home.x, home.y});
  do {
    const engine::Key& at = way.back();
    way.push_back({at.time + kStep, Even, at.a + speed.x, at.b + speed.y});
    speed.y += g;
  } while (way.back().b >= y_min && way.back().b <= y_max && way.size() < most);
  return way;
}

// The same way back, at the same times.
void turnRound(Keys& way) {
  for (std::size_t i = 0, j = way.size() - 1; i < j; ++i, --j) {
    std::swap(way[i].a, way[j].a);
    std::swap(way[i].b, way[j].b);
  }
}

}  // namespace

Anim::Anim(Game& game) : game_(game) {}
Anim::~Anim() = default;

void Anim::AnimPlay(const std::string& object, const std::string& sequence, Action end, const std::string& sound) {
  if (object.empty() && sequence.empty()) return game_.timers->StartTimer(0, std::move(end));
  if (!sound.empty()) game_.sounds->SoundSfx(sound);
  game_.stage[object].active = true;  // what stands still never ends, and whoever waits for it holds a lock
  game_.motion.play(object, sequence, std::move(end));
}

void Anim::Need(const std::string& object, const std::string& sequence, const std::string& caption,
                const std::string& sound) {
  game_.locks->Lock(true);
  const Action end = [this, caption] {
    if (!caption.empty()) game_.captions->ShowBbt(caption);
    game_.locks->Lock(false);
  };
  AnimPlay(object, sequence, end, sound);
}

double Anim::Light(const std::string& object, bool on, double most, double time, Action end) {
  if (!game_.stage.exists(object) || most <= 0) return 0;
  const double from = game_.stage[object].opacity, to = on ? most : 0;
  const double seconds = std::abs(to - from) * time / most;
  game_.motion.animate(object, Channel::Opacity, {{0, Even, from}, {seconds, SlowDown, to}}, std::move(end));
  return seconds;
}

void Anim::SwitchByAlpha(const std::string& from, const std::string& to, double time, bool even) {
  game_.motion.animate(from, Channel::Opacity, {{0, Even, 1}, {time, even ? Even : SpeedUp, 0}});
  game_.motion.animate(to, Channel::Opacity, {{0, Even, 0}, {time, even ? Even : SlowDown, 1}});
}

double Anim::resize(const std::string& object, Channel channel, Point now, double scale, const how::Resize& resize) {
  const double seconds = resize.t.value_or(std::abs(scale - now.x));
  game_.motion.animate(object, channel, {{0, Even, now.x, now.y}, {seconds, resize.interpolation, scale, scale}},
                       resize.func_end);
  return seconds;
}

double Anim::Scale(const std::string& object, double scale, const how::Resize& how) {
  return resize(object, Channel::Scale, {game_.stage[object].scaleX, game_.stage[object].scaleY}, scale, how);
}

double Anim::ScaleX(const std::string& object, double scale, const how::Resize& how) {
  return resize(object, Channel::ScaleX, {game_.stage[object].scaleX}, scale, how);
}

double Anim::ScaleY(const std::string& object, double scale, const how::Resize& how) {
  return resize(object, Channel::ScaleY, {game_.stage[object].scaleY}, scale, how);
}

double Anim::AngNorm(const std::string& object, double ang_end, const how::Turn& turn) {
  const double to = game::AngNorm(ang_end), from = AngCloser(game::AngNorm(game_.stage[object].angle), to);
  const double seconds = turn.t.value_or(std::pow(std::abs(to - from) / turn.speed, turn.speed_pow));
  game_.motion.animate(object, Channel::Angle, {{0, Even, from}, {seconds, turn.interpolation, to}}, turn.func_end);
  return seconds;
}

double Anim::Fly(const std::string& object, how::Flight flight) {
  const Point from{game_.stage[object].x, game_.stage[object].y};
  if (flight.overfly > 0) {
    how::Flight back = flight;
    back.overfly = 0;
    back.interpolation = flight.overfly_interpolation;
    back.speed = flight.overfly_speed.value_or(flight.speed * flight.overfly);
    flight.func_end = [this, object, turns = flight.overfly_func, back] {
      if (turns) turns();
      Fly(object, back);
    };
    if (flight.pos_x) *flight.pos_x += (*flight.pos_x - from.x) * flight.overfly;
    if (flight.pos_y) *flight.pos_y += (*flight.pos_y - from.y) * flight.overfly;
  }
  // A coordinate that isn't given counts as 0 here, and the speeds in use allow for that.
  const double distance = Len(from, {flight.pos_x.value_or(0), flight.pos_y.value_or(0)});
  const double seconds = flight.t.value_or(std::pow(distance / flight.speed, flight.speed_pow));
  game_.motion.animate(
      object, Channel::Position,
      {{0, Even, from.x, from.y},
       {flight.pause, Even, from.x, from.y},
       {flight.pause + seconds, flight.interpolation, flight.pos_x.value_or(from.x), flight.pos_y.value_or(from.y)}},
      flight.func_end);
  return seconds;
}

Action Anim::whenAll(std::size_t count, Action end) {
  if (count == 0) game_.timers->StartTimer(0, end);
  return [left = std::make_shared<std::size_t>(count), end = std::move(end)] {
    if (--*left == 0 && end) end();
  };
}

double Anim::spread(const Names& objs, const how::Wave& wave, const Start& start) {
  const Action end = whenAll(objs.size(), wave.func_end);
  double last = 0;
  for (const std::string& object : objs) {
    const double delay = Len({wave.x, wave.y}, game_.stage.toField(object)) / wave.speed;
    last = std::max(last, delay);
    game_.timers->StartTimer(delay, [this, object, start, end] {
      if (game_.stage.exists(object)) start(object, end);
      else end();
    });
  }
  return last;
}

void Anim::ObjsLightWave(const Names& objs, bool on, const how::Wave& wave, double most, double time) {
  spread(objs, wave, [=, this](const std::string& object, const Action& end) { Light(object, on, most, time, end); });
}

void Anim::AngNormWave(const Names& objs, double ang_end, const how::Wave& wave, const how::Turn& turn) {
  spread(objs, wave, [=, this](const std::string& object, const Action& end) {
    how::Turn each = turn;
    each.func_end = end;
    AngNorm(object, ang_end, each);
  });
}

double Anim::ScaleWave(const Names& objs, double scale, const how::Wave& wave, const how::Resize& resize) {
  const double last = spread(objs, {wave.x, wave.y, wave.speed},
                             [=, this](const std::string& object, const Action&) { Scale(object, scale, resize); });
  game_.timers->StartTimer(last, wave.func_end);
  return last;
}

void Anim::ObjsDrop(const Names& objs, const how::Row& row, const how::Fall& fall) {
  const Action end = whenAll(objs.size(), row.func_end);
  double pause = 0;
  for (const std::string& object : objs) drop(object, pause += row.t_step_wait, fall, end);
}

void Anim::ObjsDropWave(const Names& objs, const how::Wave& wave, const how::Fall& fall) {
  const Action end = whenAll(objs.size(), wave.func_end);
  for (const std::string& object : objs) {
    const Object& piece = game_.stage[object];
    drop(object, Len({wave.x, wave.y}, {piece.x, piece.y}) / wave.speed, fall, end);
  }
}

void Anim::drop(const std::string& name, double pause, const how::Fall& fall, const Action& end) {
  const Object* object = game_.stage.find(name);
  if (!object) return game_.timers->StartTimer(pause, end);
  const auto chance = [this](int from, int to) { return std::uniform_int_distribution(from, to)(game_.random); };
  const Point speed{fall.v_x.value_or(chance(-40, 40)) / 10, fall.v_y.value_or(chance(-80, -40)) / 10};
  const double g = (fall.reverse ? -fall.g : fall.g) / 10;
  Keys way = fallingFrom({object->x, object->y}, pause, speed, g, fall.y_min, fall.y_max);
  const double turn = fall.v_a.value_or(std::uniform_real_distribution(0.0, 0.75)(game_.random));

  using engine::Key;
  Key scale{0, SlowDown, object->scaleX, object->scaleY}, angle{0, SlowDown, object->angle};
  Key farScale{0, SlowDown, std::copysign(fall.scale, scale.a), std::copysign(fall.scale, scale.b)};
  Key farAngle{0, SlowDown, angle.a + (chance(0, 1) ? turn : -turn)};
  if (fall.reverse) {
    turnRound(way);
    std::swap(scale, farScale);
    std::swap(angle, farAngle);
  }
  const double seconds = way.back().time;
  scale.time = angle.time = pause;  // until then they hold
  farScale.time = std::min(pause + 0.4, seconds);
  farAngle.time = seconds;
  game_.motion.animate(name, Channel::Scale, {scale, farScale});
  game_.motion.animate(name, Channel::Angle, {angle, farAngle});
  game_.motion.animate(name, Channel::Position, std::move(way), [each = fall.func_end, end] {
    if (each) each();
    end();
  });
}

Keys Anim::Spiral(Point from, Point to, const how::Curl& curl) const {
  const Direction way = AngGip(from, to);
  Keys keys;
  for (int n = 0; n <= curl.N; ++n) {
    const double f = static_cast<double>(n) / curl.N, r = way.len * (1 - f);
    const double ang = way.ang + 2 * std::numbers::pi * curl.Rot * f;
    keys.push_back({f * curl.T, Even, to.x - r * std::cos(ang), to.y + r * std::sin(ang)});
  }
  return keys;
}

void Anim::FxFind(const std::string& object, const std::string& res) {
  if (!sparks_) sparks_ = std::make_unique<ObjectPool>(game_, "FxFind");
  engine::Properties spark;
  spark.picture = res;
  spark.depth = 10;
  sparks_->obj_new(res, Kind::Particles, Interface::kTop, spark);
  const std::string name = sparks_->obj_get(res, 5);
  game_.motion.animate(name, Channel::Opacity, {{0, Even, 1}, {0.6, Even, 1}, {1.2, Even, 0}});  // as the thing goes
  Object& sparks = game_.stage[name];
  const Point at = game_.stage.toField(object, game_.stage[object].pictureOffset);
  sparks.x = at.x;
  sparks.y = at.y;
  sparks.mask = object;
}

}  // namespace game
