#include "window/sheet.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "window/png_file.h"

namespace window {

namespace {

constexpr unsigned long kForget = 900;  // frames after which an unused print goes

// Without a graphics card SDL multiplies four times the pixels that a picture covers by its size, in numbers of 32
// bits. If that is too much, it reads far beyond the picture.
constexpr double kMostAtOnce = 5e8;

constexpr int kLarge = 100000;  // points of a print

Point cornerOf(const Rect& rect, int corner) {
  return {rect.left + (corner % 2 ? rect.width : 0), rect.top + (corner / 2 ? rect.height : 0)};
}

Rect quarterOf(const Rect& rect, int corner) {
  const double width = rect.width / 2, height = rect.height / 2;
  return {rect.left + (corner % 2 ? width : 0), rect.top + (corner / 2 ? height : 0), width, height};
}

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

Space Space::of(const engine::Object& object) const {
  const double c = std::cos(object.angle), s = std::sin(object.angle);
  const auto step = [&](double dx, double dy) { return Point{x.x * dx + y.x * dy, x.y * dx + y.y * dy}; };
  return {step(c * object.scaleX, -s * object.scaleX), step(s * object.scaleY, c * object.scaleY),
          (*this)({object.x, object.y})};
}

std::array<Point, 2> Space::around(const Rect& area) const {
  Point low{1e9, 1e9}, high{-1e9, -1e9};
  for (int i = 0; i < 4; ++i) {
    const Point p = (*this)(cornerOf(area, i));
    low = {std::min(low.x, p.x), std::min(low.y, p.y)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y)};
  }
  return {low, high};
}

Sheet::Sheet(SDL_Renderer* renderer) : renderer_(renderer) {
  SDL_RendererInfo info{};
  software_ = SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
}

void Sheet::fit(int width, int height) {
  if (frame_ && width == width_ && height == height_) return;
  width_ = width;
  height_ = height;
  behind_.clear();
  frame_ = target(width, height);
  settled_ = target(width, height);
  startOver();
}

Texture Sheet::target(int width, int height) const {
  Texture texture(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height));
  SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_NONE);
  return texture;
}

SDL_Texture* Sheet::paint() {
  const auto changed = std::mismatch(strokes.begin(), strokes.end(), before_.begin(), before_.end()).first;
  const auto same = static_cast<std::size_t>(changed - strokes.begin());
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
    for (std::size_t i = from; i < to; ++i) put(strokes[i], i < before_.size() && strokes[i] == before_[i]);
  };
  if (same < settledTo_) settledTo_ = 0;
  if (same > settledTo_) onto(settled_, settledTo_, same);
  settledTo_ = same;
  onto(frame_, same, strokes.size());
  SDL_SetRenderTarget(renderer_, nullptr);
  before_ = std::exchange(strokes, {});
  ++frames_;
  std::erase_if(prints_, [&](const Print& print) { return print.used + kForget < frames_; });
  return frame_.get();
}

const Sheet::Print* Sheet::printOf(const Stroke& stroke, bool still) {
  const Point &across = stroke.space.x, &down = stroke.space.y;
  const bool turned = across.y != 0 || down.x != 0, mirrored = across.x < 0 || down.y < 0;
  if (!software_ || !stroke.texture || stroke.blend == SDL_BLENDMODE_ADD || (!turned && !mirrored)) return nullptr;
  const auto known =
      std::find_if(prints_.begin(), prints_.end(), [&](const Print& print) { return print.of == stroke; });
  if (known != prints_.end()) {
    known->used = frames_;
    return &*known;
  }
  if (!still) return nullptr;
  auto [low, high] = stroke.space.around(stroke.to);
  low = {std::floor(low.x), std::floor(low.y)};
  high = {std::ceil(high.x), std::ceil(high.y)};
  const SDL_Rect at{static_cast<int>(low.x), static_cast<int>(low.y), static_cast<int>(high.x - low.x),
                    static_cast<int>(high.y - low.y)};
  if (at.w > width_ || at.h > height_) return nullptr;
  const auto& [r, g, b, a] = stroke.paint;
  // SDL takes the nearest points, which makes ragged edges. Drawn larger and then reduced, they are smooth.
  const int finer = turned && a == 255 && at.w * at.h < kLarge ? 2 : 1;
  Texture print = target(at.w * finer, at.h * finer);
  SDL_Texture* const before = SDL_GetRenderTarget(renderer_);
  SDL_SetRenderTarget(renderer_, print.get());
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 0);
  SDL_RenderClear(renderer_);
  const Point corner = stroke.space.origin;
  const Space space{{across.x * finer, across.y * finer},
                    {down.x * finer, down.y * finer},
                    {(corner.x - low.x) * finer, (corner.y - low.y) * finer}};
  SDL_SetTextureBlendMode(stroke.texture, SDL_BLENDMODE_NONE);
  slanted(stroke.texture, stroke.to, space, {r, g, b, a}, stroke.from);
  if (finer > 1) {
    const Texture large = std::exchange(print, target(at.w, at.h));
    SDL_SetTextureScaleMode(large.get(), SDL_ScaleModeLinear);
    SDL_SetRenderTarget(renderer_, print.get());
    SDL_RenderCopy(renderer_, large.get(), nullptr, nullptr);
  }
  SDL_SetRenderTarget(renderer_, before);
  SDL_SetTextureBlendMode(print.get(), SDL_BLENDMODE_BLEND);
  return &prints_.emplace_back(Print{stroke, std::move(print), at, frames_});
}

