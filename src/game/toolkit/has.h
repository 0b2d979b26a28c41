// Whether a list has something in it, which the standard library can't say before C++23.
#pragma once

#include <algorithm>

namespace game {

bool has(const auto& list, const auto& one) { return std::ranges::find(list, one) != std::ranges::end(list); }

}  // namespace game
