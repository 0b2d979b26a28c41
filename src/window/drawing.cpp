#include "window/drawing.h"

namespace window {

namespace fs = std::filesystem;

namespace {

bool isDrawing(const fs::path& picture) { return picture.extension() == ".svg"; }  // in lines

}  // namespace

Surface open(const fs::path& picture, int width, int height) {
  SDL_RWops* const drawing = width > 0 && height > 0 && isDrawing(picture) ? SDL_RWFromFile(picture.c_str(), "rb") : nullptr;
  const Surface painted(drawing ? IMG_LoadSizedSVG_RW(drawing, width, height) : IMG_Load(picture.c_str()));
  if (drawing) SDL_RWclose(drawing);
  return Surface(painted ? SDL_ConvertSurfaceFormat(painted.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

}  // namespace window
