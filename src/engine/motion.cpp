#include "engine/motion.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/film.h"

namespace engine {

namespace {

// A timer with more than this to go is a recharge or a delay, not something that is under way.
constexpr double kSoon = 2;

double eased(int ease, double t) {
  switch (ease) {
    case SpeedUp: return t * t;
    case SlowDown: return t * (2 - t);
    case Both: return t * t * (3 - 2 * t);
    default: return t;
  }
}

Key valueAt(const Keys& keys, double time) {
  // The last key that is not later; the segment after it is shaped by the key that ends it.
  const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
  if (next == keys.begin()) return *next;
  const Key& from = *(next - 1);
  if (next == keys.end()) return from;
  const double t = eased(next->ease, (time - from.time) / (next->time - from.time));
  const auto between = [t](double one, double other) { return one + (other - one) * t; };
  return {time, 0, between(from.a, next->a), between(from.b, next->b), between(from.c, next->c)};
}

}  // namespace

Motion::Run* Motion::find(const Object* object, Channel channel) const {
  for (auto [at, end] = of_.equal_range(object); at != end; ++at)
    if (Run* run = at->second; run->channel == channel && !run->dropped) return run;
  return nullptr;
}

void Motion::drop(Run& run) {
  run.dropped = true;
  run.end = nullptr;
  if (run.channel == Channel::Sequence && run.object) run.object->playing = false;
}

bool Motion::waits(const Run& run) const {
  if (run.paused) return true;
  return run.object && !run.object->removed && !run.missing() && !stage_.live(*run.object);
}

Motion::Run& Motion::begin(Object* object, Channel channel, Action end) {
  if (object)
    if (Run* before = find(object, channel)) drop(*before);
  auto run = std::make_unique<Run>();
  run->object = object;
  run->channel = channel;
  run->end = std::move(end);
  if (object) of_.emplace(object, run.get());
  runs_.push_back(std::move(run));
  return *runs_.back();
}

void Motion::animate(std::string_view name, Channel channel, Keys keys, Action end) {
  if (Object* object = stage_.find(name)) follow(begin(object, channel, std::move(end)), std::move(keys));
}

void Motion::follow(Run& run, Keys keys) {
  run.length = keys.empty() ? 0 : keys.back().time;
  run.keys = std::move(keys);
  apply(run);  // what an end action starts is drawn before the next tick
}

void Motion::loop(std::string_view name, Channel channel, Keys keys) {
  animate(name, channel, std::move(keys));
  if (Object* object = stage_.find(name)) find(object, channel)->loops = true;
}

void Motion::play(std::string_view name, std::string_view sequence, Action end) {
  Object* object = stage_.find(name);
  std::optional<Clip> clip;
  if (object) {
    const auto found = object->clips.find(std::string(sequence));
    if (found != object->clips.end()) clip = found->second;
    else if (object->kind == Kind::Video) clip = Clip{};
  }
  Run& run = begin(object, Channel::Sequence, std::move(end));
  if (!clip) return log_.once("cannot play '" + std::string(sequence) + "' of " + std::string(name));
  run.length = clip->seconds;
  run.keys = {{0, Even, 0}, {clip->seconds, Even, static_cast<double>(clip->frames)}};
  object->sequence = sequence;
  object->frame = 0;
  object->playing = true;
  apply(run);
}

void Motion::playLoop(std::string_view name, std::string_view sequence) {
  play(name, sequence);
  if (Run* run = find(stage_.find(name), Channel::Sequence); run && !run->missing()) run->loops = true;
}

void Motion::start(std::string_view name, double seconds, Action end) {
  if (Object* object = stage_.find(name)) begin(object, Channel::Timer, std::move(end)).length = seconds;
}

double Motion::left(std::string_view name) const {
  const Run* run = find(stage_.find(name), Channel::Timer);
  return run && run->object ? std::max(0.0, run->length - run->at) : 0;
}

void Motion::startStopwatch(std::string_view name) {
  Object* object = stage_.find(name);
  if (!object) return;
  Run& run = begin(object, Channel::Timer, {});
  run.loops = true;
  run.length = std::numeric_limits<double>::infinity();
  run.at = object->seconds;
}

void Motion::fly(std::string_view name, std::string_view target, double seconds, double endScale, Action end) {
  Object* object = stage_.find(name);
  Run& run = begin(object, Channel::Flight, std::move(end));
  run.length = object ? seconds : 0;
  const Point from = stage_.toField(name);
  run.flight = Run::Flight{std::string(target), from, from, object ? object->scaleX : 1, endScale};
}

void Motion::stop(std::string_view name, Channel channel) {
  const Object* object = stage_.find(name);
  if (!object) return;
  for (auto [at, end] = of_.equal_range(object); at != end; ++at)
    if (at->second->channel == channel && !at->second->dropped) drop(*at->second);
}

void Motion::stop(std::string_view name) {
  const Object* object = stage_.find(name);
  if (!object) return;
  for (auto [at, end] = of_.equal_range(object); at != end; ++at)
    if (!at->second->dropped) drop(*at->second);
}

void Motion::pause(std::string_view name, Channel channel, bool on) {
  if (const Object* object = stage_.find(name))
    if (Run* run = find(object, channel)) run->paused = on;
}

bool Motion::running(std::string_view name, Channel channel) const {
  const Object* object = stage_.find(name);
  return object && find(object, channel);
}

void Motion::apply(Run& run) {
  if (run.flight) return fly(run);
  if (!run.object) return;
  Object& object = *run.object;
  if (run.channel == Channel::Timer) {
    if (run.loops) object.seconds = run.at;
    return;
  }
  if (run.keys.empty()) return;
  const Key now = valueAt(run.keys, run.at);
  const Colour colour{now.a, now.b, now.c};
  switch (run.channel) {
    case Channel::Position: object.x = now.a, object.y = now.b; break;
    case Channel::X: object.x = now.a; break;
    case Channel::Y: object.y = now.a; break;
    case Channel::Scale: object.scaleX = now.a, object.scaleY = now.b; break;
    case Channel::ScaleX: object.scaleX = now.a; break;
    case Channel::ScaleY: object.scaleY = now.a; break;
    case Channel::Angle: object.angle = now.a; break;
    case Channel::Opacity: object.opacity = now.a; break;
    case Channel::Tint: object.tint = colour; break;
    case Channel::TextColour: object.style.colour = colour; break;
    case Channel::Frame: object.frame = now.a; break;
    case Channel::Sequence:
      object.frame = run.ended ? kLastFrame : std::floor(now.a);
      if (object.kind == Kind::Video) showFilm(object, run.at);
      break;
    case Channel::ClipWidth:
      if (object.clip) object.clip->width = now.a;
      break;
    case Channel::Timer:
    case Channel::Flight: break;
  }
}

void Motion::fly(Run& run) {
  Run::Flight& flight = *run.flight;
  if (!run.object) return;
  if (stage_.exists(flight.target)) flight.to = stage_.toField(flight.target);
  const double t = run.length > 0 ? eased(Both, run.at / run.length) : 1;
  const Point at{flight.from.x + (flight.to.x - flight.from.x) * t, flight.from.y + (flight.to.y - flight.from.y) * t};
  const Point here = run.object->parent ? stage_.fromField(run.object->parent->name, at) : at;
  run.object->x = here.x;
  run.object->y = here.y;
  run.object->scaleX = run.object->scaleY = flight.fromScale + (flight.toScale - flight.fromScale) * t;
}

void Motion::forget(Run& run) {
  const auto [first, end] = of_.equal_range(run.object);
  const auto own = std::find_if(first, end, [&](const auto& entry) { return entry.second == &run; });
  if (own != end) of_.erase(own);
}

void Motion::forgetRemoved() {
  for (const auto& run : runs_) {
    const bool removed = run->object && run->object->removed;
    if (removed && !run->awaited()) run->dropped = true;
    if (removed || run->dropped) forget(*run);
    if (!removed || run->dropped) continue;
    run->object = nullptr;
    run->keys.clear();
    run->length = 0;
    run->paused = false;
  }
  std::erase_if(runs_, [](const auto& run) { return run->dropped; });
}

void Motion::tick(double seconds) {
  forgetRemoved();
  std::vector<Run*> over;
  for (const auto& run : runs_) {
    if (waits(*run)) continue;
    run->at += seconds;
    if (run->at >= run->length) {
      if (run->loops) {
        run->at = run->length > 0 ? std::fmod(run->at, run->length) : 0;
      } else {
        run->at = run->length;
        run->ended = true;
        over.push_back(run.get());
      }
    }
    apply(*run);
  }
  for (Run* run : over) {
    const bool gone = run->object && run->object->removed && !run->awaited();
    if (run->dropped || gone) continue;
    if (run->paused) continue;  // by an action before: it ends once it goes on
    // The run is over before its action starts, so the action may start it again.
    const Action end = std::move(run->end);
    drop(*run);
    calls_(end);
  }
  forgetRemoved();
  stage_.bury();
}

void Motion::clear() {
  // May be called from an end action, while tick() still walks the runs.
  for (const auto& run : runs_) run->dropped = true;
}

const Motion::Run* Motion::next() const {
  const auto found = std::find_if(runs_.begin(), runs_.end(), [&](const auto& run) {
    if (run->dropped || run->loops || waits(*run) || (run->object && run->object->scenery)) return false;
    return run->channel != Channel::Timer || run->length - run->at <= kSoon;
  });
  return found == runs_.end() ? nullptr : found->get();
}

std::string Motion::moving() const {
  const Run* run = next();
  return run && run->object ? run->object->name : "";
}

}  // namespace engine
