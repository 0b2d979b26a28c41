// Cuts a piece out of a picture: a diamond of glass, the torn corner of a letter.
#pragma once

#include <vector>

#include "engine/object.h"
#include "window/sdl.h"

namespace window {

// `whole` is where the picture lies in the space of the outline. A fine dark line runs along the cut.
Surface cutOut(const SDL_Surface& picture, const engine::Rect& whole, const std::vector<engine::Point>& outline);

}  // namespace window
