// SDL's things, freed when whoever holds them goes.
#pragma once

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_ttf.h>

#include <memory>

namespace window {

template <auto Free>
struct Freed {
  template <class Thing>
  void operator()(Thing* thing) const {
    Free(thing);
  }
};

using Surface = std::unique_ptr<SDL_Surface, Freed<SDL_FreeSurface>>;
using Texture = std::unique_ptr<SDL_Texture, Freed<SDL_DestroyTexture>>;
using Renderer = std::unique_ptr<SDL_Renderer, Freed<SDL_DestroyRenderer>>;
using Font = std::unique_ptr<TTF_Font, Freed<TTF_CloseFont>>;
using SystemWindow = std::unique_ptr<SDL_Window, Freed<SDL_DestroyWindow>>;
using SystemCursor = std::unique_ptr<SDL_Cursor, Freed<SDL_FreeCursor>>;

inline bool hasCard(SDL_Renderer* renderer) {
  SDL_RendererInfo info{};
  return SDL_GetRendererInfo(renderer, &info) != 0 || !(info.flags & SDL_RENDERER_SOFTWARE);
}

// Without a graphics card, what can't shine through is copied far faster.
inline SDL_PixelFormatEnum opaqueFormat(SDL_Renderer* renderer) {
  return hasCard(renderer) ? SDL_PIXELFORMAT_ARGB8888 : SDL_PIXELFORMAT_RGB888;
}

inline Surface emptySurface(int width, int height) {
  return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
}

}  // namespace window
