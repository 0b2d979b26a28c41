#include "window/sounds/score.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace window {

namespace {

constexpr double kTurn = 2 * std::numbers::pi;

// Comes softly, dies away, and is quite gone at its end, so that nothing clicks.
double swell(double at, double attack, double ring, double hold = 0) {
  if (at > attack) at = std::max(attack, at - hold);
  const double end = attack + ring;
  if (at <= 0 || at >= end) return 0;
  const double rise = at < attack ? 0.5 - 0.5 * std::cos(kTurn / 2 * at / attack) : 1;
  return rise * std::exp(-5 * std::max(at - attack, 0.0) / ring) * (1 - at / end);
}

// The throat opens slowly and closes quickly; what is heard is how the air changes meanwhile.
double pulse(double phase) {
  constexpr double kOpens = .4, kCloses = .3;
  const auto hill = [](double at) { return 4 * at * (1 - at); };
  if (phase < kOpens) return hill(phase / kOpens);
  return phase < kOpens + kCloses ? -kOpens / kCloses * hill((phase - kOpens) / kCloses) : 0;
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
  if (!score_.speech.empty()) speak(stereo, frames);
  for (int i = 0; i < 2 * frames; ++i) stereo[i] *= static_cast<float>(score_.loudness);
  at_ += static_cast<double>(frames) / kRate;
  time_ += static_cast<double>(frames) / kRate;
}

bool Performance::ring(Ringing& one, float* stereo, int frames) {
  const Note& note = one.note;
  const Timbre& timbre = *note.timbre;
  const double attack = timbre.attack * note.longer, ring = timbre.ring * note.longer, hold = timbre.hold * note.longer;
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
    double level = loudness * swell(one.at, attack, shorter, hold);
    const double slope = (loudness * swell(then, attack, shorter, hold) - level) / frames;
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
  return one.at < attack + hold + std::max(ring, rustle);
}

void Performance::blow(const Wind& wind, Blowing& blowing, float* stereo, int frames) {
  // Two waves that never meet in the same way again.
  const double turns = kTurn * time_ / wind.swell, wave = 0.5 + 0.3 * std::sin(turns) + 0.2 * std::sin(turns * 1.618);
  const double loudness = wind.loudness * (1 - wind.depth * wave) * std::min(time_ * 4, 1.0);
  const Band band(wind.pitch * (1 + 0.9 * wind.depth * (0.5 - wave)), wind.narrow);
  for (int frame = 0; frame < 2 * frames; ++frame)
    stereo[frame] += static_cast<float>(loudness * band(noise(), blowing[static_cast<std::size_t>(frame % 2)]));
}

void Performance::speak(float* stereo, int frames) {
  const std::vector<Mouth>& mouths = score_.speech;
  std::size_t& next = speaking_.next;
  while (next < mouths.size() && mouths[next].at <= time_) ++next;
  if (next == mouths.size()) return;
  const Mouth &from = mouths[std::max<std::size_t>(next, 1) - 1], &to = mouths[next];
  // It rests a little where it is, and moves quickly between.
  const auto between = [&](double before, double after, double at) {
    const double share = next == 0 ? 0 : std::min((at - from.at) / (to.at - from.at), 1.0);
    return std::lerp(before, after, share * share * (3 - 2 * share));
  };
  const auto hollow = [&](std::size_t i) {
    constexpr std::array kWide{130., 170., 250.};
    const double pitch = between(from.rings[i], to.rings[i], time_);
    return Band(pitch, kWide[i] / pitch);
  };
  const std::array hollows{hollow(0), hollow(1), hollow(2)};
  constexpr std::array kHeard{1., -2.8, 2.8};    // by turns, or what lies between two of them would be lost
  constexpr double kSteady = .04, kHush = 1e-4;  // seconds, and what is too soft to be made louder

  const double step = between(from.pitch, to.pitch, time_) / kRate;
  double level = between(from.loudness, to.loudness, time_);
  const double then = time_ + static_cast<double>(frames) / kRate;
  const double slope = (between(from.loudness, to.loudness, then) - level) / frames;
  for (int frame = 0; frame < frames; ++frame, level += slope) {
    const double air = breathe(step);
    double value = 0;
    for (std::size_t i = 0; i < hollows.size(); ++i) value += kHeard[i] * hollows[i](air, speaking_.rings[i]);
    // Whoever speaks, and whatever is said, is as loud as the score has it.
    speaking_.power += (value * value - speaking_.power) / (kSteady * kRate);
    value *= level / std::sqrt(speaking_.power + kHush);
    stereo[2 * frame] += static_cast<float>(value);
    stereo[2 * frame + 1] += static_cast<float>(value);
  }
}

double Performance::breathe(double step) {
  Speaking& now = speaking_;
  now.phase += now.strays * step;
  if (now.phase >= 1) {
    now.phase -= 1;
    now.strays = 1 + .015 * noise();
    now.force = 1 + .1 * noise();
  }
  const double breath = score_.breath * (now.phase < .6 ? 1 : .2);  // heard while the throat is open
  const double air = now.force * pulse(now.phase) + breath * noise();
  now.deep += .02 * (air - now.deep);  // too deep for a head, and for small speakers
  return air - now.deep;
}

}  // namespace window
