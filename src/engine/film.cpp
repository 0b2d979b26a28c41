#include "engine/film.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr std::array<double Pose::*, 6> kAll{&Pose::x,      &Pose::y,     &Pose::scaleX,
                                             &Pose::scaleY, &Pose::angle, &Pose::opacity};

double secondsAt(const Clip& clip, double at) {
  const std::size_t count = clip.sentences.size();
  const auto number = static_cast<std::size_t>(std::clamp(at, 1.0, static_cast<double>(count)));
  const double begins = clip.sentences[number - 1], ends = number < count ? clip.sentences[number] : clip.seconds;
  return begins + (ends - begins) * (at - static_cast<double>(number));
}

struct Moment {
  double time;
  const Act* act;
};

double slope(const Moment& from, const Moment& to, double Pose::*what) {
  const double length = to.time - from.time;
  return length > 0 && to.act->every == 0 ? (to.act->pose.*what - from.act->pose.*what) / length : 0;
}

// How fast it passes a key: not at all where it turns back or rests, so that it never goes too far.
double speed(double before, double after) { return before * after > 0 ? 2 * before * after / (before + after) : 0; }

void stand(Object& actor, const Clip& clip, double now) {
  std::vector<Moment> moments;
  for (const Act& act : actor.acts) moments.push_back({secondsAt(clip, act.at), &act});
  const auto next = std::find_if(moments.begin(), moments.end(), [now](const Moment& one) { return one.time > now; });
  actor.visible = next != moments.begin();
  if (!actor.visible) return;
  const auto from = next - 1;
  Pose& pose = actor;
  pose = from->act->pose;
  if (next == moments.end()) return;
  const double length = next->time - from->time, t = (now - from->time) / length;
  if (const Act& swing = *next->act; swing.every > 0) {
    const double times = std::max(1.0, std::round(length / swing.every));
    const double share = (1 - std::cos(2 * std::numbers::pi * times * t)) / 2;
    for (const auto what : kAll) pose.*what += (swing.there.*what - pose.*what) * share;
    return;
  }
  for (const auto what : kAll) {
    const double before = from == moments.begin() ? 0 : slope(*(from - 1), *from, what),
                 here = slope(*from, *next, what),
                 after = next + 1 == moments.end() ? 0 : slope(*next, *(next + 1), what);
    const double leaves = speed(before, here), comes = speed(here, after);
    pose.*what += length * t * (leaves * (1 - t) * (1 - t) + here * t * (3 - 2 * t) - comes * t * (1 - t));
  }
}

void show(Object& object, const Clip& clip, double now) {
  for (Object* child : object.children) {
    if (!child->acts.empty()) stand(*child, clip, now);
    show(*child, clip, now);
  }
}

}  // namespace

void showFilm(Object& film, double seconds) {
  if (film.picture.empty()) return show(film, film.clips[""], seconds);
  for (Object* child : film.children) child->visible = false;
}

}  // namespace engine
