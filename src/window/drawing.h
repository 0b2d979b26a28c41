// Opens pictures. What is drawn in lines is sharp in any size; what is made of dots keeps its own.
#pragma once

#include <filesystem>

#include "window/sdl.h"

namespace window {

// A drawing is made as large as wanted. Without a size, each is as large as it says.
Surface open(const std::filesystem::path& picture, int width = 0, int height = 0);

}  // namespace window