void Sheet::countFades(const Stroke& stroke) {
  if (stroke.what == Stroke::What::Keep) fading_.push_back(kept_++);
  if (stroke.what == Stroke::What::Return) fading_.pop_back();
}

void Sheet::put(const Stroke& stroke, bool still) {
  const auto& [what, texture, to, from, space, colour, area, blend] = stroke;
  const SDL_Rect clip{area[0], area[1], area[2], area[3]};
  const SDL_Color paint{colour[0], colour[1], colour[2], colour[3]};
  if (what == Stroke::What::Keep) {
    if (behind_.size() == kept_) behind_.push_back(target(width_, height_));
    SDL_Texture* const sheet = SDL_GetRenderTarget(renderer_);
    SDL_SetRenderTarget(renderer_, behind_[kept_].get());
    SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer_, sheet, nullptr, nullptr);
    SDL_SetRenderTarget(renderer_, sheet);
    return countFades(stroke);
  }
  const Print* const print = printOf(stroke, still);
  SDL_RenderSetClipRect(renderer_, &clip);
  if (print) {
    SDL_RenderCopy(renderer_, print->texture.get(), nullptr, &print->at);
    return;
  }
  if (what == Stroke::What::Return) {
    SDL_Texture* const behind = behind_[fading_.back()].get();
    SDL_SetTextureBlendMode(behind, SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(behind, paint.a);
    SDL_RenderCopy(renderer_, behind, nullptr, nullptr);
    return countFades(stroke);
  }
  const Point &across = space.x, &down = space.y;
  if (!texture) SDL_SetRenderDrawBlendMode(renderer_, blend);
  else SDL_SetTextureBlendMode(texture, blend);
  if (across.y != 0 || down.x != 0 || across.x <= 0 || down.y <= 0) return slanted(texture, to, space, paint, from);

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
  } else if (software_) {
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

void Sheet::slanted(SDL_Texture* texture, const Rect& to, const Space& space, SDL_Color paint, const Rect& from) {
  int width = 0, height = 0;
  if (texture) {
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
  }
  const double covered = to.width * to.height * std::abs(space.x.x * space.y.y - space.x.y * space.y.x);
  if (covered * std::max(width, height) > kMostAtOnce) {
    for (int i = 0; i < 4; ++i) slanted(texture, quarterOf(to, i), space, paint, quarterOf(from, i));
    return;
  }
  std::array<SDL_Vertex, 4> corners;
  for (int i = 0; i < 4; ++i) {
    const Point at = space(cornerOf(to, i)), shown = cornerOf(from, i);
    corners[static_cast<std::size_t>(i)] = {{static_cast<float>(at.x), static_cast<float>(at.y)},
                                            paint,
                                            {static_cast<float>(shown.x), static_cast<float>(shown.y)}};
  }
  // Without a graphics card SDL takes two halves of an upright rectangle for a copy, which can be mirrored but not
  // turned. So what has been turned by a quarter is drawn as nearly upright.
  corners[3].position.x += 0.02f;
  constexpr std::array<int, 6> kHalves{0, 1, 2, 1, 3, 2};
  SDL_RenderGeometry(renderer_, texture, corners.data(), 4, kHalves.data(), 6);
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
