#include "window/png_file.h"

#include <png.h>

namespace window {

bool writePng(const std::filesystem::path& file, const SDL_Surface& picture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(picture.w);
  image.height = static_cast<png_uint_32>(picture.h);
  image.format = picture.format->format == SDL_PIXELFORMAT_RGB24 ? PNG_FORMAT_RGB : PNG_FORMAT_BGRA;
  image.flags = PNG_IMAGE_FLAG_FAST;  // somebody waits for it, or would like to use the time
  return png_image_write_to_file(&image, file.c_str(), 0, picture.pixels, picture.pitch, nullptr);
}

Surface readPng(const std::filesystem::path& file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&image, file.c_str())) return {};
  image.format = PNG_FORMAT_BGRA;
  Surface picture = emptySurface(static_cast<int>(image.width), static_cast<int>(image.height));
  if (picture && png_image_finish_read(&image, nullptr, picture->pixels, picture->pitch, nullptr)) return picture;
  png_image_free(&image);
  return {};
}

}  // namespace window
