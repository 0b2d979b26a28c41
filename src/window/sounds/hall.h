// Reverb, or what the walls of a place send back: all that is heard there once more, later, softer and darker.
#pragma once

#include <array>
#include <vector>

namespace window {

class Hall {
 public:
  Hall();
  void answer(float* stereo, int frames, double share);  // how much comes back: 0 is a field, 1 a cave

 private:
  struct Way {
    std::vector<float> sound;
    std::size_t at = 0;
    float left = 0;  // of what goes this way, at its end
    float dark = 0;
  };
  std::array<Way, 8> ways_;
  float share_ = 0;
};

}  // namespace window
