// Frames that fit whatever they hold: the corners of the picture keep their size, and only what lies
// between them stretches.
#pragma once

#include "game/core/words.h"

namespace game {

struct FrameGridParams {
  double grid_w, grid_h;  // the whole frame, never smaller than its corners and its middle
  double corner_w, corner_h;
  double mid_w = 0, mid_h = 0;
};

// Lays out the grid "grd_<frame>" around its origin. Buttons and texts hang on its edges, at the points
// "pnt_<frame>_top", "_lft_bot" and so on, as far as the frame has them.
void FrameGridSet(Stage& stage, const std::string& frame, const FrameGridParams& size);

}  // namespace game
