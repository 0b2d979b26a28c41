// Letters as a reader counts them: each takes one byte of a text or several.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace engine {

// Whether this byte belongs to the letter before it.
inline bool goesOn(char byte) { return (byte & 0xC0) == 0x80; }

inline std::size_t letters(std::string_view text) {
  return text.size() - static_cast<std::size_t>(std::count_if(text.begin(), text.end(), goesOn));
}

inline void dropLastLetter(std::string& text) {
  while (!text.empty() && goesOn(text.back())) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace engine
