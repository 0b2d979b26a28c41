#include "window/sheet.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "window/png_file.h"

namespace window {

namespace {

// Of a picture's side that begins at `at` and is so long, and shows these points: what lies between 0 and `edge`. The
// points at its ends may be squeezed a little.
std::tuple<double, double, int, int> seenPart(double at, double size, int first, int count, int edge) {
  const double scale = size / count;
  const int before = static_cast<int>(std::clamp(std::floor(-at / scale), 0.0, static_cast<double>(count)));
  const int until = static_cast<int>(std::clamp(std::ceil((edge - at) / scale), 0.0, static_cast<double>(count)));
  const double low = std::max(at + before * scale, 0.0), high = std::min(at + until * scale, static_cast<double>(edge));
  return {low, high - low, first + before, until - before};
}

}  // namespace

Sheet::Sheet(SDL_Renderer* renderer, Prints& prints)
    : renderer_(renderer), hasCard_(hasCard(renderer)), prints_(prints) {}

void Sheet::fit(int width, int height) {
  if (frame_ && width == width_ && height == height_) return;
  width_ = width;
  height_ = height;
  behind_.clear();
  frame_ = ground();
  settled_ = ground();
  startOver();
}

// Nothing is behind it.
Texture Sheet::ground() const {
  Texture texture(SDL_CreateTexture(renderer_, opaqueFormat(renderer_), SDL_TEXTUREACCESS_TARGET, width_, height_));
  SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_NONE);
  SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
  return texture;
}

SDL_Texture* Sheet::paint() {
  const auto changed = std::mismatch(strokes.begin(), strokes.end(), before_.begin(), before_.end()).first;
  const auto same = static_cast<std::size_t>(changed - strokes.begin());
  if (same == strokes.size() && same == before_.size() && settledTo_ == same) {
    strokes.clear();
    return frame_.get();
  }
  const auto onto = [&](const Texture& sheet, std::size_t from, std::size_t to) {
    SDL_SetRenderTarget(renderer_, sheet.get());
    SDL_RenderSetClipRect(renderer_, nullptr);
    if (from == 0) {
      SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
      SDL_RenderClear(renderer_);
    } else if (&sheet == &frame_) {
      SDL_RenderCopy(renderer_, settled_.get(), nullptr, nullptr);
    }
    kept_ = 0;
    fading_.clear();
    for (std::size_t i = 0; i < from; ++i) countFades(strokes[i]);
    for (std::size_t i = from; i < to; ++i) put(strokes[i]);
  };
  if (same < settledTo_) settledTo_ = 0;
  std::size_t settled = settledTo_;
  while (settled < same && prints_.settle(strokes[settled])) ++settled;
  if (settled > settledTo_) onto(settled_, settledTo_, settled);
  if (settled > settledTo_ || settled < strokes.size() || same < before_.size()) ++changes_;
  settledTo_ = settled;
  onto(frame_, settled, strokes.size());
  SDL_SetRenderTarget(renderer_, nullptr);
  before_ = std::exchange(strokes, {});
  return frame_.get();
}

void Sheet::countFades(const Stroke& stroke) {
  if (stroke.what == Stroke::What::Keep) fading_.push_back(kept_++);
  if (stroke.what == Stroke::What::Return) fading_.pop_back();
}

void Sheet::put(const Stroke& stroke) {
  const auto& [what, texture, to, from, space, colour, area, blend, content] = stroke;
  const SDL_Rect clip{area[0], area[1], area[2], area[3]};
  const SDL_Color paint{colour[0], colour[1], colour[2], colour[3]};
  if (what == Stroke::What::Keep) {
    if (behind_.size() == kept_) behind_.push_back(ground());
    SDL_Texture* const sheet = SDL_GetRenderTarget(renderer_);
    SDL_SetRenderTarget(renderer_, behind_[kept_].get());
    SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_NONE);
    SDL_SetTextureColorMod(sheet, 255, 255, 255);
    SDL_SetTextureAlphaMod(sheet, 255);
    SDL_RenderCopy(renderer_, sheet, nullptr, nullptr);
    SDL_SetRenderTarget(renderer_, sheet);
    return countFades(stroke);
  }
  SDL_RenderSetClipRect(renderer_, &clip);
  if (what == Stroke::What::Return) {
    SDL_Texture* const behind = behind_[fading_.back()].get();
    SDL_SetTextureBlendMode(behind, SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(behind, paint.a);
    SDL_RenderCopy(renderer_, behind, nullptr, nullptr);
    return countFades(stroke);
  }
  if (const Prints::Print* const print = prints_.find(stroke)) {
    SDL_RenderCopy(renderer_, print->texture.get(), nullptr, &print->at);
    return;
  }
  const Point &across = space.x, &down = space.y;
  if (texture) SDL_SetTextureBlendMode(texture, blend);
  else SDL_SetRenderDrawBlendMode(renderer_, blend);
  if (across.y != 0 || down.x != 0 || across.x <= 0 || down.y <= 0)
    return slant(renderer_, texture, to, space, paint, from);

  Point at = space({to.left, to.top}), size{to.width * across.x, to.height * down.y};
  if (!texture) {
    const SDL_FRect place{static_cast<float>(at.x), static_cast<float>(at.y), static_cast<float>(size.x),
                          static_cast<float>(size.y)};
    SDL_SetRenderDrawColor(renderer_, paint.r, paint.g, paint.b, paint.a);
    SDL_RenderFillRectF(renderer_, &place);
    return;
  }
  int width = 0, height = 0;
  SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
  const auto whole = [](double value) { return static_cast<int>(std::lround(value)); };
  SDL_Rect source{whole(from.left * width), whole(from.top * height), whole(from.width * width),
                  whole(from.height * height)};
  // In its own size a picture keeps its pixels, wherever it stands: letters stay whole.
  if (std::abs(size.x - source.w) < 1 && std::abs(size.y - source.h) < 1) {
    at = {std::round(at.x), std::round(at.y)};
    size = {static_cast<double>(source.w), static_cast<double>(source.h)};
  } else if (!hasCard_) {
    // What reaches beyond the edge SDL scales as a whole, however far it does, on a sheet of its own.
    std::tie(at.x, size.x, source.x, source.w) = seenPart(at.x, size.x, source.x, source.w, width_);
    std::tie(at.y, size.y, source.y, source.h) = seenPart(at.y, size.y, source.y, source.h, height_);
    if (source.w <= 0 || source.h <= 0) return;
  }
  const SDL_FRect place{static_cast<float>(at.x), static_cast<float>(at.y), static_cast<float>(size.x),
                        static_cast<float>(size.y)};
  SDL_SetTextureColorMod(texture, paint.r, paint.g, paint.b);
  SDL_SetTextureAlphaMod(texture, paint.a);
  SDL_RenderCopyF(renderer_, texture, &source, &place);
}

bool Sheet::save(const std::filesystem::path& png) const {
  if (!frame_) return false;
  const Surface shot(SDL_CreateRGBSurfaceWithFormat(0, width_, height_, 24, SDL_PIXELFORMAT_RGB24));
  SDL_SetRenderTarget(renderer_, frame_.get());
  const bool read =
      shot && SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGB24, shot->pixels, shot->pitch) == 0;
  SDL_SetRenderTarget(renderer_, nullptr);
  return read && writePng(png, *shot);
}

}  // namespace window
