/*
 * Starts sequences and opacity fades, and passes their ends on to timers or motion.
 */
#include "levels/common/toolkit/anim.h"

#include <cmath>

#include "levels/common/services/sounds.h"
#include "levels/common/toolkit/timers.h"
#include "shared/game.h"

namespace game {

void Anim::AnimPlay(const std::string& object, const std::string& sequence, Action end, const std::string& sound) {
  if (object.empty() && sequence.empty()) return game_.timers->StartTimer(0, std::move(end));
  if (!sound.empty()) game_.sounds->SoundSfx(sound);
  game_.motion.play(object, sequence, std::move(end));
}

void Anim::Light(const std::string& object, bool on, double most, double time, Action end) {
  if (!game_.stage.exists(object) || most <= 0) return;
  const double from = game_.stage[object].opacity, to = on ? most : 0;
  // The time shrinks with the way left: from 0.6 to a `most` of 1 with a `time` of 0.45 takes 0.4
  // * 0.45 = 0.18 seconds.
  game_.motion.animate(object, Channel::Opacity, {{0, Even, from}, {std::abs(to - from) * time / most, SlowDown, to}}, std::move(end));
}

}  // namespace game
