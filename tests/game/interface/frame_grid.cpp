#include "game/interface/frame_grid.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(FrameGrid, FitsItsContentButNeverSqueezesItsCorners) {
  Stage stage;
  stage.create(Kind::Grid, "grd_note");
  stage.create(Kind::Group, "pnt_note_rgt_bot");
  FrameGridSet(stage, "note", {.grid_w = 101, .grid_h = 20, .corner_w = 25, .corner_h = 22});
  const Object& grid = stage["grd_note"];
  ASSERT_EQ(grid.corners.size(), 16u);
  EXPECT_EQ(grid.corners[1], (Point{-25, -22}));
  EXPECT_EQ(grid.corners[15], (Point{50, 22})) << "on whole units, and as high as two corners";
  EXPECT_EQ(grid.inputArea, (Rect{-50.5, -22, 101, 44}));
  EXPECT_EQ(stage["pnt_note_rgt_bot"].x, 50.5);
  EXPECT_EQ(stage["pnt_note_rgt_bot"].y, 22);
}

}  // namespace
}  // namespace game
