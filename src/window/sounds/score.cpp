#include "window/sounds/score.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace window {

namespace {

constexpr double kTurn = 2 * std::numbers::pi;

// Comes softly, dies away, and is quite gone at its end, so that nothing clicks.
double swell(double at, double attack, double ring) {
  const double end = attack + ring;
  if (at <= 0 || at >= end) return 0;
  const double rise = at < attack ? 0.5 - 0.5 * std::cos(kTurn / 2 * at / attack) : 1;
  return rise * std::exp(-5 * std::max(at - attack, 0.0) / ring) * (1 - at / end);
}

// Lets a band of the noise through, as loud at every pitch.
class Band {
 public:
  Band(double pitch, double narrow)
      : step_(2 * std::sin(kTurn / 2 * std::min(pitch, kRate / 7.0) / kRate)),  // beyond a sixth it would run wild
        narrow_(narrow),
        loudness_(std::sqrt(kRate * narrow / (kTurn / 2 * pitch))) {}

  double operator()(double noise, Performance::Filter& filter) const {
    filter.low += step_ * filter.band;
    filter.band += step_ * (noise - filter.low - narrow_ * filter.band);
    return filter.band * loudness_;
  }

 private:
  double step_, narrow_, loudness_;
};

}  // namespace

Performance::Performance(Score score, unsigned long number)
    : score_(std::move(score)), blowing_(score_.winds.size()), random_(number) {}

double Performance::noise() {
  return 2.0 * static_cast<double>(random_()) / static_cast<double>(std::minstd_rand::max()) - 1;
}

void Performance::play(float* stereo, int frames) {
  std::fill(stereo, stereo + 2 * frames, 0.0f);
  if (score_.next && at_ >= score_.passage.seconds) {
    at_ -= score_.passage.seconds;
    score_.passage = score_.next();
    begun_ = 0;
  }
  const std::vector<Note>& notes = score_.passage.notes;
  for (; begun_ < notes.size() && notes[begun_].at <= at_; ++begun_) ringing_.push_back({notes[begun_]});
  std::erase_if(ringing_, [&](Ringing& one) { return !ring(one, stereo, frames); });
  for (std::size_t i = 0; i < blowing_.size(); ++i) blow(score_.winds[i], blowing_[i], stereo, frames);
  for (int i = 0; i < 2 * frames; ++i) stereo[i] *= static_cast<float>(score_.loudness);
  at_ += static_cast<double>(frames) / kRate;
  time_ += static_cast<double>(frames) / kRate;
}

bool Performance::ring(Ringing& one, float* stereo, int frames) {
  const Note& note = one.note;
  const Timbre& timbre = *note.timbre;
  const double attack = timbre.attack * note.longer, ring = timbre.ring * note.longer;
  const double then = one.at + static_cast<double>(frames) / kRate;
  const double left = note.loudness * std::sqrt((1 - note.side) / 2);
  const double right = note.loudness * std::sqrt((1 + note.side) / 2);
  const auto add = [&](int frame, double value) {
    stereo[2 * frame] += static_cast<float>(value * left);
    stereo[2 * frame + 1] += static_cast<float>(value * right);
  };

  const double bent = note.pitch * std::exp2(timbre.bend * one.at / (attack + ring));
  for (std::size_t i = 0; i < timbre.tones.size(); ++i) {
    const auto& [ratio, loudness] = timbre.tones[i];
    if (loudness == 0 || bent * ratio > kRate / 3.0) continue;
    // High tones die first.
    const double shorter = ring / std::sqrt(std::max(ratio, 1.0));
    double level = loudness * swell(one.at, attack, shorter);
    const double slope = (loudness * swell(then, attack, shorter) - level) / frames;
    const double step = kTurn * bent * ratio / kRate, turnSine = std::sin(step), turnCosine = std::cos(step);
    double sine = std::sin(one.phases[i]), cosine = std::cos(one.phases[i]);
    for (int frame = 0; frame < frames; ++frame, level += slope) {
      add(frame, sine * level);
      const double next = sine * turnCosine + cosine * turnSine;
      cosine = cosine * turnCosine - sine * turnSine;
      sine = next;
    }
    one.phases[i] = std::fmod(one.phases[i] + step * frames, kTurn);
  }

  const Timbre::Noise& breath = timbre.noise;
  const double rustle = breath.ring * note.longer;
  if (breath.loudness > 0 && one.at < attack + rustle) {
    double level = breath.loudness * swell(one.at, attack, rustle);
    const double slope = (breath.loudness * swell(then, attack, rustle) - level) / frames;
    const Band band(breath.pitch * note.pitch / timbre.pitch, 0.7);
    for (int frame = 0; frame < frames; ++frame, level += slope) add(frame, level * band(noise(), one.filter));
  }
  one.at = then;
  return one.at < attack + std::max(ring, rustle);
}

void Performance::blow(const Wind& wind, Blowing& blowing, float* stereo, int frames) {
  // Two waves that never meet in the same way again.
  const double turns = kTurn * time_ / wind.swell, wave = 0.5 + 0.3 * std::sin(turns) + 0.2 * std::sin(turns * 1.618);
  const double loudness = wind.loudness * (1 - wind.depth * wave) * std::min(time_ * 4, 1.0);
  const Band band(wind.pitch * (1 + 0.3 * wind.depth * (0.5 - wave)), wind.narrow);
  for (int frame = 0; frame < 2 * frames; ++frame)
    stereo[frame] += static_cast<float>(loudness * band(noise(), blowing[static_cast<std::size_t>(frame % 2)]));
}

}  // namespace window
