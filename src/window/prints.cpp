#include "window/prints.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace window {

namespace {
constexpr unsigned long kForget = 900;  // frames after which an unused print goes
constexpr int kAtOnce = 6;
constexpr int kLarge = 100000;  // points of a print
}  // namespace

Prints::Prints(SDL_Renderer* renderer, bool hurried)
    : renderer_(renderer), hasCard_(hasCard(renderer)), atOnce_(hurried ? kAtOnce : std::numeric_limits<int>::max()) {}

void Prints::beginFrame() {
  made_ = 0;
  ++frames_;
  std::erase_if(prints_, [&](const Print& print) { return print.used + kForget < frames_; });
}

bool Prints::wants(const Stroke& stroke) const {
  const Point &across = stroke.space.x, &down = stroke.space.y;
  const bool leans = across.y != 0 || down.x != 0 || across.x < 0 || down.y < 0;
  return !hasCard_ && stroke.texture && stroke.blend != SDL_BLENDMODE_ADD && leans;
}

const Prints::Print* Prints::find(const Stroke& stroke) {
  if (!wants(stroke)) return nullptr;
  const auto known =
      std::find_if(prints_.begin(), prints_.end(), [&](const Print& print) { return print.of == stroke; });
  if (known == prints_.end()) return nullptr;
  known->used = frames_;
  return &*known;
}

bool Prints::settle(const Stroke& stroke) {
  if (!wants(stroke) || find(stroke)) return true;
  auto [low, high] = stroke.space.around(stroke.to);
  low = {std::floor(low.x), std::floor(low.y)};
  high = {std::ceil(high.x), std::ceil(high.y)};
  const SDL_Rect at{static_cast<int>(low.x), static_cast<int>(low.y), static_cast<int>(high.x - low.x),
                    static_cast<int>(high.y - low.y)};
  if (at.w > stroke.clip[2] || at.h > stroke.clip[3]) return true;  // most of it isn't seen
  if (made_ == atOnce_) return false;
  ++made_;
  const auto& [r, g, b, a] = stroke.paint;
  const bool turned = stroke.space.x.y != 0 || stroke.space.y.x != 0;
  // SDL takes the nearest points, which makes ragged edges. Drawn larger and then reduced, they are smooth.
  const int finer = turned && a == 255 && at.w * at.h < kLarge ? 2 : 1;
  Texture print = sheet(at.w * finer, at.h * finer);
  const auto larger = [&](Point p) { return Point{p.x * finer, p.y * finer}; };
  const Point corner = stroke.space.origin;
  SDL_SetTextureBlendMode(stroke.texture, SDL_BLENDMODE_NONE);
  slant(renderer_, stroke.texture, stroke.to,
        {larger(stroke.space.x), larger(stroke.space.y), larger({corner.x - low.x, corner.y - low.y})}, {r, g, b, a},
        stroke.from);
  if (finer > 1) {
    const Texture large = std::exchange(print, sheet(at.w, at.h));
    SDL_SetTextureScaleMode(large.get(), SDL_ScaleModeLinear);
    SDL_RenderCopy(renderer_, large.get(), nullptr, nullptr);
  }
  SDL_SetTextureBlendMode(print.get(), SDL_BLENDMODE_BLEND);
  prints_.push_back({stroke, std::move(print), at, frames_});
  return true;
}

// An empty one, to draw on.
Texture Prints::sheet(int width, int height) const {
  Texture texture(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height));
  SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_NONE);
  SDL_SetRenderTarget(renderer_, texture.get());
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 0);
  SDL_RenderClear(renderer_);
  return texture;
}

}  // namespace window
