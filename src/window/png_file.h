// Pictures as files that are ours: written fast, and read only when not a bit of them is wrong.
#pragma once

#include <filesystem>

#include "window/sdl.h"

namespace window {

bool writePng(const std::filesystem::path& file, const SDL_Surface& picture);  // in RGB24 or ARGB8888
Surface readPng(const std::filesystem::path& file);                            // in ARGB8888; none if it is damaged

}  // namespace window
