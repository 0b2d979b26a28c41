#include "window/sounds/sketch.h"

namespace window {

namespace {

// Calls what it is given with each part of the text, until that is satisfied.
template <class Found>
bool anyPart(std::string_view text, char between, Found found) {
  while (!text.empty()) {
    const std::size_t end = std::min(text.find(between), text.size());
    if (end > 0 && found(text.substr(0, end))) return true;
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return false;
}

}  // namespace

bool tells(std::string_view name, std::string_view words) {
  return anyPart(words, ' ', [&](std::string_view word) {
    if (name.ends_with(word)) return true;
    return anyPart(name, '_', [&](std::string_view part) {
      if (part.starts_with(word)) return true;
      if (part.ends_with("ext")) part.remove_suffix(3);
      part = part.substr(0, part.find_last_not_of("0123456789") + 1);
      return part.ends_with(word);
    });
  });
}

Score sketchSound(const engine::Playing& sound, const std::string& said) {
  const std::string name = sound.path.substr(sound.path.rfind('/') + 1);
  const Chance chance(name + std::to_string(sound.id));
  // What is done stands out from who speaks, and that from what is always there.
  const auto as = [](double loudness, Score score) {
    score.loudness = loudness;
    return score;
  };
  const engine::SoundChannel channel = sound.channel;
  const bool sings = name.ends_with("_mus") || name.ends_with("_preintro");  // a film that has music and nothing else
  if (channel == engine::SoundChannel::Soundtrack || sings) return as(2, music(name, chance));
  if (channel == engine::SoundChannel::Voice) return as(3.8, murmur(name, said, chance));
  if (channel == engine::SoundChannel::Ambience || name.ends_with("_env")) return as(.7, air(name, chance));
  return as(1.1, thing(name, chance));
}

}  // namespace window
