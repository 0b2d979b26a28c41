#include "window/sounds/sketch.h"

#include <algorithm>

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

// A film has music of its own; those who attack are heard first.
constexpr std::string_view kFilms =
    "_mus preintro vid intro outro attack aud_dragon_fly aud_drago_tryfly aud_magic_sphere";
constexpr std::string_view kRoars = "attack fly tryfly dem";

Score film(const std::string& name, const Chance& chance) {
  Score score = music(name, chance);
  if (!tells(name, kRoars)) return score;
  std::vector<Note>& notes = score.passage.notes;
  for (Note note : thing("attack", chance).passage.notes) {
    note.loudness /= 2;
    notes.push_back(note);
  }
  std::ranges::stable_sort(notes, {}, &Note::at);
  return score;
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
  if (channel == engine::SoundChannel::Soundtrack) return as(1.7, music(name, chance));
  if (channel == engine::SoundChannel::Voice) {
    const bool inFilm = sound.says.starts_with("str_vid");  // a film has nobody but who tells the story
    return as(2, murmur(inFilm ? "" : name, said, chance));
  }
  if (channel == engine::SoundChannel::Ambience || name.ends_with("_env")) return as(.4, air(name, chance));
  if (tells(name, kFilms) && !tells(name, "flashback prophecy")) return as(1.7, film(name, chance));
  return as(1.1, thing(name, chance));
}

}  // namespace window
