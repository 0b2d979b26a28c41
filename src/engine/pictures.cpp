#include "engine/pictures.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <vector>

namespace engine {

namespace fs = std::filesystem;

namespace {

// What a name says about the picture, and not about the thing.
bool technical(std::string_view word) {
  constexpr std::array<std::string_view, 10> kWords{"zone", "anm",     "anim", "vid",  "spr",
                                                    "ww",   "statick", "mmg",  "back", "impl"};
  return word.find_first_not_of("0123456789") == std::string_view::npos ||
         std::find(kWords.begin(), kWords.end(), word) != kWords.end();
}

// "lamp_post" for spr_square_lamp_post.
std::string thingIn(std::string_view name) {
  std::vector<std::string_view> words;
  for (std::size_t at = 0; at <= name.size();) {
    const std::size_t end = std::min(name.find('_', at), name.size());
    if (end > at) words.push_back(name.substr(at, end - at));
    at = end + 1;
  }
  // The kind and the place come first, and marks of one or two letters stand between them and the name.
  std::size_t first = std::min<std::size_t>(words.size() > 2 ? 2 : 1, words.empty() ? 0 : words.size() - 1);
  while (first + 1 < words.size() && words[first].size() <= 2) ++first;
  std::string text;
  for (std::size_t i = first; i < words.size(); ++i)
    if (!technical(words[i])) text += (text.empty() ? "" : "_") + std::string(words[i]);
  return text.empty() && first > 0 ? std::string(words[first - 1]) : text;
}

}  // namespace

std::string subjectOf(const Object& object) { return object.drawing.empty() ? thingIn(object.name) : object.drawing; }

// All at once: most names that are looked for have none, and each look takes its time.
Pictures::Pictures(const fs::path& assets) {
  std::error_code ignored;
  for (fs::recursive_directory_iterator at(assets, ignored), end; at != end; at.increment(ignored)) {
    const fs::path& file = at->path();
    const std::string kind = file.extension().string();
    if (kind != ".svg" && kind != ".jpg" && kind != ".png") continue;
    const auto [known, isNew] =
        files_.try_emplace((file.lexically_relative(assets).parent_path() / file.stem()).generic_string(), file);
    if (!isNew && kind != ".svg") known->second = file;  // who paints leaves the sketch where it is
  }
}

const fs::path& Pictures::fileOf(const std::string& picture) const {
  static const fs::path kNone;
  const auto found = files_.find(picture);
  return found == files_.end() ? kNone : found->second;
}

// The last word says most.
std::string Pictures::drawingOf(const std::string& subject) const {
  std::string own = "things/" + subject;
  if (has(own)) return own;
  for (std::size_t end = subject.size(); end != std::string::npos && end > 0;) {
    const std::size_t before = subject.rfind('_', end - 1), first = before + 1;
    std::string word = "things/" + subject.substr(first, end - first);
    if (has(word)) return word;
    end = before;
  }
  return "";
}

}  // namespace engine
