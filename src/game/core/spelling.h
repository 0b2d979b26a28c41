// Names are plain words, so somebody will misspell one. This finds what was meant.
#pragma once

#include "game/core/words.h"

namespace game {

// The other name that is most like it; nothing when none is.
std::string likeliest(std::string_view misspelt, const Names& known);

// To be added to what is said about it: "; is it use_wrench?", or nothing.
std::string meant(std::string_view misspelt, const Names& known);

}  // namespace game
