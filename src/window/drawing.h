// Opens pictures. What is drawn in lines is sharp in any size and at any angle; what is made of dots keeps its own.
#pragma once

#include <filesystem>

#include "window/sdl.h"
#include "window/stroke.h"

namespace window {

bool isDrawing(const std::filesystem::path& picture);  // in lines

// A drawing is made as large as wanted. Without a size, each is as large as it says.
Surface open(const std::filesystem::path& picture, int width = 0, int height = 0);

// A drawing that is so large in its own space, and leaning or mirrored as that is.
Surface openStanding(const std::filesystem::path& drawing, Point size, const Space& space);

}  // namespace window
