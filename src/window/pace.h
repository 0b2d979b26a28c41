// How often frames come, how much that is new each of them may bring, and what stands still meanwhile.
//
// Without a graphics card a full place takes longer than one frame has, when all of it is seen for the first time. So
// what is new comes into view over several.
#pragma once

#include <array>
#include <cstddef>
#include <unordered_map>

#include "engine/object.h"

namespace window {

class Pace {
 public:
  // Of one picture: in which frame it came into view, and when it was last seen.
  struct Sight {
    unsigned long came = 0, last = 0;
  };

  explicit Pace(bool hurried) : hurried_(hurried) {}  // else all comes at once

  void beginFrame();
  bool admits(Sight& sight, double points);  // false as long as it has to wait for others
  bool isInView(const Sight& sight) const { return sight.last + 1 >= frame_; }
  void count() { ++strokes_; }

  // Whether it leans as in the frame before, and is as large. At first sight everything stands still.
  using Pose = std::array<engine::Point, 3>;  // a step to the right, one down, and its size
  bool isStill(const engine::Object* thing, const Pose& pose);

  unsigned long frame() const { return frame_; }
  std::size_t strokes() const { return strokesBefore_; }  // of the frame before
  double rate() const { return rate_; }                   // frames a second

 private:
  const bool hurried_;
  unsigned long frame_ = 0;
  double fresh_ = 0;  // points that the frame before didn't show
  std::size_t strokes_ = 0, strokesBefore_ = 0;
  struct Stance {
    Pose pose;
    unsigned long seen = 0;
    bool still = true;
  };
  std::unordered_map<const engine::Object*, Stance> stances_;
  double rate_ = 0, counted_ = 0;  // as counted until that moment
  unsigned long countedTo_ = 0;
};

}  // namespace window
