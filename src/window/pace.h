// How often frames come, and how much that is new each of them may bring.
//
// Without a graphics card a full place takes longer than one frame has, when all of it is seen for the first time. So
// what is new comes into view over several.
#pragma once

#include <cstddef>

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
  void count() { ++strokes_; }

  unsigned long frame() const { return frame_; }
  std::size_t strokes() const { return strokesBefore_; }  // of the frame before
  double rate() const { return rate_; }                   // frames a second

 private:
  const bool hurried_;
  unsigned long frame_ = 0;
  double fresh_ = 0;  // points that the frame before didn't show
  std::size_t strokes_ = 0, strokesBefore_ = 0;
  double rate_ = 0, counted_ = 0;  // as counted until that moment
  unsigned long countedTo_ = 0;
};

}  // namespace window
