#include "window/pace.h"

#include <chrono>
#include <utility>

namespace window {

namespace {

constexpr unsigned long kSettles = 15;  // frames in which a picture may still wait for others
constexpr double kMostFresh = 4e5;      // points of a frame that may be covered by what was not there before
constexpr std::size_t kMostMore = 24;   // pictures more than in the frame before
constexpr std::size_t kMostStances = 500;

double now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

}  // namespace

void Pace::beginFrame() {
  ++frame_;
  fresh_ = 0;
  strokesBefore_ = std::exchange(strokes_, 0);
  if (const double passed = now() - counted_; passed >= 0.5) {
    rate_ = static_cast<double>(frame_ - countedTo_) / passed;
    counted_ += passed;
    countedTo_ = frame_;
  }
}

bool Pace::admits(Sight& sight, double points) {
  if (hurried_) {
    if (sight.last + 1 < frame_) sight.came = frame_;
    const bool crowded = fresh_ > kMostFresh || strokes_ > strokesBefore_ + kMostMore;
    if (sight.came + kSettles > frame_ && crowded) return false;
    if (sight.came == frame_) fresh_ += points;
  }
  sight.last = frame_;
  return true;
}

bool Pace::isStill(const engine::Object* thing, const Pose& pose) {
  if (stances_.size() > kMostStances) stances_.clear();
  Stance& stance = stances_[thing];
  if (stance.seen != frame_) stance = {pose, frame_, stance.seen + 1 < frame_ || stance.pose == pose};
  return stance.still;
}

}  // namespace window
