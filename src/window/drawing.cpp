#include "window/drawing.h"

#include <cmath>
#include <fstream>
#include <iterator>
#include <sstream>

namespace window {

namespace fs = std::filesystem;

bool isDrawing(const fs::path& picture) { return picture.extension() == ".svg"; }

Surface open(const fs::path& picture, int width, int height) {
  const bool sized = width > 0 && height > 0 && isDrawing(picture);
  SDL_RWops* const drawing = sized ? SDL_RWFromFile(picture.c_str(), "rb") : nullptr;
  const Surface painted(drawing ? IMG_LoadSizedSVG_RW(drawing, width, height) : IMG_Load(picture.c_str()));
  if (drawing) SDL_RWclose(drawing);
  return Surface(painted ? SDL_ConvertSurfaceFormat(painted.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

// Its outermost element becomes a group that stands so, in a drawing as large as what comes of it.
Surface openStanding(const fs::path& drawing, Point size, const Space& space) {
  std::ifstream file(drawing, std::ios::binary);
  std::string lines{std::istreambuf_iterator<char>(file), {}};
  const std::size_t begins = lines.find("<svg"), box = lines.find("viewBox=\"", begins), ends = lines.rfind("</svg>");
  if (begins == std::string::npos || box == std::string::npos || ends == std::string::npos) return {};
  Rect seen;
  std::istringstream(lines.substr(box + 9)) >> seen.left >> seen.top >> seen.width >> seen.height;
  if (seen.width <= 0 || seen.height <= 0) return {};

  const auto [low, high] = space.around(engine::around({}, size));
  const double width = std::ceil(high.x - low.x), height = std::ceil(high.y - low.y);
  const Point across{space.x.x * size.x / seen.width, space.x.y * size.x / seen.width},
      down{space.y.x * size.y / seen.height, space.y.y * size.y / seen.height};
  const Point middle{seen.left + seen.width / 2, seen.top + seen.height / 2};
  std::ostringstream standing;
  standing << "<svg width=\"" << width << "\" height=\"" << height << "\" viewBox=\"0 0 " << width << ' ' << height
           << "\"><g transform=\"matrix(" << across.x << ' ' << across.y << ' ' << down.x << ' ' << down.y << ' '
           << width / 2 - across.x * middle.x - down.x * middle.y << ' '
           << height / 2 - across.y * middle.x - down.y * middle.y << ")\""
           << lines.substr(begins + 4, ends - begins - 4) << "</g></svg>";
  const std::string all = standing.str();
  SDL_RWops* const memory = SDL_RWFromConstMem(all.data(), static_cast<int>(all.size()));
  const Surface painted(IMG_LoadTyped_RW(memory, 1, "SVG"));
  return Surface(painted ? SDL_ConvertSurfaceFormat(painted.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

}  // namespace window
