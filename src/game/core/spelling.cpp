#include "game/core/spelling.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace game {

namespace {

// How many letters have to be put in, left out or changed.
std::size_t distance(std::string_view one, std::string_view other) {
  std::vector<std::size_t> line(other.size() + 1);
  std::iota(line.begin(), line.end(), 0);
  for (std::size_t i = 0; i < one.size(); ++i) {
    std::size_t corner = std::exchange(line[0], i + 1);
    for (std::size_t j = 0; j < other.size(); ++j) {
      const std::size_t changed = corner + (one[i] != other[j]);
      corner = line[j + 1];
      line[j + 1] = std::min({changed, corner + 1, line[j] + 1});
    }
  }
  return line.back();
}

}  // namespace

std::string likeliest(std::string_view misspelt, const Names& known) {
  std::string best;
  std::size_t least = misspelt.size() / 4 + 2;
  for (const std::string& name : known)
    if (const std::size_t far = distance(misspelt, name); far > 0 && far < least) {
      least = far;
      best = name;
    }
  return best;
}

std::string meant(std::string_view misspelt, const Names& known) {
  std::string name = likeliest(misspelt, known);
  for (const std::string& whole : known)  // what it begins with is easily left out
    if (name.empty() && whole.ends_with("_" + std::string(misspelt))) name = whole;
  return name.empty() ? "" : "; is it " + name + "?";
}

}  // namespace game
