// What a finger means. It covers more than it can point at, so it may miss a small thing by a little: as if whatever is
// smaller than a fingertip were as large as one.
#pragma once

#include "engine/stage.h"

namespace engine {

// Where a touch at this point goes: there, or to the small thing beside it. Who hits a small one means that one.
Point aimed(const Stage& stage, Point touched, double fingertip);

}  // namespace engine
