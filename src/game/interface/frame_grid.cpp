#include "game/interface/frame_grid.h"

#include <algorithm>
#include <cmath>

namespace game {

void FrameGridSet(Stage& stage, const std::string& frame, const FrameGridParams& size) {
  const double w = std::max(size.grid_w, 2 * size.corner_w + size.mid_w);
  const double h = std::max(size.grid_h, 2 * size.corner_h + size.mid_h);
  Object& grid = stage["grd_" + frame];
  grid.width = w;
  grid.height = h;
  grid.inputArea = Rect{-w / 2, -h / 2, w, h};
  // On whole units, so that the picture stays sharp.
  const double right = std::floor(w / 2), bottom = std::floor(h / 2);
  grid.corners.clear();
  for (const double y : {-bottom, size.corner_h - bottom, bottom - size.corner_h, bottom})
    for (const double x : {-right, size.corner_w - right, right - size.corner_w, right}) grid.corners.push_back({x, y});

  const auto pin = [&](const char* point, double x, double y) {
    Object& anchor = stage["pnt_" + frame + point];
    anchor.x = x * w / 2;
    anchor.y = y * h / 2;
  };
  pin("_mid", 0, 0);
  pin("_top", 0, -1);
  pin("_bot", 0, 1);
  pin("_lft", -1, 0);
  pin("_rgt", 1, 0);
  pin("_lft_top", -1, -1);
  pin("_rgt_top", 1, -1);
  pin("_lft_bot", -1, 1);
  pin("_rgt_bot", 1, 1);
}

}  // namespace game
