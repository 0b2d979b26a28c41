#include "window/sounds/hall.h"

#include <cmath>

#include "window/sounds/score.h"

namespace window {

namespace {

// In samples. No two have a common divisor, so that the ways never fall into step.
constexpr std::array kWays{479, 683, 863, 1097, 1321, 1523, 1787, 2053};
constexpr float kSent = 0.17f;   // so that a long tone comes back as loud as it is, where all comes back
constexpr double kRing = 1.7;    // seconds until a thousandth is left
constexpr float kDark = 0.45f;   // the lower, the less of what is high comes back
constexpr float kGlide = 0.01f;  // from one place to the next, each time that it is asked
constexpr float kDust = 1e-15f;  // silence made of ever smaller numbers would cost more time than sound

}  // namespace

Hall::Hall() {
  for (std::size_t i = 0; i < ways_.size(); ++i) {
    ways_[i].sound.resize(static_cast<std::size_t>(kWays[i]));
    ways_[i].left = static_cast<float>(std::pow(0.001, kWays[i] / (kRing * kRate)));
  }
}

void Hall::answer(float* stereo, int frames, double share) {
  share_ += kGlide * (static_cast<float>(share) - share_);
  for (int frame = 0; frame < frames; ++frame, stereo += 2) {
    const std::array sent{kSent * share_ * stereo[0], kSent * share_ * stereo[1]};
    float all = 0;
    for (Way& way : ways_) all += way.dark += kDark * (way.sound[way.at] - way.dark);
    // Each way leads into all others.
    for (std::size_t i = 0; i < ways_.size(); ++i) {
      Way& way = ways_[i];
      stereo[i % 2] += way.dark;
      way.sound[way.at] = sent[i % 2] + kDust + way.left * (way.dark - all / 4);
      way.at = way.at + 1 == way.sound.size() ? 0 : way.at + 1;
    }
  }
}

}  // namespace window
