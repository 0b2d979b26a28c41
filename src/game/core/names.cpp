#include "game/core/names.h"

#include <algorithm>
#include <charconv>

namespace game {

std::string GetObjectPrefix(std::string_view name) {
  const auto underscore = name.find('_');
  return underscore == name.npos ? "" : std::string(name.substr(0, underscore));
}

std::string GetObjectName(std::string_view name) {
  const auto underscore = name.find('_');
  return underscore == name.npos ? "" : std::string(name.substr(underscore + 1));
}

Names StringDivide(std::string_view name, char at) {
  Names words;
  for (std::size_t begin = 0; begin <= name.size();) {
    const auto end = std::min(name.find(at, begin), name.size());
    words.emplace_back(name.substr(begin, end - begin));
    begin = end + 1;
  }
  return words;
}

std::string word(std::string_view name, std::size_t number) {
  const Names words = StringDivide(name);
  return number < words.size() ? words[number] : "";
}

std::string lastWord(std::string_view name) { return std::string(name.substr(name.rfind('_') + 1)); }

std::optional<int> NumberFromString(std::string_view name) {
  constexpr std::size_t most = 9;  // what an int can hold
  std::size_t begin = name.size();
  while (begin > 0 && name.size() - begin < most && name[begin - 1] >= '0' && name[begin - 1] <= '9') --begin;
  int number = 0;
  if (std::from_chars(name.data() + begin, name.data() + name.size(), number).ec != std::errc()) return {};
  return number;
}

}  // namespace game
