// Memory for pictures that has been used before.
//
// The system hands out fresh memory page by page, each when it is first touched, and for a picture as large as the
// screen that takes longer than a frame has. So what SDL gives back in large blocks is kept for what it asks for next.
// All that SDL takes comes from here, without being told.
#pragma once

#include "window/sdl.h"

namespace window {

using WarmMemory = std::unique_ptr<void, Freed<SDL_SIMDFree>>;

// As much as the picture takes. Who lets go of it just before SDL makes another one as large saves the time; so it is
// made beside the game.
WarmMemory warmMemoryFor(const SDL_Surface& picture);

}  // namespace window
