// How things sound while nobody has recorded them. As with pictures, all follows from the name: what is touched
// and how (things.cpp), where we are (airs.cpp), what we are in for (music.cpp), and who speaks (murmur.cpp).
// Each is a table of words that can be read aloud. The rest is chance, so that nothing sounds twice the same.
#pragma once

#include <random>
#include <string>
#include <string_view>

#include "engine/sound.h"
#include "window/sounds/score.h"

namespace window {

class Chance;

// `said` is what the voice says, if it is one.
Score sketchSound(const engine::Playing& sound, const std::string& said = "");

Score thing(const std::string& name, Chance chance);
Score air(const std::string& name, Chance chance);
Score music(const std::string& name, Chance chance);
Score murmur(const std::string& name, const std::string& said, Chance chance);

// Whether a part of the name begins or ends with one of the words: "key" is in "aud_use_barnkeyext_barn". A word
// can also be the whole end of a name, such as "get_inv".
bool tells(std::string_view name, std::string_view words);

// The first row that says something about the name, else the last.
template <class Rows>
const auto& rowFor(const Rows& rows, std::string_view name) {
  for (const auto& row : rows)
    if (tells(name, row.words)) return row;
  return *(std::end(rows) - 1);
}

// Chance that is the same for the same words every time.
class Chance {
 public:
  explicit Chance(std::string_view words) {
    std::seed_seq seed(words.begin(), words.end());
    random_.seed(seed);
  }
  double between(double from, double to) { return std::uniform_real_distribution(from, to)(random_); }
  int below(int count) { return std::uniform_int_distribution(0, count - 1)(random_); }

 private:
  std::minstd_rand random_;
};

}  // namespace window
